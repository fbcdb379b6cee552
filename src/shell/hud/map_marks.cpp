#include "shell/hud/map_marks.h"

#include "platform/ui/ui.h"

void WaitingDot::onEnable() {
    shown_.push_back(*this);
    letOneCall();
}

void WaitingDot::onDisable() {
    std::erase_if(shown_, [this](auto& dot) { return !dot || dot.get() == this; });
    call(false);
    letOneCall();
}

void WaitingDot::letOneCall() {
    std::erase_if(shown_, [](auto& dot) { return !dot; });
    const auto first = std::ranges::max_element(shown_, {}, [](auto& dot) { return dot->urgency; });
    for (auto dot = shown_.begin(); dot != shown_.end(); ++dot) (*dot)->call(dot == first);
}

void WaitingDot::call(bool loud) {
    node().setSize(Vec2{1, 1} * (loud ? 32 : 15));
    node().child(0).need<Label>().visible = loud;
}

Node& addWaitingDot(Node& parent, Vec2 at, WaitingDot::Urgency urgency) {
    Node& dot = addPicture(parent, "art/map/world/waits", at, {15, 15}).node();
    dot.name = "RedDot";
    addLabel(dot, "!", style::heading(20), {0, 1}, {20, 26}).visible = false;
    dot.setActive(false);
    dot.attach<WaitingDot>().urgency = urgency;
    return dot;
}

Label& addLandWords(Node& parent, std::string text, Vec2 at, float width, float size) {
    addPicture(parent, "art/map/world/words_shade", at, {width * 1.15f, size * 2});
    TextStyle type = style::heading(size);
    type.shadow = type.outline;
    type.wrap = false;
    return addLabel(parent, std::move(text), type, at, {width, size * 1.5f});
}
