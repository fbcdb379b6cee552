/*
 * Finds the player's language from the save, loads its texts and looks keys up in them.
 * LoadCurrentSelectedLanguage runs on waking, when a save begins anew and on a lookup while no
 * language is active. It sets activeCode_ only once the texts are there, so a language without
 * texts leaves the former one in use. A lookup goes from GetLocalizedString through
 * GetLocalizedValue, which fills in parameters, to readyToShow, which decodes the result. Loaded
 * translations stay in loaded_, which is how labels can still recognise words of the language
 * shown before.
 */
#include "core/text_sound/localisation.h"

#include <algorithm>
#include <set>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "platform/text/text.h"

JSON_FIELDS(Language, Id, Name, LanguageCode, IsoCode, OldIds)
JSON_FIELDS(KeyValueStringString, Key, Value)

// ------------------------------------------------------------------ What the files hold

LanguageCollection LanguageCollection::load() {
    LanguageCollection languages;
    Resources::use("MultiLanguage/Languages",
                   [&](const Json& file) { file.at("LanguageList").get_to(languages.LanguageList); });
    // LanguageList keeps both entries when a code comes twice, while the map keeps the first. The
    // id of the second therefore still leads to the code, but name and IsoCode come from the
    // first.
    for (const Language& language : languages.LanguageList)
        if (!languages.LanguageDictByCode.emplace(language.LanguageCode, language).second)
            DebugClass::DebugNormalMessage("LanguageCollection --> Same Key -->" + language.LanguageCode);
    return languages;
}

// The views in values_ point into the strings of KeyValueList, which is const and so never moves
// them. Hand a Translation on by its shared pointer: the views of a copy would still point into
// the list of the one it was copied from.
Translation::Translation(std::string code, std::vector<KeyValueStringString> list)
    : LanguageCode(std::move(code)), KeyValueList(std::move(list)) {
    for (auto& [key, value] : KeyValueList)
        if (!key.empty()) values_.emplace(key, value);
}

std::shared_ptr<Translation> Translation::load(const std::string& code) {
    std::shared_ptr<Translation> translation;
    Resources::use("MultiLanguage/" + code, [&](const Json& file) {
        auto list = file.at("KeyValueList").get<std::vector<KeyValueStringString>>();
        if (!list.empty())
            translation = std::make_shared<Translation>(file.at("LanguageCode").get<std::string>(), std::move(list));
    });
    return translation;
}

std::string Translation::GetLocalizedString(std::string_view key) const {
    // An entry with an empty value gives "" here, not the key;
    // LocalizationManager::GetLocalizedString then puts the key in its place.
    auto found = values_.find(key);
    return std::string(found == values_.end() ? key : found->second);
}

// ------------------------------------------------------------------ Which language

void LocalizationManager::onWake() {
    if (instance != this) return node().destroy();
    Scenes::keep(node());
    LoadCurrentSelectedLanguage();
    // The instance is asked for at each call instead of capturing this, so the function still
    // answers, with the English text, when there is no manager.
    deviceDictionary = [](std::string_view english) {
        return instance && instance->active_ ? instance->active_->GetLocalizedString(english) : std::string(english);
    };
    listening_.add(GameDelegates::onSaveBegunAnew, [this] { LoadCurrentSelectedLanguage(); });
}

const LanguageCollection& LocalizationManager::languages() {
    // Read at first use and then kept for good, because GetLanguage hands out pointers into this
    // table.
    if (!languages_) languages_ = std::make_unique<LanguageCollection>(LanguageCollection::load());
    return *languages_;
}

std::string LocalizationManager::GetApplicationLanguageCode() {
    const int id = SPrefs::GetInt(DBKeys::MultiLagSelect);
    // With Id 3 and OldIds {7}, both 3 and 7 in the save lead to this language. If two languages
    // claim a number, the first in the file gets it.
    for (const Language& language : GetLanguages())
        if (language.Id == id || std::ranges::count(language.OldIds, id)) return language.LanguageCode;
    return "";
}

std::string LocalizationManager::GetActiveLanguageCode() {
    // A code stored under "Language" beats the number and is returned without a look at the table
    // of languages. MultiLangID is then left as it was.
    if (SPrefs::HasKey("Language")) return SPrefs::GetString("Language");
    MultiLangID = SPrefs::GetInt(DBKeys::MultiLagSelect);
    std::string code = GetApplicationLanguageCode();
    return languages().HasLanguageSupport(code) ? code : DefaultLanguageCode;
}

void LocalizationManager::LoadCurrentSelectedLanguage() {
    std::string code = GetActiveLanguageCode();
    if (LoadPartialTranslation(code)) activate(code);
}

void LocalizationManager::activate(const std::string& code) {
    activeCode_ = code;
    // For a code that the table lacks, the text language becomes that of "en", while activeCode_
    // keeps the code as given.
    if (const Language* language = GetLanguage(code, true)) setTextLanguage(language->IsoCode);
}

bool LocalizationManager::LoadPartialTranslation(const std::string& code) {
    auto& translation = loaded_[code];
    if (!translation) translation = Translation::load(code);
    if (!translation) {
        DebugClass::DebugNormalMessage("Returning Faluse" + std::string(50, '+') + code);
        // The [] above has already made an entry with a null pointer. It has to go, since
        // GetLocalizedStrings uses the pointers in loaded_ without checking them; without it the
        // next call also tries the file again.
        loaded_.erase(code);
        return false;
    }
    translation->IsPartialTranslation = true;
    SetActiveLanguage(translation);
    return true;
}

// Null is ignored. Only active_ changes, not activeCode_: if the two differ, the next
// GetLocalizedString goes back to the language of activeCode_.
void LocalizationManager::SetActiveLanguage(std::shared_ptr<Translation> translation) {
    if (translation) active_ = std::move(translation);
}

const std::vector<Language>& LocalizationManager::GetLanguages() { return languages().LanguageList; }

const Language* LocalizationManager::GetLanguage(std::string_view code, bool fallbackDefault) {
    auto& known = languages().LanguageDictByCode;
    auto found = known.find(code);
    if (found == known.end() && fallbackDefault) found = known.find(DefaultLanguageCode);
    return found == known.end() ? nullptr : &found->second;
}
std::string LocalizationManager::GetLanguageName(std::string_view code) {
    const Language* language = GetLanguage(code, false);
    return language ? language->Name : "";
}

// A code that the table lacks gives the English texts if they are loaded. A known language that
// isn't loaded gives null, not English.
std::shared_ptr<Translation> LocalizationManager::GetTranslation(std::string_view code) {
    const Language* language = GetLanguage(code, true);
    auto found = language ? loaded_.find(language->LanguageCode) : loaded_.end();
    return found == loaded_.end() ? nullptr : found->second;
}
// LoadPartialTranslation marks what it loads as partial, so such texts count only with
// includePartial.
bool LocalizationManager::IsTranslationLoadedForLanguage(std::string_view code, bool includePartial) {
    auto found = loaded_.find(code);
    return GetLanguage(code, false) && found != loaded_.end() &&
           (includePartial || !found->second->IsPartialTranslation);
}

// ------------------------------------------------------------------ Looking a text up

static std::string readyToShow(std::string text) {
    // Decoding comes first, so that a line break written as two characters at the end is trimmed
    // as well. For a text of nothing but line breaks the search gives npos, and npos + 1 is 0:
    // everything is erased.
    text = GosStringExtensions::ConvertEncodedStringToNormal(std::move(text));
    text.erase(text.find_last_not_of("\r\n") + 1);
    return text;
}

// The English texts are complete: the translators work by them.
static void expectEnglish(const Translation& english, std::string_view key) {
    // Remembers the keys already reported, so that a label refreshed again and again warns once.
    static std::set<std::string, std::less<>> told;
    if (!english.HasKey(key) && told.emplace(key).second)
        logWarning("MultiLanguage/en.json lacks '" + std::string(key) + "'");
}

std::string LocalizationManager::GetLocalizedString(std::string_view key, const Replacements& replacements) {
    if (key.empty()) return "";
    if (activeCode_.empty()) LoadCurrentSelectedLanguage();
    if (active_ && active_->LanguageCode == DefaultLanguageCode) expectEnglish(*active_, key);
    std::string value = GetLocalizedValue(activeCode_, key, replacements);
    // The value is empty when no texts are loaded or when the entry itself is empty. The player
    // then sees the key, decoded like any other text.
    return readyToShow(value.empty() ? std::string(key) : std::move(value));
}

std::string LocalizationManager::GetLocalizedValue(const std::string& code, std::string_view key,
                                                   const Replacements& replacements) {
    if (key.empty()) return "";
    // active_ follows the code asked for. GetLocalizedStrings may switch it through several
    // languages while it fills in parameters; the next lookup by activeCode_ switches it back.
    if (!active_ || active_->LanguageCode != code) active_ = GetTranslation(code);
    if (!active_) return "";
    return withParameters(code, active_->GetLocalizedString(key), replacements);
}

// A parameter without a value leaves nothing behind.
std::string LocalizationManager::withParameters(const std::string& code, std::string text,
                                                const Replacements& replacements) {
    if (replacements.empty()) return text;
    // With {"name", "chef_key"}, "Hi [[name]]!" gives at 3 and end 9, so the name is the 4 letters
    // from 5, and 8 characters are replaced.
    for (size_t at = 0; (at = text.find("[[", at)) != text.npos;) {
        size_t end = text.find(']', at);
        if (end == text.npos || text.compare(end, 2, "]]") != 0) {
            // Goes on by one letter only, so that a broken "[[a] [[b]]" still gets its second
            // parameter filled.
            ++at;
            continue;
        }
        std::string name = text.substr(at + 2, end - at - 2), value;
        // The first pair with this name and a text that isn't empty wins; a name at the end
        // without a key is passed over. The inner lookup gets no replacements, which keeps it from
        // calling itself without end.
        for (size_t i = 0; i + 1 < replacements.size() && value.empty(); i += 2)
            if (replacements[i] == name) value = GetLocalizedValue(code, replacements[i + 1], {});
        text.replace(at, end + 2 - at, value);
        // Jumps over the inserted value, so that a "[[" inside it is not taken for a parameter.
        at += value.size();
    }
    return text;
}

std::map<std::string, std::string> LocalizationManager::GetLocalizedStrings(std::string_view key,
                                                                            const Replacements& replacements) {
    std::map<std::string, std::string> texts;
    // A missing key comes back as itself, so the comparison drops the languages that lack it.
    // Nothing in this loop may add to or remove from loaded_; GetTranslation only searches it.
    for (auto& [code, translation] : loaded_)
        if (std::string text = translation->GetLocalizedString(key); text != key)
            texts[code] = readyToShow(withParameters(code, std::move(text), replacements));
    return texts;
}

std::string LocalizationManager::GetKey(std::string_view text) const {
    if (!active_ || text.empty()) return "";
    auto& list = active_->KeyValueList;
    // The values are compared in the form in which labels show them: "Salt & Pepper" finds the
    // entry "Salt &amp; Pepper". When two keys share a text, the first in the file is returned.
    auto found = std::ranges::find_if(list, [&](auto& entry) { return readyToShow(entry.Value) == text; });
    return found == list.end() ? "" : found->Key;
}

std::string GosStringExtensions::ConvertEncodedStringToNormal(std::string text) {
    // In this order: "&amp;lt;" stands for "&lt;".
    static constexpr std::pair<std::string_view, std::string_view> codes[] = {
        {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&apos;", "'"}, {"&amp;", "&"}, {"\\n", "\n"}};
    // Stepping over the new letter keeps it from being read again in the same pass: "&amp;amp;"
    // becomes "&amp;" and not "&".
    for (auto [code, letter] : codes)
        for (size_t at = 0; (at = text.find(code, at)) != text.npos; at += letter.size())
            text.replace(at, code.size(), letter);
    return text;
}

static const TemplateDefinition manager{"FirstScreenObjects/MultiLanguageCheck",
                                        [](Node& node) { node.attach<LocalizationManager>(); }};
