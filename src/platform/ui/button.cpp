#include "platform/ui/price.h"
#include "platform/ui/ui.h"

namespace engine {

Signal<const std::string&>& Button::soundWanted() {
    static Signal<const std::string&> signal;
    return signal;
}

void Button::click() {
    if (!interactable || !running()) return;
    if (!sound.empty()) soundWanted()(sound);
    clicked();
}

// A button that no finger could reach is never meant.
void Button::onStart() {
    if (auto* look = node().get<Graphic>(); look && !node().get<TouchArea>()) look->catchesTouch = true;
}

bool SeenFirst::isNew(const Node& button) {
    constexpr double firstMoment = .5;  // seconds
    for (const Node* node = &button; node; node = node->parent())
        if (auto* it = node->get<SeenFirst>(); it && realTime() - it->since_ < firstMoment) return true;
    return false;
}

void Button::onPress(Vec2) { show(interactable && !SeenFirst::isNew(node())); }
void Button::onDrag(Vec2) { show(interactable && !SeenFirst::isNew(node()) && Input::clicks(node())); }
void Button::onRelease(Vec2) {
    bool clicks = pressed_ && Input::clicks(node());
    show(false);
    if (clicks) click();
}
void Button::onDisable() { show(false); }

// The kit's frames have a pressed twin, on which all that lies on the button's face sinks by the height of its edge
// (see addButton). Anything else becomes a little smaller, and gets its scale back unless somebody else has changed it.
void Button::show(bool pressed) {
    if (pressed == pressed_) return;
    pressed_ = pressed;
    if (!shrinks) return;

    auto* frame = node().get<Frame>();
    Node* face = node().find("Face");
    if (frame && face) {
        const std::string twin = "_pressed";
        if (pressed)
            frame->sprite += twin;
        else if (frame->sprite.ends_with(twin))
            frame->sprite.resize(frame->sprite.size() - twin.size());
        face->setPosition({0, pressed ? 0 : node().size().y / 17});
    } else if (pressed) {
        restingScale_ = node().scale();
        node().setScale(pressedScale_ = restingScale_ * .93f);
    } else if (node().scale() == pressedScale_) {
        node().setScale(restingScale_);
    }
}

}  // namespace engine
