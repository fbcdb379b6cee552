/*
 * Moves values over time: a tween holds a Motion that stands in one shared list, and Tweens::step
 * plays that list on by each motion's own clock. Time becomes a share of the way, bent by an ease
 * or a curve, and the virtual put turns that share into a position, a colour or a call. A sequence
 * is itself a motion whose share runs along its own time line, from which it plays its steps forth
 * and back. Settings belong before the first step, and those of a sequence's step before it is
 * inserted, because its length is read then.
 */
#include "platform/scene/tween.h"

#include <numbers>
#include <ranges>

#include "platform/draw/draw.h"
#include "platform/log.h"
#include "platform/scene/scene.h"

namespace engine {

// The result may leave 0 to 1: backIn at 0.5 gives 0.25 * (2.70158 * 0.5 - 1.70158), about -0.088.
// Whatever takes a share must bear values beyond both ends.
float eased(Ease ease, float t) {
    using std::numbers::pi_v;
    const float pi = pi_v<float>, over = 1.70158f;
    if (t == 1) return 1;  // whatever the rounding below: arrival is exact
    switch (ease) {
        case Ease::linear: return t;
        case Ease::sineIn: return 1 - std::cos(t * pi / 2);
        case Ease::sineOut: return std::sin(t * pi / 2);
        case Ease::sineInOut: return (1 - std::cos(t * pi)) / 2;
        case Ease::quadIn: return t * t;
        case Ease::quadOut: return t * (2 - t);
        case Ease::quadInOut: return t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
        case Ease::cubicIn: return t * t * t;
        case Ease::cubicOut: return 1 - (1 - t) * (1 - t) * (1 - t);
        case Ease::cubicInOut: return t < .5f ? 4 * t * t * t : 1 - 4 * (1 - t) * (1 - t) * (1 - t);
        case Ease::backIn: return t * t * ((over + 1) * t - over);
        case Ease::backOut: return 1 + (t - 1) * (t - 1) * ((over + 1) * (t - 1) + over);
        case Ease::elasticOut: return t <= 0 ? 0 : std::pow(2.f, -10 * t) * std::sin((t * 10 - .75f) * 2 * pi / 3) + 1;
        case Ease::bounceOut: {
            // Four parabolas, each with t shifted to its own lowest point. For t = 0.5 the second
            // applies: t becomes about -0.045, and 7.5625 * t * t + 0.75 gives 0.766.
            const float k = 7.5625f, d = 2.75f;
            if (t < 1 / d) return k * t * t;
            if (t < 2 / d) return t -= 1.5f / d, k * t * t + .75f;
            if (t < 2.5f / d) return t -= 2.25f / d, k * t * t + .9375f;
            return t -= 2.625f / d, k * t * t + .984375f;
        }
        case Ease::flash: return std::abs(std::sin(t * pi * 3.5f));  // there and back three times, then stays
    }
    return t;
}

// Needs the points in order of rising x. With (0, 0), (0.5, 1), (1, 0) a time of 0.75 lies halfway
// along the second stretch and gives 0.5; outside the points the nearest end's y holds.
float Curve::at(float time) const {
    if (points.empty()) return time;
    if (time <= points.front().x) return points.front().y;
    for (size_t i = 1; i < points.size(); ++i) {
        Vec2 a = points[i - 1], b = points[i];
        if (time <= b.x) return b.x == a.x ? b.y : lerp(a.y, b.y, (time - a.x) / (b.x - a.x));
    }
    return points.back().y;
}

// What moves. The engine keeps it from its making until it has ended; a sequence keeps its steps.
struct Tween::Motion {
    Ref<Node> node, owner;  // it ends with either
    bool owned = false;     // a step of a sequence
    const void* id = nullptr;
    float seconds = 0, delay = 0;
    // `round` counts the finished rounds. A negative `rounds` is never reached, so such a motion
    // goes on until something ends it.
    int rounds = 1, round = 0;
    bool backAndForth = false, relative = false, begun = false, ended = false;
    Clock clock = Clock::game;
    Ease ease = Ease::quadOut;
    Curve curve;
    // Tweens::step passes over a motion in the frame of its making, so one made by a callback does
    // not move before the next frame.
    int born = frameCount();
    double time = 0;
    struct Calls {
        std::function<void()> done, stopped, everyStep, everyRound;
    } calls;

    virtual ~Motion() = default;
    virtual void begin() {}     // reads where the target is
    virtual void put(float) {}  // puts it at this share of the way, exactly at the goal for 1
    virtual void newRound() {}

    // Also true once the node is gone, unlike for a motion that never had one, such as a wait.
    virtual bool hasTarget() const { return node || node.lost(); }
    bool lost() const { return node.lost() || owner.lost(); }
    // A step that has arrived is not running, yet not ended either: playBack can lower `round` and
    // so set it going again.
    bool running() const { return !ended && round != rounds; }

    void frame() {
        time += delta(clock);
        playTo(time);
    }

    // Goes on to so many seconds after its making, or after its place in its sequence.
    void playTo(double now) {
        if (!running()) return;
        if (lost()) return end();
        try {
            advance(now - delay);
        } catch (const std::exception& failure) {
            // A throwing begin or put ends this motion alone. For a step of a sequence the catch
            // is here too, so the other steps play on.
            reportFailure("tween", failure);
            end();
        }
    }

    // A step of a sequence on its way back. Callbacks are for the way forth.
    void playBack(double now) {
        now -= delay;
        // Past its end the step still stands at its goal, so nothing is to be done. This also
        // keeps a length of 0 from the division below.
        if (ended || !begun || lost() || (now > 0 && now >= double(seconds) * rounds)) return;
        // A step of 0.2 s taken back to 0.1 s gets round 0 and half the way; at or before its
        // start it gets the start itself. `begun` stays set, so the start is not read again.
        round = now <= 0 ? 0 : int(now / seconds);
        put(shareAt(now <= 0 ? 0 : float(now / seconds - round)));
    }

    void end() {
        if (ended) return;
        // Set before the callback, so that a `stopped` which stops the same tween again does
        // nothing.
        ended = true;
        call(calls.stopped);
        endSteps();
    }
    virtual void endSteps() {}
    using Choice = std::function<bool(const Motion&)>;
    virtual void endIf(const Choice& chosen) {
        if (chosen(*this)) end();
    }
    virtual void forget() { calls = {}; }  // callbacks may hold the tween itself

  private:
    static void call(const std::function<void()>& callback) {
        if (callback) guarded("tween", callback);
    }

    float shareAt(float progress) const {
        if (backAndForth && round % 2) progress = 1 - progress;
        // A curve with points wins over the ease. Its last y decides where the motion ends: one
        // that closes at 0 brings the target back to the start.
        return curve.points.empty() ? eased(ease, progress) : curve.at(progress);
    }

    // Any callback may end the motion.
    void advance(double now) {
        // begin waits for the delay to pass, so the start is read where the target stands then,
        // not where it stood when the tween was made.
        if (now < -timeSlack) return;
        if (!begun) {
            begun = true;
            begin();
        }
        // One long frame may close several rounds. With 0.5 s a round, 3 rounds and now at 1.2,
        // rounds 0 and 1 close here and the third is shown at 0.4. Each closing shows the exact
        // end first, whatever the frame times were.
        while (now >= (round + 1.) * seconds - timeSlack) {
            show(1);
            if (ended) return;
            ++round;
            call(calls.everyRound);
            if (ended) return;
            if (round == rounds) return arrive();
            newRound();
            // With no length the loop condition would stay true, and endless rounds would never
            // leave this loop.
            if (seconds <= timeSlack) return;  // once a frame is enough
        }
        // The slack may close a round a hair early or begin before 0, which would make the share
        // slightly negative.
        show(std::max(0.f, float(now / seconds - round)));
    }
    void show(float progress) {
        put(shareAt(progress));
        if (!ended) call(calls.everyStep);
    }

    // A step may be played again; it ends with its sequence.
    void arrive() {
        // Not marked as ended, so that a repeating sequence can play it again; its `stopped` waits
        // until it is really ended.
        if (owned) return call(calls.done);
        ended = true;
        call(calls.done);
        call(calls.stopped);
        endSteps();
    }
};

using Motion = Tween::Motion;
using MotionPointer = std::shared_ptr<Motion>;

static std::vector<MotionPointer>& moving() {
    // Never destroyed, so the list still stands while other statics are torn down at exit.
    static auto& all = *new std::vector<MotionPointer>;
    return all;
}

template <class M>
static std::shared_ptr<M> start(Node* node, float seconds, std::shared_ptr<M> motion) {
    motion->node = node;
    motion->seconds = std::max(0.f, seconds);
    moving().push_back(motion);
    return motion;
}

// From what `get` reads when the motion begins, to the goal.
template <class T>
struct Between : Motion {
    T from{}, to;
    T (*get)(Node&);
    void (*set)(Node&, T);
    Between(T to, T (*get)(Node&), void (*set)(Node&, T)) : to(to), get(get), set(set) {}
    void begin() override {
        // Runs once per motion, however many rounds follow, so a relative goal is added to the
        // start a single time.
        from = get(*node);
        if (relative) to = from + to;
    }
    void put(float share) override { set(*node, share == 1 ? to : lerp(from, to, share)); }
};

// Any other way, told by a function of the start and the share.
struct Way : Motion {
    Vec2 from;
    Vec2 (*get)(Node&);
    std::function<void(Vec2 from, float share)> set;
    Way(Vec2 (*get)(Node&), std::function<void(Vec2, float)> set) : get(get), set(std::move(set)) {}
    void begin() override {
        if (get) from = get(*node);
    }
    void put(float share) override { set(from, share); }
};

struct Steps : Motion {
    struct Step {
        double at;
        MotionPointer motion;
    };
    std::vector<Step> steps;  // by time
    float lastStart = 0;      // of the step added last, for join
    double now = 0;

    void put(float share) override {
        // The share is turned back into seconds on the sequence's time line. A smaller time than
        // the last one means a round on its way back.
        double next = double(share) * seconds;
        if (next < now) return playBackTo(next);
        now = next;
        for (const Step& step : steps)
            if (!ended) step.motion->playTo(next - step.at);
    }
    void playBackTo(double next) {
        now = next;
        // Last step first: when two steps move the same thing, the start of the earlier one is put
        // last and remains.
        for (const Step& step : std::views::reverse(steps)) step.motion->playBack(next - step.at);
    }
    void newRound() override {
        // Rewinds all begun steps to their starts for the next round. Going back and forth needs
        // no jump, since the shares themselves run back.
        if (!backAndForth) playBackTo(0);
    }
    void endSteps() override {
        for (const Step& step : steps) step.motion->end();
    }
    // Without an owner it ends when none of its steps has a target left.
    void endIf(const Choice& chosen) override {
        Motion::endIf(chosen);
        // A sequence of a move and a wait ends when its move is stopped, as the wait alone has no
        // target. One that never had a target, or has a living owner, is not ended this way.
        bool fewer = false, left = owner || !hasTarget();
        for (const Step& step : steps) {
            Motion& motion = *step.motion;
            bool before = motion.ended;
            motion.endIf(chosen);
            fewer |= motion.ended && !before;
            left |= motion.hasTarget() && !motion.ended;
        }
        if (fewer && !left) end();
    }
    bool hasTarget() const override {
        return std::ranges::any_of(steps, [](const Step& step) { return step.motion->hasTarget(); });
    }
    void forget() override {
        Motion::forget();
        steps.clear();
    }
};

static void endAll(const Motion::Choice& chosen) {
    // The count is taken first, so motions added by callbacks are left alone. The copied pointer
    // holds the motion even if such an addition moves the list's storage.
    size_t count = moving().size();
    for (size_t i = 0; i < count; ++i) MotionPointer(moving()[i])->endIf(chosen);
}

void Tweens::endBelow(const Node& top) {
    // The top itself counts as below. A node already gone reads none and is not chosen; its motion
    // ends by lost() when next played.
    auto below = [&](const Node* node) {
        while (node && node != &top) node = node->parent();
        return node != nullptr;
    };
    endAll([&](const Motion& m) { return below(m.node.get()) || below(m.owner.get()); });
}

void Tweens::step() {
    size_t count = moving().size();
    for (size_t i = 0; i < count; ++i) {
        Motion& motion = *moving()[i];
        if (!motion.owned && motion.born != frameCount()) motion.frame();
    }
    std::erase_if(moving(), [](auto& motion) {
        // A callback that captures its own tween would keep the motion alive in a circle; dropping
        // the callbacks breaks it. Owned steps leave the list too, since their sequence holds and
        // plays them.
        if (motion->ended) motion->forget();
        return motion->ended || motion->owned;
    });
}

// Drops the motions without ending them, so no `stopped` is called.
void Tweens::clear() { moving().clear(); }

// ------------------------------------------------------------------ Settings

Tween& Tween::ease(Ease ease) { return motion_->ease = ease, *this; }
Tween& Tween::ease(Curve curve) { return motion_->curve = std::move(curve), *this; }
Tween& Tween::real() { return motion_->clock = Clock::real, *this; }
Tween& Tween::delay(float seconds) { return motion_->delay = seconds, *this; }
Tween& Tween::loop(int rounds, bool backAndForth) {
    motion_->rounds = rounds;
    motion_->backAndForth = backAndForth;
    return *this;
}
Tween& Tween::relative() { return motion_->relative = true, *this; }
Tween& Tween::id(const void* owner) { return motion_->id = owner, *this; }
Tween& Tween::with(Node& owner) { return motion_->owner = owner, *this; }
Tween& Tween::done(std::function<void()> call) { return motion_->calls.done = std::move(call), *this; }
Tween& Tween::stopped(std::function<void()> call) { return motion_->calls.stopped = std::move(call), *this; }
Tween& Tween::everyStep(std::function<void()> call) { return motion_->calls.everyStep = std::move(call), *this; }
Tween& Tween::everyRound(std::function<void()> call) { return motion_->calls.everyRound = std::move(call), *this; }

bool Tween::running() const { return motion_ && motion_->running(); }
void Tween::stop() {
    if (running()) motion_->end();
}
void Tween::finish() {
    if (!running()) return;
    // An endless tween is cut to the round it is in. Only the last round is then closed, so with
    // back and forth an even number of rounds finishes at the start, not at the goal.
    if (motion_->rounds < 0) motion_->rounds = motion_->round + 1;
    motion_->round = motion_->rounds - 1;
    motion_->playTo(motion_->delay + double(motion_->seconds) * motion_->rounds);
}

// ------------------------------------------------------------------ Sequences

Sequence sequence() {
    auto steps = start(nullptr, 0, std::make_shared<Steps>());
    // Any other ease would bend the time line, and the steps would no longer start at the seconds
    // given for them.
    steps->ease = Ease::linear;
    return Sequence(steps);
}

Steps& Sequence::steps() const { return static_cast<Steps&>(*motion_); }

Sequence& Sequence::insert(float at, Tween step) {
    // Once begun the time line is fixed; a late step is stopped rather than left to run on its
    // own.
    if (motion_->begun) {
        step.stop();
        return *this;
    }
    Steps& all = steps();
    MotionPointer& motion = step.motion_;
    motion->owned = true;
    // An endless step would have no length to add up, so it plays one round.
    motion->rounds = std::max(1, motion->rounds);
    all.lastStart = at;
    // A step at 0.5 with a delay of 0.1 and two rounds of 0.3 s reaches to 1.2.
    all.seconds = std::max(all.seconds, at + motion->delay + motion->seconds * float(motion->rounds));
    // Steps with the same time keep the order in which they were added.
    all.steps.insert(std::ranges::upper_bound(all.steps, at, {}, &Steps::Step::at), {at, motion});
    return *this;
}
Sequence& Sequence::append(Tween step) { return insert(motion_->seconds, std::move(step)); }
Sequence& Sequence::join(Tween step) { return insert(steps().lastStart, std::move(step)); }
Sequence& Sequence::wait(float seconds) {
    // A join after this starts together with the wait, an append after it: with 1 s so far and a
    // wait of 0.5, at 1.0 and 1.5.
    steps().lastStart = motion_->seconds;
    motion_->seconds += seconds;
    return *this;
}
// A step without length, whose `done` runs each time the sequence passes it on the way forth.
Sequence& Sequence::call(std::function<void()> call) { return append(tween::wait(0).done(std::move(call))); }

// ------------------------------------------------------------------ The motions

namespace tween {

template <class T>
static Tween between(Node& node, T to, float seconds, T (*get)(Node&), void (*set)(Node&, T)) {
    return Tween(start(&node, seconds, std::make_shared<Between<T>>(to, get, set)));
}

static Vec2 getPosition(Node& n) { return n.position(); }
static Vec2 getWorld(Node& n) { return n.worldPosition(); }
static Vec2 getScale(Node& n) { return n.scale(); }
static void setPosition(Node& n, Vec2 v) { n.setPosition(v); }
static void setScale(Node& n, Vec2 v) { n.setScale(v); }

Tween move(Node& node, Vec2 to, float seconds) { return between(node, to, seconds, getPosition, setPosition); }
Tween moveX(Node& node, float to, float seconds) {
    // The type is named because it cannot be deduced from lambdas. The other coordinate is read
    // anew at each step, so moveX and moveY can run on one node together.
    return between<float>(
        node, to, seconds, [](Node& n) { return n.position().x; },
        [](Node& n, float x) { n.setPosition({x, n.position().y}); });
}
Tween moveY(Node& node, float to, float seconds) {
    return between<float>(
        node, to, seconds, [](Node& n) { return n.position().y; },
        [](Node& n, float y) { n.setPosition({n.position().x, y}); });
}
Tween moveWorld(Node& node, Vec2 to, float seconds) {
    return between<Vec2>(node, to, seconds, getWorld, [](Node& n, Vec2 v) { n.setWorldPosition(v); });
}
Tween scale(Node& node, Vec2 to, float seconds) { return between(node, to, seconds, getScale, setScale); }
Tween scale(Node& node, float to, float seconds) { return scale(node, Vec2{to, to}, seconds); }
Tween rotate(Node& node, float degrees, float seconds) {
    return between<float>(
        node, degrees, seconds, [](Node& n) { return n.rotation(); }, [](Node& n, float v) { n.setRotation(v); });
}
Tween size(Node& node, Vec2 to, float seconds) {
    return between<Vec2>(node, to, seconds, [](Node& n) { return n.size(); }, [](Node& n, Vec2 v) { n.setSize(v); });
}

static float& alpha(Node& n) {
    // Looked up at every step instead of keeping the pointer. The throw is caught in playTo, which
    // reports it and ends the tween.
    if (float* alpha = alphaOf(n)) return *alpha;
    throw std::runtime_error("'" + n.name + "' has nothing to fade");
}
Tween fade(Node& node, float to, float seconds) {
    return between<float>(node, to, seconds, [](Node& n) { return alpha(n); }, [](Node& n, float v) { alpha(n) = v; });
}
Tween tint(Node& node, Color to, float seconds) {
    return between<Color>(
        node, to, seconds, [](Node& n) { return n.need<Graphic>().color; },
        [](Node& n, Color c) { n.need<Graphic>().color = c; });
}
Tween fill(Node& node, float amount, float seconds) {
    return between<float>(
        node, amount, seconds, [](Node& n) { return n.need<Picture>().fillAmount(); },
        [](Node& n, float v) { n.need<Picture>().setFillAmount(v); });
}

static Tween way(Node* node, float seconds, Vec2 (*get)(Node&), std::function<void(Vec2, float)> set) {
    return Tween(start(node, seconds, std::make_shared<Way>(get, std::move(set))));
}

// Through all points on a Catmull-Rom curve.
Tween path(Node& node, std::vector<Vec2> points, float seconds) {
    // The captured node is used only in put, and both playTo and playBack check for a lost node
    // before that.
    return way(&node, seconds, getWorld, [&node, points = std::move(points)](Vec2 from, float share) {
        int last = int(points.size());
        if (share == 1 || last == 0) return node.setWorldPosition(last ? points.back() : from);
        // Each leg takes an equal part of the share. With two points, 0.75 gives at = 1.5: leg 1,
        // halfway from the first point to the second. The clamp holds back eases that overshoot.
        float at = std::clamp(share, 0.f, 1.f) * float(last);
        int i = std::min(int(at), last - 1);
        // The start and the last point stand in for the neighbours missing at either end.
        auto p = [&](int k) { return k <= 0 ? from : points[std::min(k, last) - 1]; };
        float t = at - float(i);
        node.setWorldPosition((p(i) * 2 + (p(i + 1) - p(i - 1)) * t +
                               (p(i - 1) * 2 - p(i) * 5 + p(i + 1) * 4 - p(i + 2)) * (t * t) +
                               (p(i) * 3 - p(i - 1) - p(i + 1) * 3 + p(i + 2)) * (t * t * t)) *
                              .5f);
    });
}

Tween jump(Node& node, Vec2 to, float height, int jumps, float seconds) {
    auto arc = [&node, to, height, jumps = float(std::max(1, jumps))](Vec2 from, float share) {
        if (share == 1) return node.setWorldPosition(to);
        // The part of the current hop that is done. With 2 jumps and a share of 0.25 it is 0.5,
        // where 4 * 0.5 * 0.5 gives the full height.
        float hop = share * jumps - std::floor(share * jumps);
        node.setWorldPosition(lerp(from, to, share) + Vec2{0, height * 4 * hop * (1 - hop)});
    };
    return way(&node, seconds, getWorld, arc).ease(Ease::linear);
}

// Swings around the start, less and less; an elasticity of 0 does not swing to the other side.
static Tween punch(Node& node, Vec2 strength, float seconds, int swings, float elasticity, Vec2 (*get)(Node&),
                   void (*set)(Node&, Vec2)) {
    auto swing = [&node, strength, swings, elasticity, set](Vec2 from, float share) {
        if (share == 1) return set(node, from);
        // `swings` counts half swings. With 4 of them, a share of 0.125 gives 0.875 of the
        // strength, and 0.375 gives -0.625, which the elasticity then scales.
        float out = std::sin(share * float(swings) * std::numbers::pi_v<float>) * (1 - share);
        set(node, from + strength * (out < 0 ? out * elasticity : out));
    };
    return way(&node, seconds, get, swing).ease(Ease::linear);
}
Tween punchScale(Node& node, float strength, float seconds, int swings, float elasticity) {
    return punch(node, {strength, strength}, seconds, swings, elasticity, getScale, setScale);
}
Tween punchPosition(Node& node, Vec2 strength, float seconds, int swings, float elasticity) {
    return punch(node, strength, seconds, swings, elasticity, getPosition, setPosition);
}

Tween value(float from, float to, float seconds, std::function<void(float)> set) {
    return way(nullptr, seconds, nullptr,
               [=, set = std::move(set)](Vec2, float share) { set(share == 1 ? to : lerp(from, to, share)); });
}
Tween count(int from, int to, float seconds, std::function<void(int)> set) {
    // Rounds to the nearest whole number: from 0 to 10, a share of 0.25 gives 2.5 and shows 3.
    return way(nullptr, seconds, nullptr, [=, set = std::move(set)](Vec2, float share) {
        set(share == 1 ? to : from + int(std::lround(double(to - from) * share)));
    });
}
Tween wait(float seconds) { return Tween(start(nullptr, seconds, std::make_shared<Motion>())); }

void stopAll(const Node& target) {
    endAll([&](const Motion& m) { return m.node == &target || m.owner == &target; });
}
void stopAll(const void* owner) {
    endAll([&](const Motion& m) { return m.id == owner; });
}

}  // namespace tween
}  // namespace engine
