/*
 * Finds the point where a finger would go for some words or a name, and tells what would keep it
 * from arriving. The search goes by what is drawn: a thing counts if its graphic isn't nearly
 * transparent and its point is on the screen. A caller takes a Thing from things(), asks
 * obstacle() about it and taps at its point, while wordsOnScreen() serves the message when that
 * leads nowhere.
 */
#include "devtools/script/screen.h"

#include "devtools/marked_texts.h"
#include "devtools/script/line.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "platform/ui/price.h"

namespace script {

static Vec2 middle(const Drawing::Shown& it) { return it.place * it.node->rect().middle(); }
static bool onScreen(Vec2 at) { return Rect::around({}, Screen::visible()).contains(at); }

// Climbing past the root gives null, so the pointer returned is true only when `top` was met.
static bool isBelow(const Node* node, const Node* top) {  // or the same
    while (node && node != top) node = node->parent();
    return node;
}

std::vector<Thing> things(const std::string& wanted) {
    std::vector<Thing> found;
    auto& shown = Drawing::shown();
    if (wanted[0] == '"') {
        const std::string words = withoutMarks(wanted.substr(1));
        std::vector<Thing> partly;
        for (auto it = shown.rbegin(); it != shown.rend(); ++it) {
            auto* label = dynamic_cast<Label*>(it->graphic);
            if (!label || it->alpha < 0.05f || !onScreen(middle(*it))) continue;
            std::string text = withoutMarks(label->plain());
            if (text == words)
                found.push_back({it->node, middle(*it)});
            else if (text.find(words) != text.npos)
                partly.push_back({it->node, middle(*it)});
        }
        // A label that reads just "Play" keeps one that reads "Play again" out of the result.
        return found.empty() ? partly : found;
    }
    if (wanted[0] != '#') throw Failure("'" + wanted + "' is neither words in quotation marks nor a #name");
    const std::string name = wanted.substr(1), marked = withMarks(name);  // buttons are named for their words
    auto search = [&](auto& self, Node& node) -> void {
        if (!node.active()) return;
        if (node.name == name || node.name == marked) {
            // A named node need not draw anything itself; a graphic somewhere below it is enough.
            auto visible =
                std::ranges::find_if(shown, [&](auto& it) { return it.alpha >= 0.05f && isBelow(it.node, &node); });
            auto* area = node.get<TouchArea>();
            Vec2 own = node.rect().middle() + (area ? area->offset : Vec2{});
            if (visible != shown.end()) {
                // `place` belongs to the graphic's node, so the point goes through the world into
                // that node's own space before it is put on the screen.
                Vec2 at = visible->place * visible->node->toLocal(node.toWorld(own));
                if (onScreen(at)) found.push_back({&node, at});
            }
        }
        for (Node* child : node.children()) self(self, *child);
    };
    search(search, Scenes::all());
    return found;
}

std::string wordsOnScreen() {
    std::string all;
    for (auto& it : Drawing::shown())
        if (auto* label = dynamic_cast<Label*>(it.graphic); label && it.alpha >= 0.05f && onScreen(middle(it)))
            all += (all.empty() ? "\"" : ", \"") + withoutMarks(label->plain()) + "\"";
    return all.empty() ? "no words" : all;
}

std::string obstacle(const Thing& thing) {
    Node* reached = Input::reached(thing.at);
    if (!reached) return Input::enabled() ? "nothing there takes a finger" : "the game takes no touches now";
    if (SeenFirst::isNew(*reached)) return "it has only just come up";
    // Either may hold the other: a button takes the finger for the label within it, and a named
    // group can be reached through a button of its own.
    return isBelow(thing.node, reached) || isBelow(reached, thing.node) ? "" : "'" + reached->name + "' is in the way";
}

}  // namespace script
