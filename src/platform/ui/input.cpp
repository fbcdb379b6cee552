#include "platform/ui/input.h"

#include <ranges>

#include "platform/doors/device.h"
#include "platform/log.h"
#include "platform/text/text.h"

namespace engine {

namespace {

struct Finger {
    bool down = false;
    bool dragged = false;  // a DragArea has it: lifting it is no click
    Vec2 from, at;
    Ref<Node> target;
    Vec2 grip{};                   // the place on the target that it came down on
    int cameIn = -2, leftIn = -2;  // the frames
    std::string words{};           // that have to be there when it is lifted, after a lookAgain
};
Finger finger;
bool interfaceOn = true;
std::function<void()> backTaker;

bool inInterface(const Node& node) { return node.above<Screen>(); }
Vec2 toWorldOf(const Node& node, Vec2 screen) { return inInterface(node) ? screen : Screen::toWorld(screen); }
Vec2 toScreenFrom(const Node& node, Vec2 world) { return inInterface(node) ? world : Screen::fromWorld(world); }

void tell(void (Component::*what)(Vec2)) {
    Node* node = finger.target.get();
    if (!node) return;
    Vec2 at = toWorldOf(*node, finger.at);
    for (size_t i = 0; i < node->components().size(); ++i) {  // by index: one of them may add others
        Component& component = *node->components()[i];
        if (component.running()) guarded(node->name + ": touch", [&] { (component.*what)(at); });
    }
}

bool hits(const Drawing::Shown& shown, Vec2 at) {
    if (!shown.touchable || !shown.clip.contains(at) || !shown.node->active()) return false;
    if (shown.graphic && !shown.graphic->catchesTouch) return false;
    if (shown.place.a * shown.place.d == shown.place.b * shown.place.c) return false;  // scaled to nothing
    Rect reach = shown.graphic ? shown.node->rect() : shown.node->need<TouchArea>().rect();
    return reach.contains(shown.place.inverse() * at);
}

// Without numbers: a clock goes on meanwhile, and a new price has to be seen anyway (price.h).
std::string wordsOf(const Node& node) {
    std::string all = node.name;
    for (const Label* label : node.allBelow<Label>()) all += "\n" + label->plain();
    std::erase_if(all, [](unsigned char letter) { return std::isdigit(letter); });
    return all;
}

// The nearest area, from the finger's target upward, that wants it after this way.
Node* whoDrags(Vec2 way) {
    for (Node* node = finger.target.get(); node; node = node->parent()) {
        auto* area = node->get<DragArea>();
        if (area && area->running() && area->wantsFinger(way)) return node;
    }
    return nullptr;
}

}  // namespace

Rect TouchArea::rect() const {
    Rect own = node().rect();
    return Rect::around(own.middle() + offset, size == Vec2{} ? own.size : size);
}
void TouchArea::onShow(Appearance& look) { look.shown.push_back(nullptr); }

void Input::setEnabled(bool enabled) {
    interfaceOn = enabled;
    if (enabled || !finger.down || !finger.target || !inInterface(*finger.target)) return;
    finger.dragged = true;
    release();
}

bool Input::enabled() { return interfaceOn; }
bool Input::down() { return finger.down; }
bool Input::pressedNow() { return frameCount() <= finger.cameIn + 1; }
Vec2 Input::cameAt() { return finger.from; }
bool Input::releasedNow() { return !finger.down && frameCount() <= finger.leftIn + 1; }
Vec2 Input::at() { return finger.at; }
Node* Input::target() { return finger.target.get(); }

// A tap counts for what it began on, though that may have moved from under the finger; not when something has come over
// it. A button that gives way may draw its rim in, and a finger is no needle: a near miss counts.
bool Input::clicks(Node& node) {
    if (finger.dragged) return false;
    if (reached(finger.at) == &node) return true;
    const bool isTap = (finger.at - finger.from).length() <= slack;
    Rect own = node.rect();
    Vec2 at = isTap ? finger.grip : node.toLocal(toWorldOf(node, finger.at));
    Vec2 nearest{std::clamp(at.x, own.corner.x, own.end().x), std::clamp(at.y, own.corner.y, own.end().y)};
    if ((at - nearest).length() > slack) return false;
    Vec2 inside = lerp(nearest, own.middle(), .05f);
    return reached(toScreenFrom(node, node.toWorld(inside))) == &node;
}

Signal<>& Input::back() {
    static Signal<> signal;
    return signal;
}
Signal<const std::string&>& Input::typed() {
    static Signal<const std::string&> signal;
    return signal;
}

Node* Input::reached(Vec2 at) {
    for (const Drawing::Shown& shown : Drawing::shown() | std::views::reverse) {
        if (!hits(shown, at)) continue;
        if (shown.onScreen && !interfaceOn && shown.order < Screen::ofDevice) return nullptr;
        Node* node = shown.node;
        while (node && !node->takesTouch()) node = node->parent();
        return node;
    }
    return nullptr;
}

void Input::press(Vec2 at) {
    if (finger.down) {  // its release got lost
        finger.dragged = true;
        release();
    }
    Scenes::startWaiting();
    finger = {.down = true, .from = at, .at = at, .target = reached(at), .cameIn = frameCount()};
    if (finger.target) finger.grip = finger.target->toLocal(toWorldOf(*finger.target, at));
    if (Node* area = whoDrags({})) {
        finger.target = area;
        finger.dragged = true;
    }
    tell(&Component::onPress);
}

void Input::move(Vec2 at) {
    finger.at = at;
    if (!finger.down) return;
    if (Node* area = finger.dragged ? nullptr : whoDrags(at - finger.from)) {
        finger.dragged = true;
        if (finger.target != area) {
            tell(&Component::onRelease);
            finger.target = area;
            tell(&Component::onPress);
        }
    }
    tell(&Component::onDrag);
}

void Input::lookAgain() {
    if (finger.down && !finger.dragged && finger.target && finger.words.empty()) finger.words = wordsOf(*finger.target);
}

void Input::release() {
    if (!finger.down) return;
    if (!finger.words.empty() && !finger.dragged) {
        const Vec2 at = finger.at;
        const Node* there = finger.target && clicks(*finger.target) ? finger.target.get() : reached(at);
        if (!there || wordsOf(*there) != finger.words)
            finger.dragged = true;
        else if (!finger.target)
            press(at);
    }
    finger.down = false;
    finger.leftIn = frameCount();
    tell(&Component::onRelease);
}

void Input::wheel(float notches) {
    if (finger.down) return;
    for (Node* node = reached(finger.at); node; node = node->parent())
        if (auto* area = node->get<DragArea>(); area && area->running() && area->takeWheel(notches)) return;
}

void Input::takeBack(std::function<void()> taker) { backTaker = std::move(taker); }
void Input::pressBack() {
    guarded("the back key", [] {
        if (backTaker)
            std::exchange(backTaker, {})();
        else if (interfaceOn)
            back()();
    });
}
void Input::paste() {
    std::string text = Device::clipboard();
    std::ranges::replace_if(text, [](unsigned char letter) { return letter < ' '; }, ' ');
    type(text);
}

void Input::type(const std::string& text) {
    guarded("typing", [&text] { typed()(text); });
}

}  // namespace engine
