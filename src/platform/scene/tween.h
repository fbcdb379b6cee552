// Motions over time, alone or in sequences:
//     tween::move(node, {0, 0}, 0.3f).ease(Ease::backOut).real().done([this] { opened(); });
//     sequence().append(tween::scale(icon, 1.2f, 0.1f)).wait(0.2f).join(...).call([] { ... });
// A tween starts in the frame after it was made, from where its target is then, and ends exactly at its goal. `done`
// runs at most once, when it has arrived; `stopped` runs at most once, when it ended in any way, after `done`. A tween
// is stopped just before its target is destroyed. The step that goes on after arrival belongs into `done`, clean-up
// into `stopped`.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "platform/geometry.h"
#include "platform/scene/clock.h"

namespace engine {

class Node;

enum class Ease {
    linear,
    sineIn,
    sineOut,
    sineInOut,
    quadIn,
    quadOut,
    quadInOut,
    cubicIn,
    cubicOut,
    cubicInOut,
    backIn,
    backOut,
    elasticOut,
    bounceOut,
    flash
};
float eased(Ease ease, float progress);

// A curve through points (time, value), both usually 0 to 1, as a designer drew it.
struct Curve {
    std::vector<Vec2> points;
    float at(float time) const;
};

class Tween {
  public:
    struct Motion;  // what moves, kept by the engine until the tween ends

    Tween() = default;
    explicit Tween(std::shared_ptr<Motion> motion) : motion_(std::move(motion)) {}

    // Settings, before its first frame. The ease is quadratic out unless set; a sequence's own ease is linear.
    Tween& ease(Ease ease);
    Tween& ease(Curve curve);
    Tween& real();                                            // follows real time instead of game time
    Tween& delay(float seconds);                              // once, before the first round
    Tween& loop(int rounds = -1, bool backAndForth = false);  // -1: for ever
    Tween& relative();                                        // the goal counts from the start
    Tween& id(const void* owner);                             // for tween::stopAll besides the target
    Tween& with(Node& owner);  // ends with this node: for a value or a sequence whose callbacks use it
    Tween& done(std::function<void()> call);
    Tween& stopped(std::function<void()> call);
    Tween& everyStep(std::function<void()> call);
    Tween& everyRound(std::function<void()> call);

    bool running() const;
    void stop();    // where it is
    void finish();  // at its goal, now; `done` runs

  protected:
    friend class Sequence;
    std::shared_ptr<Motion> motion_;
};

struct Steps;

// Steps one after another. A step belongs to its sequence, whose clock it follows: its `done` runs in every round of
// the sequence, its `stopped` when the sequence has ended. A started sequence takes no more steps: they do not happen.
// It ends when the targets of all its steps are gone; one that must outlive them, or has no targets, gets an owner by
// `with`.
class Sequence : public Tween {
  public:
    using Tween::Tween;
    Sequence& append(Tween step);
    Sequence& join(Tween step);  // together with the step before
    Sequence& insert(float at, Tween step);
    Sequence& wait(float seconds);
    Sequence& call(std::function<void()> call);

  private:
    Steps& steps() const;
};
Sequence sequence();

namespace tween {

Tween move(Node& node, Vec2 to, float seconds);  // `position`, from the anchor
Tween moveX(Node& node, float to, float seconds);
Tween moveY(Node& node, float to, float seconds);
Tween moveWorld(Node& node, Vec2 to, float seconds);
Tween path(Node& node, std::vector<Vec2> world, float seconds);  // a smooth way through all points, from where it is
Tween jump(Node& node, Vec2 world, float height, int jumps, float seconds);  // the height may be negative
Tween scale(Node& node, float to, float seconds);
Tween scale(Node& node, Vec2 to, float seconds);
Tween rotate(Node& node, float degrees, float seconds);  // all the way, also past 360
Tween size(Node& node, Vec2 to, float seconds);
Tween punchScale(Node& node, float strength, float seconds, int swings = 10, float elasticity = 1);
Tween punchPosition(Node& node, Vec2 strength, float seconds, int swings = 10, float elasticity = 1);
Tween fade(Node& node, float alpha, float seconds);  // of its Group if it has one, else of its graphic (draw.h)
Tween tint(Node& node, Color color, float seconds);
Tween fill(Node& node, float amount, float seconds);  // of its picture's filled part
Tween value(float from, float to, float seconds, std::function<void(float)> set);
Tween count(int from, int to, float seconds, std::function<void(int)> set);
Tween wait(float seconds);

void stopAll(const Node& target);  // all tweens of this node
void stopAll(const void* owner);   // all with this id

}  // namespace tween

class Tweens {  // for the engine's loop
  public:
    static void step();
    static void endBelow(const Node& top);  // those of a node that is about to go, and of all below it
    static void clear();
};

}  // namespace engine
