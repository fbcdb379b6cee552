#include "devtools/text_places.h"

#include <algorithm>
#include <fstream>
#include <set>

#include "core/engine.h"
#include "core/text_sound/localisation.h"
#include "devtools/legibility.h"
#include "devtools/marked_texts.h"
#include "platform/json.h"
#include "platform/text/text_fit.h"

namespace {

struct TextPlace {
    std::string text, place, language;
    bool heading = false, wrap = true;
    float size = 0, smallest = 0, lineGap = 1, width = 0, height = 0;
};
JSON_FIELDS(TextPlace, text, place, language, heading, wrap, size, smallest, lineGap, width, height)

std::string pathOf(const Node& node) { return node.parent() ? pathOf(*node.parent()) + "/" + node.name : node.name; }

// A panel's ribbon grows with its title.
Vec2 roomOf(const Node& label) {
    const Node& ribbon = *label.parent();
    if (ribbon.name != "Ribbon" || label.name != "Title") return label.size();
    const float widest = std::max(ribbon.size().x, ribbon.parent()->size().x - 110);
    return label.size() + Vec2{widest - ribbon.size().x, 0};
}

}  // namespace

void noteTextPlaces(const std::string& file) {
    static std::set<std::pair<std::string, std::string>> noted;
    const auto& texts = LocalizationManager::instance;
    if (!texts || texts->ActiveLanguage() != LocalizationManager::DefaultLanguageCode) return;
    for (Label* label : Scenes::all().allBelow<Label>(true)) {
        const auto isLetter = [](unsigned char letter) { return std::isalpha(letter); };
        if (std::ranges::none_of(label->text(), isLetter)) continue;
        const std::string path = pathOf(label->node()), text = withoutMarks(label->text());
        if (!noted.emplace(path, text).second) continue;
        const TextStyle& style = label->style;
        const Vec2 room = roomOf(label->node());
        const TextPlace place{
            text,          path,   "",    style.font == Font::heading, style.wrap, style.size, style.smallest,
            style.lineGap, room.x, room.y};
        std::ofstream(file, std::ios::app) << jsonText(place) + "\n";
    }
}

std::string tryTextPlace(const std::string& line) {
    const auto place = parseJson(line).get<TextPlace>();
    setTextLanguage(place.language);
    const TextStyle style{.font = place.heading ? Font::heading : Font::body,
                          .size = place.size,
                          .wrap = place.wrap,
                          .smallest = place.smallest,
                          .lineGap = place.lineGap};
    const TextFit fit = fitOf(place.text, style, {place.width, place.height});
    if (!fit.fits) return "overflows";
    return fit.size < std::min(smallestLetters, place.size) ? "shrinks to " + std::to_string(int(fit.size)) : "";
}
