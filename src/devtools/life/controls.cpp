/*
 * Turns the shapes drawn on the screen into a list of controls, going from the topmost down. A
 * shape leads to the nearest node above it that takes touches, and is kept if a touch at the
 * shape's middle would really arrive there. The branch below that node is then read for words,
 * price, red dot and grey look.
 */
#include "devtools/life/controls.h"

#include "devtools/marked_texts.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "platform/ui/ui.h"

namespace life {

bool Control::is(std::string_view wanted) const {
    // Without '#' the words must match in full, so "Claim" doesn't match "Claim and exit".
    if (!wanted.starts_with('#')) return words == wanted;
    wanted.remove_prefix(1);
    return wanted.ends_with('*') ? name.starts_with(wanted.substr(0, wanted.size() - 1)) : name == wanted;
}

bool Control::isBelow(std::string_view ancestor) const {
    // The control's own node counts too, as the walk begins with it.
    for (const Node* above = node.get(); above; above = above->parent())
        if (above->name == ancestor) return true;
    return false;
}

std::string Control::told() const { return "#" + name + (words.empty() ? "" : " \"" + words + "\""); }

static bool has(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

// The dearest sign is looked for first, so a text with both a coin and a diamond costs diamonds.
static Control::Price priceShown(std::string_view pictureOrWords) {
    if (has(pictureOrWords, "€") || has(pictureOrWords, "$")) return Control::money;
    if (has(pictureOrWords, "icons/diamond")) return Control::diamonds;
    if (has(pictureOrWords, "icons/coin")) return Control::coins;
    return has(pictureOrWords, "icons/film") ? Control::film : Control::free;
}

static void read(const Node& node, Control& control) {
    if (!node.active()) return;
    // A badge ends its branch here, so that its own text isn't taken for the control's words.
    if (node.name == "RedDot" || node.name.ends_with("Waits")) {
        control.calls = true;
        return;
    }
    if (auto* label = node.get<Label>()) {
        if (control.words.empty()) control.words = withoutMarks(label->plain());
        // Prices are ordered from free to money, and the maximum keeps the dearest one found in
        // the whole branch.
        control.price = std::max(control.price, priceShown(label->text()));
    }
    if (auto* picture = node.get<Picture>(); picture && node.parent()->name == "Face")
        control.price = std::max(control.price, priceShown(picture->sprite()));
    if (auto* frame = node.get<Frame>())
        control.grey |= frame->sprite.starts_with("button_grey");  // also while it is pressed
    for (const Node* child : node.children()) read(*child, control);
}

std::vector<Control> controlsInReach() {
    std::vector<Control> found;
    const Rect screen = Rect::around({}, Screen::visible());
    for (const Drawing::Shown& it : Drawing::shown() | std::views::reverse) {
        if (!it.touchable || it.alpha < .5f || (it.graphic && !it.graphic->catchesTouch)) continue;
        const Vec2 at = it.place * (it.graphic ? it.node->rect() : it.node->need<TouchArea>().rect()).middle();
        Node* taker = it.node;
        while (taker && !taker->takesTouch()) taker = taker->parent();
        // Whatever covers the middle would get the touch instead, so such a control is out of
        // reach.
        if (!taker || !screen.contains(at) || Input::reached(at) != taker) continue;
        if (auto* button = taker->get<Button>(); button && !button->interactable) continue;
        // A button drawn from several shapes comes by several times; the topmost one that passed
        // sets the point to tap.
        if (std::ranges::any_of(found, [taker](const Control& other) { return other.node == taker; })) continue;
        Control control{.node = taker, .at = at, .name = withoutMarks(taker->name), .words = {}};
        read(*taker, control);
        if (control.name.starts_with("Buy_")) control.price = Control::money;
        found.push_back(std::move(control));
    }
    return found;
}

}  // namespace life
