// The hand that shows the player what to tap, for lessons, hints and menus alike. It stays with its target, on a Screen
// or in the kitchen, and turns so that it never leaves the screen.
#pragma once
#include <string_view>

#include "core/engine.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

// Where a finger reaches this thing, in units around the screen's middle.
Rect reachOnScreen(const Node& thing);
Rect ringAround(const Rect& thing, Vec2 scale = {1, 1});  // what a ring has to enclose, to leave it free

class PointingHand : public Component {
  public:
    static constexpr const char *tapping = "animation", *throwingAway = "animation3";

    static Vec2 atLowerEdge(Vec2 button);  // below its words, from the middle of a button of this size

    // A new one, hidden, below a Screen. Its node's place is the finger's tip.
    static PointingHand& add(Node& parent);

    Ref<Node> target;  // none: it stays where it is
    Vec2 offset;       // of the tip from the target's middle; to the other side where the hand turns
    bool mirrored = false;

    void pointAt(Node& button);                         // from below
    void play(std::string_view gesture, int taps = 1);  // quick ones
    int taps() const { return taps_; }
    Rect covered() const;  // of the screen

    void onEnable() override { onLateFrame(); }
    void onLateFrame() override;

  private:
    Ref<Node> arm_;
    Ref<Animator> moves_;
    Ref<Label> tapsWords_;
    int taps_ = 1;
};
