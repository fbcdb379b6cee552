/*
 * Plays timed changes of nodes and values, frame by frame. Creating a motion puts it in one shared
 * list, and Tweens::step() advances what is in there by its clock: after the delay `begin` reads
 * the starting value, then `set` is given the eased share of the way until the last round is over.
 * A sequence takes motions over by marking them as owned; from then on it places them by its own
 * time. Settings and steps belong before the first frame, since a sequence that has begun takes no
 * more steps.
 */
#include "platform/tween.h"

#include <numbers>

#include "platform/draw.h"
#include "platform/log.h"
#include "platform/scene.h"

namespace engine {

// Takes the share of time, 0 to 1, and gives the share of the way. backIn, backOut and elasticOut
// leave that range in between, as backOut(.5) is about 1.09, so a setter has to bear values beyond
// its goal.
float eased(Ease ease, float t) {
    using std::numbers::pi_v;
    const float pi = pi_v<float>, over = 1.70158f;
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
        case Ease::elasticOut:
            // The ends are pinned because the formula gives about 1.0005 at 1.
            return t <= 0 ? 0 : t >= 1 ? 1 : std::pow(2.f, -10 * t) * std::sin((t * 10 - .75f) * 2 * pi / 3) + 1;
        case Ease::bounceOut: {
            const float k = 7.5625f, d = 2.75f;
            if (t < 1 / d) return k * t * t;
            // From here on each hop first moves t to its own middle, where the parabola is lowest,
            // and then adds the height of that low point.
            if (t < 2 / d) return t -= 1.5f / d, k * t * t + .75f;
            if (t < 2.5f / d) return t -= 2.25f / d, k * t * t + .9375f;
            return t -= 2.625f / d, k * t * t + .984375f;
        }
        case Ease::flash: return std::abs(std::sin(t * pi * 3.5f));  // there and back three times, then stays
    }
    return t;
}

// Straight lines between points, which must be sorted by x; before the first and after the last
// the end values hold. With (0, 0), (.5, 1) and (1, 0), a time of .25 gives .5.
float Curve::at(float time) const {
    if (points.empty()) return time;
    if (time <= points.front().x) return points.front().y;
    for (size_t i = 1; i < points.size(); ++i) {
        Vec2 a = points[i - 1], b = points[i];
        // Two points with the same x make a jump: the earlier one counts up to and at x, the later
        // one after it.
        if (time <= b.x) return b.x == a.x ? b.y : lerp(a.y, b.y, (time - a.x) / (b.x - a.x));
    }
    return points.back().y;
}

// One motion, or a sequence of them when it has steps.
struct Tween::Motion {
    struct Step {
        float at;
        std::shared_ptr<Motion> motion;
    };
    Ref<Node> node;
    // Tells a motion that never had a node, such as a wait, from one whose node is gone.
    bool hasNode = false;
    const void* id = nullptr;
    // `time` includes the delay and loses `seconds` with each finished round.
    float seconds = 0, time = 0, delay = 0;
    // A negative `rounds` means without end.
    int rounds = 1, round = 0;
    // `owned` marks a step of a sequence, which Tweens::step() must not advance as well.
    bool backAndForth = false, relative = false, begun = false, ended = false, owned = false;
    Clock clock = Clock::game;
    Ease ease = Ease::quadOut;
    Curve curve;
    std::function<void(Motion&)> begin;              // reads where the target is
    std::function<void(Motion&, float)> set;         // puts it at this share of the way
    std::function<void()> done, stopped, everyStep, everyRound;
    std::vector<Step> steps;
    float lastStart = 0;  // of the step before, for join

    bool targetGone() const { return hasNode && !node; }

    // For a sequence the share becomes seconds since its beginning, and each step gets the time
    // since its own start, negative while its turn is still to come.
    void put(float share) {
        if (steps.empty()) {
            if (set) set(*this, curve.points.empty() ? eased(ease, share) : curve.at(share));
            return;
        }
        float now = (curve.points.empty() ? eased(ease, share) : curve.at(share)) * seconds;
        for (Step& step : steps) step.motion->playTo(now - step.at);
    }

    // For a step of a sequence: where it is `now` seconds after its own beginning.
    void playTo(float now) {
        if (ended || targetGone()) return;
        now -= delay;
        if (now < -1e-5f) return;
        // Read only when its turn comes, so that a step sets out from where the steps before it
        // have left the node.
        if (!begun) {
            begun = true;
            if (begin) begin(*this);
        }
        float total = seconds * float(rounds);
        // A length of 0 always ends here, so the divisions below never meet it.
        if (now >= total - 1e-5f) {
            // After an even number of rounds there and back, the motion rests where it began.
            put(backAndForth && rounds % 2 == 0 ? 0 : 1);
            arrive();
            return;
        }
        // With rounds of .5 seconds there and back, `now` = .7 is round 1 at share .4, played
        // backwards as .6.
        int thisRound = int(now / seconds);
        float share = now / seconds - float(thisRound);
        put(backAndForth && thisRound % 2 ? 1 - share : share);
        if (everyStep) everyStep();
    }

    // `ended` is set before the callbacks, so a stop() or finish() from inside them does nothing.
    // Each callback is emptied before it is called and so runs once; `stopped` follows `done`
    // here, and comes alone when a motion is broken off.
    void arrive() {
        if (ended) return;
        ended = true;
        if (done) std::exchange(done, nullptr)();
        end();
    }
    void end() {
        ended = true;
        // Steps that are still open end too, which calls their own `stopped`.
        for (Step& step : steps)
            if (!step.motion->ended) step.motion->end();
        if (stopped) std::exchange(stopped, nullptr)();
    }

    void frame() {
        // Without its node a motion ends with `stopped` but without `done`.
        if (targetGone()) return end();
        time += delta(clock);
        if (time < delay - 1e-5f) return;
        if (!begun) {
            begun = true;
            if (begin) begin(*this);
        }
        float now = time - delay;
        // One long frame can finish several rounds: with `seconds` = .5 and `now` = 1.2, two
        // rounds end here and the third stands at .4.
        while (now >= seconds - 1e-5f) {
            put(backAndForth && round % 2 ? 0 : 1);
            if (ended) return;  // a callback stopped it
            if (everyRound) everyRound();
            if (rounds >= 0 && ++round >= rounds) return arrive();
            // Only odd or even matters in an endless motion, so the count flips between 0 and 1
            // and cannot overflow.
            if (rounds < 0) round ^= 1;
            // What is left over counts for the next round. The delay stays in `time`, so it is
            // waited for only once.
            time -= seconds, now -= seconds;
            for (Step& step : steps) step.motion->rewind();
            // A motion without length would stay in this loop, or divide by 0 below; this way it
            // plays one round a frame.
            if (seconds <= 0) return;
        }
        put(backAndForth && round % 2 ? 1 - now / seconds : now / seconds);
        if (everyStep) everyStep();
    }

    // A sequence's next round plays its steps again, from the same starts.
    void rewind() {
        // `begun` stays set, so begin() does not read the starts again.
        ended = false;
        for (Step& step : steps) step.motion->rewind();
    }
};

using MotionPointer = std::shared_ptr<Tween::Motion>;
// The one list of all motions that Tweens::step() advances, in the order they were started.
static std::vector<MotionPointer>& moving() {
    static std::vector<MotionPointer> all;
    return all;
}

// The motion is in the list at once and runs even if the caller drops the Tween. A negative length
// counts as 0.
static MotionPointer start(Node* node, float seconds) {
    auto motion = std::make_shared<Tween::Motion>();
    motion->node = node;
    motion->hasNode = node != nullptr;
    motion->seconds = std::max(0.f, seconds);
    moving().push_back(motion);
    return motion;
}

void Tweens::step() {
    // Callbacks may start motions and so grow the list: the count is fixed first, leaving new ones
    // for the next frame, and the pointer is copied because the vector may move its contents.
    size_t count = moving().size();
    for (size_t i = 0; i < count; ++i) {
        MotionPointer motion = moving()[i];
        if (motion->ended || motion->owned) continue;
        try {
            motion->frame();
        } catch (const std::exception& failure) {
            reportFailure("tween", failure);
            // Ends only the motion that threw, directly and without end(), so no further callback
            // of it is run here.
            motion->ended = true;
        }
    }
    // Owned motions leave the list, too; their sequence keeps them alive.
    std::erase_if(moving(), [](auto& m) { return m->ended || m->owned; });
}
// Neither `done` nor `stopped` is called.
void Tweens::clear() { moving().clear(); }

// ------------------------------------------------------------------ Settings

Tween& Tween::ease(Ease ease) { return motion_->ease = ease, *this; }
// A curve that has points takes the place of the ease.
Tween& Tween::ease(Curve curve) { return motion_->curve = std::move(curve), *this; }
Tween& Tween::real() { return motion_->clock = Clock::real, *this; }
Tween& Tween::delay(float seconds) { return motion_->delay = seconds, *this; }
// There and back are two rounds: loop(2, true) ends at the start, loop(3, true) at the goal.
Tween& Tween::loop(int rounds, bool backAndForth) {
    motion_->rounds = rounds;
    motion_->backAndForth = backAndForth;
    return *this;
}
// Only motions made by between() heed this, and they read it when they begin.
Tween& Tween::relative() { return motion_->relative = true, *this; }
Tween& Tween::id(const void* owner) { return motion_->id = owner, *this; }
Tween& Tween::done(std::function<void()> call) { return motion_->done = std::move(call), *this; }
Tween& Tween::stopped(std::function<void()> call) { return motion_->stopped = std::move(call), *this; }
Tween& Tween::everyStep(std::function<void()> call) { return motion_->everyStep = std::move(call), *this; }
Tween& Tween::everyRound(std::function<void()> call) { return motion_->everyRound = std::move(call), *this; }

bool Tween::running() const { return motion_ && !motion_->ended; }
void Tween::stop() {
    if (running()) motion_->end();
}
void Tween::finish() {
    if (!running()) return;
    if (motion_->targetGone()) return motion_->end();
    // A motion still in its delay has not read its start yet, and set() needs it.
    if (!motion_->begun && motion_->begin) motion_->begin(*motion_);
    motion_->begun = true;
    // For a sequence this plays every open step to its end in one go.
    motion_->put(motion_->backAndForth && motion_->rounds % 2 == 0 ? 0 : 1);
    motion_->arrive();
}

// ------------------------------------------------------------------ Sequences

Sequence sequence() {
    auto motion = start(nullptr, 0);
    // Linear, so that the steps keep their own seconds; the usual quadOut would bend the time of
    // all of them.
    motion->ease = Ease::linear;
    return Sequence(motion);
}

Sequence& Sequence::insert(float at, Tween step) {
    // A step that comes too late is not taken over and goes on as a motion of its own.
    if (motion_->begun) return *this;
    MotionPointer inner = step.motion_;
    inner->owned = true;
    // An endless step is cut to one round, since the sequence needs a length.
    inner->rounds = std::max(1, inner->rounds);
    motion_->lastStart = at;
    motion_->steps.push_back({at, inner});
    // The step's delay, length and rounds are read here, so they must be set before. At 1, with a
    // delay of .5 and two rounds of .3, the sequence lasts at least 2.1 seconds.
    motion_->seconds = std::max(motion_->seconds, at + inner->delay + inner->seconds * float(inner->rounds));
    return *this;
}
Sequence& Sequence::append(Tween step) { return insert(motion_->seconds, std::move(step)); }
// Starts together with the step put in last: after steps of .5 and .3 seconds were appended, a
// joined one starts at .5 as well.
Sequence& Sequence::join(Tween step) { return insert(motion_->lastStart, std::move(step)); }
Sequence& Sequence::wait(float seconds) {
    // A join after a wait starts when the wait does.
    motion_->lastStart = motion_->seconds;
    motion_->seconds += seconds;
    return *this;
}
Sequence& Sequence::call(std::function<void()> call) {
    // A step without length arrives as soon as the sequence reaches it, and arriving makes the
    // call.
    Tween step{start(nullptr, 0)};
    step.done(std::move(call));
    return append(step);
}

// ------------------------------------------------------------------ The motions

namespace tween {

// From what `get` reads when the motion begins, to the goal.
template <class T>
static Tween between(Node& node, T to, float seconds, T (*get)(Node&), void (*put)(Node&, T)) {
    auto motion = start(&node, seconds);
    // Shared, because the two functions below hold copies of what they capture: begin() writes the
    // pair that set() reads.
    auto from = std::make_shared<std::pair<T, T>>();
    motion->begin = [=](Tween::Motion& m) {
        T now = get(*m.node);
        *from = {now, m.relative ? now + to : to};
    };
    motion->set = [=](Tween::Motion& m, float share) {
        // The last share gives the goal itself, free of rounding.
        put(*m.node, share == 1 ? from->second : lerp(from->first, from->second, share));
    };
    return Tween(motion);
}

static Vec2 getPosition(Node& n) { return n.position(); }
static Vec2 getScale(Node& n) { return n.scale(); }

Tween move(Node& node, Vec2 to, float seconds) {
    return between<Vec2>(node, to, seconds, getPosition, [](Node& n, Vec2 v) { n.setPosition(v); });
}
// Reads y anew each time, so a moveY can run on the same node.
Tween moveX(Node& node, float to, float seconds) {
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
    return between<Vec2>(
        node, to, seconds, [](Node& n) { return n.worldPosition(); }, [](Node& n, Vec2 v) { n.setWorldPosition(v); });
}
Tween scale(Node& node, Vec2 to, float seconds) {
    return between<Vec2>(node, to, seconds, getScale, [](Node& n, Vec2 v) { n.setScale(v); });
}
Tween scale(Node& node, float to, float seconds) { return scale(node, Vec2{to, to}, seconds); }
// Goes straight through the numbers, not the shorter way round: from 350 to 10 it turns back
// through 180.
Tween rotate(Node& node, float degrees, float seconds) {
    return between<float>(
        node, degrees, seconds, [](Node& n) { return n.rotation(); }, [](Node& n, float v) { n.setRotation(v); });
}
Tween size(Node& node, Vec2 to, float seconds) {
    return between<Vec2>(node, to, seconds, [](Node& n) { return n.size(); }, [](Node& n, Vec2 v) { n.setSize(v); });
}

// A Group comes before a Graphic, here as in putAlpha(); both must choose alike, or the start
// would be read from one and written to the other.
static float getAlpha(Node& n) {
    if (auto* group = n.get<Group>()) return group->alpha;
    return n.need<Graphic>().color.a;
}
static void putAlpha(Node& n, float alpha) {
    if (auto* group = n.get<Group>())
        group->alpha = alpha;
    else
        n.need<Graphic>().color.a = alpha;
}
Tween fade(Node& node, float alpha, float seconds) { return between<float>(node, alpha, seconds, getAlpha, putAlpha); }
Tween tint(Node& node, Color color, float seconds) {
    auto motion = start(&node, seconds);
    auto from = std::make_shared<Color>();
    motion->begin = [=](Tween::Motion& m) { *from = m.node->need<Graphic>().color; };
    motion->set = [=](Tween::Motion& m, float share) { m.node->need<Graphic>().color = lerp(*from, color, share); };
    return Tween(motion);
}
Tween fill(Node& node, float amount, float seconds) {
    return between<float>(
        node, amount, seconds, [](Node& n) { return n.need<Picture>().fillAmount(); },
        [](Node& n, float v) { n.need<Picture>().setFillAmount(v); });
}

// Through all points on a Catmull-Rom curve.
Tween path(Node& node, std::vector<Vec2> points, float seconds) {
    auto motion = start(&node, seconds);
    auto way = std::make_shared<std::vector<Vec2>>(std::move(points));
    // The node's own place becomes the first point, so `last` is the number of points given.
    motion->begin = [=](Tween::Motion& m) { way->insert(way->begin(), m.node->worldPosition()); };
    motion->set = [=](Tween::Motion& m, float share) {
        int last = int(way->size()) - 1;
        // Each stretch takes the same time, however long it is. With two points given, a share of
        // .75 is 1.5: stretch 1, halfway.
        float at = std::clamp(share, 0.f, 1.f) * float(last);
        int i = std::min(int(at), last - 1);
        // Without any points i is -1, and the node stays at its own place.
        if (share == 1 || i < 0) return m.node->setWorldPosition(way->back());
        // Beyond either end the end point counts again, as the curve needs a neighbour on both
        // sides.
        auto p = [&](int k) { return (*way)[std::clamp(k, 0, last)]; };
        float t = at - float(i);
        m.node->setWorldPosition((p(i) * 2 + (p(i + 1) - p(i - 1)) * t +
                                  (p(i - 1) * 2 - p(i) * 5 + p(i + 1) * 4 - p(i + 2)) * (t * t) +
                                  (p(i) * 3 - p(i - 1) - p(i + 1) * 3 + p(i + 2)) * (t * t * t)) *
                                 .5f);
    };
    return Tween(motion);
}

Tween jump(Node& node, Vec2 to, float height, int jumps, float seconds) {
    auto motion = start(&node, seconds);
    motion->ease = Ease::linear;
    auto from = std::make_shared<Vec2>();
    motion->begin = [=](Tween::Motion& m) { *from = m.node->worldPosition(); };
    motion->set = [=](Tween::Motion& m, float share) {
        if (share == 1) return m.node->setWorldPosition(to);
        // With two jumps, a share of .25 gives a hop of .5, where 4 * hop * (1 - hop) is 1 and the
        // node is at full height above the straight line; at .5 it touches the line.
        float hop = share * float(std::max(1, jumps));
        hop -= std::floor(hop);
        m.node->setWorldPosition(lerp(*from, to, share) + Vec2{0, height * 4 * hop * (1 - hop)});
    };
    return Tween(motion);
}

// Swings around the start, less and less; an elasticity of 0 does not swing to the other side.
static Tween punch(Node& node, Vec2 strength, float seconds, int swings, float elasticity, Vec2 (*get)(Node&),
                   void (*put)(Node&, Vec2)) {
    auto motion = start(&node, seconds);
    motion->ease = Ease::linear;
    auto from = std::make_shared<Vec2>();
    motion->begin = [=](Tween::Motion& m) { *from = get(*m.node); };
    motion->set = [=](Tween::Motion& m, float share) {
        if (share == 1) return put(*m.node, *from);
        // Each swing is half a wave. With two swings, a share of .25 gives .75 of the strength to
        // one side, and .75 gives .25 to the other, times the elasticity.
        float swing = std::sin(share * float(swings) * std::numbers::pi_v<float>) * (1 - share);
        put(*m.node, *from + strength * (swing < 0 ? swing * elasticity : swing));
    };
    return Tween(motion);
}
Tween punchScale(Node& node, float strength, float seconds, int swings, float elasticity) {
    return punch(node, {strength, strength}, seconds, swings, elasticity, getScale,
                 [](Node& n, Vec2 v) { n.setScale(v); });
}
Tween punchPosition(Node& node, Vec2 strength, float seconds, int swings, float elasticity) {
    return punch(node, strength, seconds, swings, elasticity, getPosition, [](Node& n, Vec2 v) { n.setPosition(v); });
}

// Has no node to end with or be found by: whatever `set` refers to must live as long as the
// motion, and stopping it takes its Tween or an id.
Tween value(float from, float to, float seconds, std::function<void(float)> set) {
    auto motion = start(nullptr, seconds);
    motion->set = [=](Tween::Motion&, float share) { set(share == 1 ? to : lerp(from, to, share)); };
    return Tween(motion);
}
Tween count(int from, int to, float seconds, std::function<void(int)> set) {
    auto motion = start(nullptr, seconds);
    // Rounds to the nearest whole number: from 0 to 10, a share of .26 shows 3.
    motion->set = [=](Tween::Motion&, float share) {
        set(share == 1 ? to : from + int(std::lround(double(to - from) * share)));
    };
    return Tween(motion);
}
Tween wait(float seconds) { return Tween(start(nullptr, seconds)); }

void stopAll(const Node& target) {
    // Goes over copies, because stop() runs callbacks that may change the list.
    for (auto& motion : std::vector(moving())) {
        if (!motion->ended && motion->node.get() == &target) Tween(motion).stop();
        // In a sequence only the steps on this node stop; the others play on.
        for (auto& step : std::vector(motion->steps))
            if (step.motion->node.get() == &target) Tween(step.motion).stop();
    }
}
// Compares the motion's own id and not those of its steps, so a sequence needs the id itself.
void stopAll(const void* owner) {
    for (auto& motion : std::vector(moving()))
        if (!motion->ended && motion->id == owner) Tween(motion).stop();
}

}  // namespace tween
}  // namespace engine
