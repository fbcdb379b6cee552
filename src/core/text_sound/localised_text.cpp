/*
 * Keeps labels in the player's language and fills numbers and names into texts. A
 * MultiLanguage_TextSet remembers the key of its label, and RefreshLabel puts the present
 * translation there as long as the label still shows that key in some loaded language.
 * translateBelow finds the keys of labels that already show a text of the game. withValues works
 * on its own, on texts that are already translated. Without a LocalizationManager the key itself,
 * which is English, is used.
 */
#include "core/text_sound/localised_text.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "core/services/supplement.h"
#include "core/text_sound/localisation.h"
#include "platform/text/by_language.h"
#include "platform/ui/ui.h"

std::string MultiLanguage_TextSet::GetLocalizedString(std::string_view key) {
    auto& manager = LocalizationManager::instance;
    return manager ? manager->GetLocalizedString(key) : std::string(key);
}

// ------------------------------------------------------------------ Labels

void MultiLanguage_TextSet::onStart() {
    // Until this is set RefreshLabel returns at once, so an earlier onEnable only finds the label
    // and takes its text as the key.
    started_ = true;
    RefreshLabel();
}
void MultiLanguage_TextSet::onEnable() {
    Init();
    RefreshLabel();
}

bool MultiLanguage_TextSet::Init() {
    if (!label_) label_ = node().get<Label>();
    if (label_ && localizationKey.empty()) localizationKey = label_->text();
    return bool(label_);
}

static void replaceAll(std::string& text, std::string_view old, std::string_view fresh) {
    // An empty part would be found at every place, and the loop below would never end.
    if (old.empty()) return;
    for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += fresh.size()) text.replace(at, old.size(), fresh);
}

// Whether a label shows its key, in whichever language. What code has set on it since, a player's name or how a sync
// ended, stays.
static bool showsKey(const std::string& shown, const MultiLanguage_TextSet& text) {
    if (shown == text.localizationKey || shown == text.GetLocalizedText()) return true;
    const std::string& part = text.localizationInputKey;
    // Needs the manager, which RefreshLabel has checked before. The language shown until now is
    // still among the loaded ones, so its words are recognised after a change.
    for (const auto& [code, words] : LocalizationManager::instance->GetLocalizedStrings(
             part.empty() ? text.localizationKey : part, text.replacementList)) {
        // With the key "Level 5" and the input key "Level", the French "Niveau" makes "Niveau 5",
        // and that is compared with the label. Without an input key the words are already the
        // whole text, and replaceAll does nothing.
        std::string whole = part.empty() ? words : text.localizationKey;
        replaceAll(whole, part, words);
        if (shown == whole) return true;
    }
    return false;
}

void MultiLanguage_TextSet::RefreshLabel() {
    if (!started_) return;
    auto& manager = LocalizationManager::instance;
    if (!manager) {
        // The manager may come later than the label, so this asks again until it is there.
        after(.5f, [this] { RefreshLabel(); });
        return;
    }
    // Has to come before the lookups below, so that they use a language stored since the last
    // refresh.
    manager->LoadCurrentSelectedLanguage();
    if (!Init() || !showsKey(label_->text(), *this)) return;
    std::string text = GetLocalizedText();
    if (!text.empty()) label_->set(text);
    // Called even when the text is empty and the label was left as it is; listeners then get "".
    OnTextRefreshed(text);
}

std::string MultiLanguage_TextSet::GetLocalizedText() const {
    auto& manager = LocalizationManager::instance;
    if (!manager) return localizationKey;
    if (localizationInputKey.empty()) return manager->GetLocalizedString(localizationKey, replacementList);
    std::string text = localizationKey;
    replaceAll(text, localizationInputKey, manager->GetLocalizedString(localizationInputKey, replacementList));
    return text;
}

void MultiLanguage_TextSet::SetLocalizationTextKey(std::string key) {
    localizationKey = std::move(key);
    // Set directly, because the label still shows the words of the former key and RefreshLabel
    // would take them for something set by code. RefreshLabel then recognises the new text and
    // tells the listeners.
    if (Init()) label_->set(GetLocalizedText());
    RefreshLabel();
}
void MultiLanguage_TextSet::SetLocalizationTextKey(std::string key, std::vector<std::string> replacements) {
    // The replacements go first, since the other overload already looks the text up with them.
    replacementList = std::move(replacements);
    SetLocalizationTextKey(std::move(key));
}
MultiLanguage_TextSet& MultiLanguage_TextSet::AddOnTextRefreshed(std::function<void(const std::string&)> call) {
    OnTextRefreshed.add(std::move(call));
    return *this;
}

// "" for what is no text of the game: a number, a name. Before the manager is there, all texts are English.
static std::string keyOf(const std::string& text) {
    if (auto& manager = LocalizationManager::instance) return manager->GetKey(text);
    // "12" gives "", but "x5" has a letter and is taken as a key. The letter is unsigned because
    // std::isalpha must not get a negative value.
    return std::ranges::any_of(text, [](unsigned char letter) { return std::isalpha(letter); }) ? text : "";
}

void translateBelow(Node& top) {
    for (Label* label : top.allBelow<Label>(true)) {
        std::string key = keyOf(label->text());
        if (key.empty()) continue;
        auto& text = TryAdd_TryGet_Component::GetComponentOrAdd<MultiLanguage_TextSet>(label->node());
        // Set here because the label may already show a translation, which Init would take for the
        // key.
        text.localizationKey = std::move(key);
        Node* ribbon = label->node().parent();
        if (ribbon->name == "Ribbon")  // it grows with its words
            text.AddOnTextRefreshed([ribbon](const std::string& title) { setPanelTitle(*ribbon->parent(), title); });
    }
}

// ------------------------------------------------------------------ Values

// Where the brace closes with which `text` begins.
static size_t closingBrace(std::string_view text) {
    // Counts nested braces: "{a {b}} c" gives 6, not 5. When the brace never closes, the result is
    // npos.
    int depth = 0;
    for (size_t at = 0; at < text.size(); ++at)
        if (text[at] == '{')
            ++depth;
        else if (text[at] == '}' && --depth == 0)
            return at;
    return text.npos;
}

// Out of "one {customer} other {customers}" the one that goes with the number.
static std::string_view formFor(const std::string& number, std::string_view forms) {
    double amount = 0;
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), amount);
    // The whole text has to be a number: "3" asks pluralForm, while "3 km" or "" takes "other".
    // Reading *end is allowed because a std::string ends with a zero.
    const std::string wanted = error == std::errc() && !*end ? pluralForm(amount) : "other";
    std::string_view other;
    while (!forms.empty()) {
        // For "one {customer} other {customers}" the first round has the name "one " and the form
        // "customer", and leaves " other {customers}" for the next. The limits by min make an
        // unclosed brace reach to the end. If the wanted form is missing, "other" is returned, or
        // nothing when that is missing too.
        const size_t open = std::min(forms.find('{'), forms.size());
        const std::string_view name = forms.substr(0, open), braced = forms.substr(open);
        const size_t close = std::min(closingBrace(braced), braced.size());
        const std::string_view form = braced.substr(0, close).substr(braced.empty() ? 0 : 1);
        if (name.find(wanted) != name.npos) return form;
        if (name.find("other") != name.npos) other = form;
        forms = braced.substr(std::min(close + 1, braced.size()));
    }
    return other;
}

std::string withValues(std::string_view text, const std::vector<std::string>& values) {
    static constexpr std::string_view plural = ", plural,";
    std::string filled;
    while (!text.empty()) {
        // One digit counts, so "{0}" to "{9}" can be filled. A character below '0' wraps round to
        // a huge number and fails the comparison with the number of values.
        const size_t value = text.size() > 2 && text[0] == '{' ? size_t(text[1] - '0') : values.size();
        size_t taken = 1;
        if (value < values.size() && text[2] == '}') {
            filled += values[value];
            taken = 3;
        } else if (size_t end; value < values.size() && text.substr(2).starts_with(plural) &&
                               (end = closingBrace(text)) != text.npos) {
            // The 2 covers "{0" and the marker has 9 characters, so the forms begin at 11.
            const size_t forms = 2 + plural.size();
            // The chosen form may hold "{0}" itself and is filled with the same values. Inserted
            // values are not searched again, so a name with braces in it stays as it is.
            filled += withValues(formFor(values[value], text.substr(forms, end - forms)), values);
            taken = end + 1;
        } else {
            // What can't be filled is copied letter by letter: with two values, "{5}" stays
            // visible.
            filled += text[0];
        }
        text.remove_prefix(taken);
    }
    return filled;
}

std::string withNumbers(std::string_view text, std::initializer_list<int> numbers) {
    std::vector<std::string> values;
    for (int number : numbers) values.push_back(std::to_string(number));
    return withValues(text, values);
}
