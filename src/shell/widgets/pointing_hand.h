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

class PointingHand : public Component {
  public:
    static constexpr const char *tapping = "animation", *throwingAway = "animation3";

    static constexpr Vec2 besideItsWords{.3f, -.22f};  // on a button, in shares of its size

    // A new one, hidden, below a Screen. Its node's place is the finger's tip, and its first child a ring around that.
    static PointingHand& add(Node& parent);

    Ref<Node> target;  // none: it stays where it is
    Vec2 offset;
    bool mirrored = false;

    void play(std::string_view gesture, int taps = 1);  // quick ones
    int taps() const { return taps_; }
    Rect covered() const;  // of the screen

    void onEnable() override { onLateFrame(); }
    void onLateFrame() override;

  private:
    Ref<Node> arm_;
    Ref<Animator> moves_;
    Ref<Label> count_;
    int taps_ = 1;
};
