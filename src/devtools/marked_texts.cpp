/*
 * Finds words on the screen that didn't come from the game's texts. playInMarkedTexts adds the
 * folder of marked texts and has literal words collected in a set, which isUnmarked reads later,
 * so it must come first. unmarkedWords goes over the labels in sight and looks at what stands
 * outside the marks. It reports words only when two of its calls in a row have found them.
 */
#include "devtools/marked_texts.h"

#include <algorithm>
#include <regex>
#include <set>

#include "core/engine.h"
#include "core/services/tester_mode.h"
#include "core/text_sound/localisation.h"
#include "devtools/seen_words.h"
#include "platform/resources.h"
#include "platform/text/text_fit.h"

// Each is one character but three bytes in UTF-8, so the code below skips and erases by the mark's
// size.
static constexpr std::string_view opening = "\u2063", closing = "\u2064";

void playInMarkedTexts() {
    const std::string folder = Resources::folders().front() + "/marked";
    // If the marked folder is the first one already, the name ends in "/marked/marked", and
    // nothing is added again.
    if (!folder.ends_with("/marked/marked")) Resources::addFolder(folder);
    static std::set<std::string> written;
    // The set is static because the pointer to it outlives this call.
    literalWords = &written;
}

std::string withMarks(const std::string& text) { return std::string(opening) + text + std::string(closing); }

std::string withoutMarks(std::string text) {
    for (const std::string_view mark : {opening, closing})
        for (size_t at = 0; (at = text.find(mark, at)) != text.npos;) text.erase(at, mark.size());
    return text;
}

static bool isLetter(unsigned char letter) { return std::isalpha(letter); }

// Names, dates and addresses; and with less than two letters, such as "x2", words are the same everywhere.
static bool isForEverybody(std::string_view words) {
    static const std::set<std::string, std::less<>> names{"Apple",     "Brisolo", "Discord", "Facebook", "Google",
                                                          "Instagram", "Twitter", "VIP",     "YouTube"};
    static const std::regex dateOrAddress(", 20[0-9]{2}|://");
    return std::ranges::count_if(words, isLetter) < 2 || names.contains(words) ||
           std::regex_search(words.begin(), words.end(), dateOrAddress) ||
           std::ranges::count(LocalizationManager::instance->GetLanguages(), words, &Language::Name);
}

// Goes from mark to mark. In "2", opening, "Play", closing, the "2" has no letters and passes,
// "Play" is skipped, and nothing is left: false. Without a closing mark, all the rest counts as
// marked.
static bool isUnmarked(const std::string& text) {
    for (std::string_view rest = text; !rest.empty();) {
        const size_t open = std::min(rest.find(opening), rest.size());
        std::string_view outside = rest.substr(0, open);
        while (outside.starts_with(' ')) outside.remove_prefix(1);  // between a crown and a name
        if (!isForEverybody(outside) && !literalWords->contains(std::string(outside))) return true;
        rest.remove_prefix(std::min(rest.find(closing, open), rest.size()));
        if (!rest.empty()) rest.remove_prefix(closing.size());
    }
    return false;
}

std::string unmarkedWords() {
    static std::set<std::string> before;
    std::set<std::string> now;
    const auto& texts = LocalizationManager::instance;
    if (!texts || CheckQOR_STORE::IsTester()) return "";
    const bool isEnglish = texts->ActiveLanguage() == LocalizationManager::DefaultLanguageCode;
    static std::set<std::string> fine;  // most texts stay for long, some until the language is another one
    // Texts that passed are remembered with their marks and not examined again. While another
    // language is active, every text in sight passes.
    for (auto& shown : Drawing::shown())
        if (auto* label = dynamic_cast<Label*>(shown.graphic);
            label && isInSight(shown) && !fine.contains(label->text()))
            isEnglish&& isUnmarked(label->plain()) ? now.insert(label->plain()) : fine.insert(label->text());
    before.swap(now);
    // After the swap, before has this call's words and now the last call's. Of the words in both,
    // the first in the set's order is reported.
    const auto stays = std::ranges::find_if(before, [&](const std::string& words) { return now.contains(words); });
    return stays == before.end() ? "" : withoutMarks(*stays);
}
