/*
 * Collects the places where labels stand and tries other texts in them. noteTextPlaces walks the
 * tree of nodes, and note appends a line of JSON for a label with a text not yet noted in this
 * run. tryTextPlace reads such a line back, rebuilds the style and the room from it and asks fitOf
 * for the result. Both directions go through TextPlace, so a new field belongs in the struct and
 * in JSON_FIELDS.
 */
#include "devtools/text_places.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <typeinfo>  // IWYU pragma: keep, typeid needs it
#include <unordered_set>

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

// The same as a number, since most labels were noted long ago.
size_t markOf(const Node& node) {
    // Mixes the names from the root down, as pathOf joins them. Siblings of the same name
    // therefore share a mark, and only their texts tell them apart.
    const size_t name = std::hash<std::string>{}(node.name);
    return node.parent() ? markOf(*node.parent()) * 31 + name : name;
}

// A panel's ribbon grows with its title.
Vec2 roomOf(const Node& label) {
    const Node& ribbon = *label.parent();
    if (ribbon.name != "Ribbon" || label.name != "Title") return label.size();
    // The title may use what the ribbon can still gain: in a panel 930 wide with a ribbon of 400,
    // the limit is 820 and the room grows by 420. A ribbon already past the limit adds nothing.
    const float widest = std::max(ribbon.size().x, ribbon.parent()->size().x - 110);
    return label.size() + Vec2{widest - ribbon.size().x, 0};
}

void note(const Label& label, const char* file) {
    static std::unordered_set<size_t> noted;
    // The parameter is unsigned because isalpha isn't defined for negative values, which bytes
    // beyond ASCII can have as plain char.
    const auto isLetter = [](unsigned char letter) { return std::isalpha(letter); };
    if (std::ranges::none_of(label.text(), isLetter)) return;
    // The text is part of the key, so a label that changes its words is noted again. The set lasts
    // for one run while the file is appended to, so a later run can repeat lines.
    if (!noted.insert(markOf(label.node()) * 31 + std::hash<std::string>{}(label.text())).second) return;
    const TextStyle& style = label.style;
    const Vec2 room = roomOf(label.node());
    const TextPlace place{withoutMarks(label.text()),
                          pathOf(label.node()),
                          "",
                          style.font == Font::heading,
                          style.wrap,
                          style.size,
                          style.smallest,
                          style.lineGap,
                          room.x,
                          room.y};
    std::ofstream(file, std::ios::app) << jsonText(place) + "\n";
}

// Only a component that is exactly a Label is noted, not one of a derived type.
void noteBelow(const Node& node, const char* file) {
    for (auto& component : node.components())
        if (const Component& it = *component; &typeid(it) == &typeid(Label)) note(static_cast<const Label&>(it), file);
    for (const Node* child : node.children()) noteBelow(*child, file);
}

}  // namespace

void noteTextPlaces() {
    static const char* file = std::getenv("BRISOLO_TEXT_PLACES");
    const auto& texts = LocalizationManager::instance;
    if (file && texts && texts->ActiveLanguage() == LocalizationManager::DefaultLanguageCode)
        noteBelow(Scenes::all(), file);
}

std::string tryTextPlace(const std::string& line) {
    const auto place = parseJson(line).get<TextPlace>();
    // This has to come before the fitting, and the language stays set after the call.
    setTextLanguage(place.language);
    const TextStyle style{.font = place.heading ? Font::heading : Font::body,
                          .size = place.size,
                          .wrap = place.wrap,
                          .smallest = place.smallest,
                          .lineGap = place.lineGap};
    const TextFit fit = fitOf(place.text, style, {place.width, place.height});
    if (!fit.fits) return "overflows";
    // A style that is small by design isn't blamed for it: were smallestLetters 16, a text of size
    // 14 laid out at 14 would pass, while one of size 20 laid out at 13.6 "shrinks to 13", the
    // fraction being cut off.
    return fit.size < std::min(smallestLetters, place.size) ? "shrinks to " + std::to_string(int(fit.size)) : "";
}
