// What the player sets by hand: switches and sliders. Both show a share by the fill and the knob that addSwitch and
// addSlider have laid on them.
#include "platform/scene/tween.h"
#include "platform/ui/ui.h"

namespace engine {

// The knob's way is longer on a slider, where it may stick out.
static float knobAt(const Node& control, float share, float outside) {
    float way = control.size().x - control.at("Knob").size().x + 2 * outside;
    return (share - .5f) * way;
}

void Switch::onWake() {
    node().need<Button>().clicked.add([this] {
        on_ = !on_;
        tween::fill(*node().find("Fill"), on_, .12f).real();
        tween::moveX(*node().find("Knob"), knobAt(node(), on_, 6), .12f).real();
        changed(on_);
    });
}

void Switch::set(bool on) {
    on_ = on;
    for (const char* part : {"Fill", "Knob"}) tween::stopAll(*node().find(part));
    node().at("Fill").need<Picture>().setFillAmount(on);
    node().at("Knob").setPosition({knobAt(node(), on, 6), 0});
}

void Slider::set(float value) {
    value_ = std::clamp(value, 0.f, 1.f);
    node().at("Fill").need<Picture>().setFillAmount(value_);
    node().at("Knob").setPosition({knobAt(node(), value_, 22), 0});
}

void Slider::onDrag(Vec2 at) {
    float before = value_;
    set(node().toLocal(at).x / node().size().x + .5f);
    if (value_ != before) changed(value_);
}

}  // namespace engine
