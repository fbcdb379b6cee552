#include "shell/widgets/pointing_hand.h"

#include "core/state/questions.h"
#include "core/text_sound/number_words.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"

static constexpr Vec2 fromTip{19, -41};  // to the picture's middle
static constexpr Vec2 reach{56, 90};     // of the hand, from its tip

static Rect ownReach(const Node& thing) {
    auto* area = thing.get<TouchArea>();
    Rect around = thing.world().around(area ? area->rect() : thing.rect());
    if (thing.above<Screen>()) return around;
    Vec2 low = Screen::fromWorld(around.corner);
    return {low, Screen::fromWorld(around.end()) - low};
}

Rect reachOnScreen(const Node& thing) {
    Rect own = ownReach(thing);
    const Node* other = Questions::tappedFor(thing);
    if (!other) return own;
    Rect others = ownReach(*other);
    return others.contains(own.middle()) ? own : others;
}

Rect ringAround(const Rect& thing, Vec2 scale) {
    constexpr Vec2 margin{44, 44}, least{112, 112};
    const Vec2 size = thing.size + margin;
    return Rect::around(thing.middle(), Vec2{std::max(size.x, least.x), std::max(size.y, least.y)} * scale);
}

PointingHand& PointingHand::add(Node& parent) {
    Node& node = parent.add("Hand");
    node.setActive(false);
    node.attach<FadesBehind>(1);
    node.attach<ReadingDirection>(true);
    auto& hand = node.attach<PointingHand>();
    Node& arm = node.add("arm");
    addPicture(arm, "art/kitchen/tap_ring", {}, {84, 84}).node().name = "ripple";
    addPicture(arm.add("finger"), "art/kitchen/hand", fromTip);
    hand.arm_ = arm;
    hand.moves_ = arm.attach<Animator>(ClipSet::load("art/lessons/hand"), tapping, Clock::real);
    hand.tapsWords_ = addLabel(node, {}, style::heading(24), {}, {170, 34});
    return hand;
}

// Between two taps the finger draws back by 16, and still touches the button.
Vec2 PointingHand::atLowerEdge(Vec2 button) { return {0, 20 - button.y / 2}; }

void PointingHand::pointAt(Node& button) {
    target = button;
    offset = atLowerEdge(button.size());
}

void PointingHand::play(std::string_view gesture, int taps) {
    moves_->play(gesture, 0);
    taps_ = taps;
    tapsWords_->set(taps_ > 1 ? quickTapsText(taps_) : "");
}

void PointingHand::onLateFrame() {
    const Vec2 middle = target ? reachOnScreen(*target).middle() : node().worldPosition();
    const Vec2 tip = target ? middle + offset : middle, edge = Screen::visible() / 2;
    const Vec2 turn{mirrored || tip.x + reach.x > edge.x ? -1.f : 1.f, tip.y - reach.y * .7f < -edge.y ? -1.f : 1.f};
    if (target) node().setWorldPosition(middle + turn * offset);
    arm_->setScale(turn);
    const Vec2 words = turn * Vec2{fromTip.x, -reach.y - 14};
    const float room = edge.x - tapsWords_->node().size().x / 2, x = node().worldPosition().x;
    tapsWords_->node().setPosition({std::clamp(x + words.x, -room, room) - x, words.y});
}

Rect PointingHand::covered() const { return Rect::around(node().worldPosition() + arm_->scale() * fromTip, {86, 100}); }
