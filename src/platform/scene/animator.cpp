/*
 * Plays clips on the parts below a node. Animators::step() gives each enabled animator a turn, in
 * which time goes on, the tracks are read into a goal for each part, the goal is blended with the
 * pose before it, and the result is written to the nodes; only then are events and the end of the
 * clip reported. What belongs to one stay in the tree is held by a Playing, which is replaced when
 * the node is switched off. Asking for a state while it plays only notes a wish, which the next
 * step takes up.
 */
#include <array>

#include "platform/draw/draw.h"
#include "platform/log.h"
#include "platform/scene/clip.h"

namespace engine {

using Pose = std::array<float, Clip::propertyCount>;  // how far a part is from where it rests
// Place and rotation are added to the rest, so they are 0 here; scale and alpha multiply it, so
// they are 1.
static constexpr Pose resting{0, 0, 0, 1, 1, 1};

static unsigned bit(int property) { return 1u << property; }
// x and y are written to the node as one value, and so are both scales, so either bit is enough to
// write the pair.
static constexpr unsigned placeBits = 1 << Clip::x | 1 << Clip::y, scaleBits = 1 << Clip::scaleX | 1 << Clip::scaleY;

namespace {

// A value of a node that clips change.
template <class T>
struct Held {
    // `shown` is what was last written to the node. With a rest of 10 and 13 shown, a node still
    // at 13 keeps the rest 10; a node found at 20 was set by somebody else, and 20 becomes the
    // rest.
    T rest{}, shown{};
    bool held = false;

    // Where it rests, given what the node has now: whoever else set it meanwhile gave it a new rest.
    T restOf(T now, bool hold) {
        if (!held || now != shown) rest = now;
        held = hold;
        return rest;
    }
};

struct Part {
    std::string name;
    Ref<Node> node;
    Pose goal = resting, now = resting, before = resting;  // the clip's; the shown one; the one it blends from
    unsigned moved = 0, movedBefore = 0;                   // the properties that these change

    Held<Vec2> position, scale;
    Held<float> rotation, alpha;

    // Of a puppet's part
    bool jointed = false;
    int on = -1;  // the part it hangs on
    Vec2 at;
    // The parts that hang on this one are placed with it. They take this part's stretch into
    // account for their joint only, so the stretch isn't passed on to their own size.
    Affine place;  // without its own stretch
    float turn = 0;

    void blend(float left);
    void show(const std::vector<Part>& parts);
    void hang(Node& node, const Part* other);
    void move(Node& node, unsigned moved);
};

// Reads a track forward from the last key it passed.
struct Reader {
    const Clip::Track* track;
    int part;
    // Only moves forward. When time goes back, as in a new round, it has to be set to 0 again.
    size_t key = 0;

    // Before the first key its value holds, after the last key the last one's. With keys of 10 at
    // 0 s and 20 at 1 s, time 0.25 gives 12.5 when linear; smooth turns 0.25 into 0.15625 and
    // gives about 11.56. A track needs at least one key.
    float at(float time) {
        const auto& keys = track->keys;
        while (key + 1 < keys.size() && keys[key + 1].time <= time) ++key;
        const Clip::Key& last = keys[key];
        if (key + 1 == keys.size() || time <= last.time) return last.value;
        const Clip::Key& next = keys[key + 1];
        // Never divides by zero: here last.time < time < next.time. Of several keys at one time
        // the loop above has passed them all, so the value jumps there.
        float t = (time - last.time) / (next.time - last.time);
        switch (last.ease) {
            case Clip::smooth: t *= t * (3 - 2 * t); break;
            case Clip::linear: break;
            case Clip::in: t *= t; break;
            case Clip::out: t *= 2 - t; break;
            case Clip::step: t = 0; break;
        }
        return lerp(last.value, next.value, t);
    }
};

}  // namespace

// `left`: the share of the old pose.
void Part::blend(float left) {
    now = goal;
    if (left <= 0) return;
    // With a goal of 0, 8 before and a quarter left, the part is shown at 2.
    for (int i = 0; i < Clip::propertyCount; ++i) now[i] = lerp(goal[i], before[i], left);
}

void Part::show(const std::vector<Part>& parts) {
    Node* node = this->node.get();
    if (!node) return;
    // What only the old clip moved is written too, so that it glides back to its rest during the
    // blend.
    unsigned all = moved | movedBefore;
    if (jointed)
        hang(*node, on < 0 ? nullptr : &parts[on]);
    else
        move(*node, all);
    bool fades = all & bit(Clip::alpha);
    // If alpha is held but no longer moved, one more write brings back the rest and lets go of it.
    // The same goes for the values in move().
    if (!fades && !alpha.held) return;
    if (float* value = alphaOf(*node)) *value = alpha.shown = alpha.restOf(*value, fades) * now[Clip::alpha];
}

// Works with y downwards and turns it round only for the node. A joint at {10, 20} on a part
// stretched by {2, 1} lies at {20, 20}; an own offset of {1, 0} makes it {21, 20}; with the other
// part unturned at {100, 50} the point is {121, 70}, and the node gets {121, -70}. The other part
// must have been shown before, as its `place` and `turn` are read here.
void Part::hang(Node& node, const Part* other) {
    Vec2 point = at * (other ? Vec2{other->now[Clip::scaleX], other->now[Clip::scaleY]} : Vec2{1, 1});
    point += {now[Clip::x], now[Clip::y]};
    if (other) point = other->place * point;
    turn = (other ? other->turn : 0) + now[Clip::rotation];
    place = Affine::of(point, turn, {1, 1});
    node.setPosition({point.x, -point.y});
    node.setRotation(-turn);
    node.setScale({now[Clip::scaleX], now[Clip::scaleY]});
}

void Part::move(Node& node, unsigned all) {
    bool moves = all & placeBits, turns = all & bit(Clip::rotation), stretches = all & scaleBits;
    if (moves || position.held)
        node.setPosition(position.shown = position.restOf(node.position(), moves) + Vec2{now[Clip::x], now[Clip::y]});
    if (turns || rotation.held)
        node.setRotation(rotation.shown = rotation.restOf(node.rotation(), turns) + now[Clip::rotation]);
    if (stretches || scale.held)
        node.setScale(scale.shown = scale.restOf(node.scale(), stretches) * Vec2{now[Clip::scaleX], now[Clip::scaleY]});
}

// ------------------------------------------------------------------ One stay in the tree

struct Animator::Playing {
    Node& top;
    std::shared_ptr<const ClipSet> clips;  // a call may give the animator others
    std::vector<Part> parts;               // what others hang on comes before them
    std::vector<Reader> readers;

    bool begun = false;  // the node is active
    const Clip* clip = nullptr;
    float time = 0;
    int round = 0;
    bool ended = false;
    // The first look and the first event that time hasn't reached yet.
    size_t nextLook = 0, nextEvent = 0;
    // In seconds. A blendSeconds of 0 means that no blend is going on, and then an ended clip
    // needs no more work.
    float blendLeft = 0, blendSeconds = 0;

    const Clip* wanted = nullptr;  // from the next step on
    // wantedAt is a share of the clip's length, from 0 to 1; wantedBlend is in seconds.
    float wantedAt = 0, wantedBlend = 0;

    // Gathered by reach() while time goes on, but called by Animator::step() after the pose is
    // shown.
    std::vector<const Clip::Event*> due;
    bool justEnded = false;

    Playing(Node& top, std::shared_ptr<const ClipSet> clips) : top(top), clips(std::move(clips)) {}
    void begin();
    int partOf(Node& node, const std::string& name);
    int partNamed(const std::string& name);
    void enter();
    bool goOn(float passed, float speed);
    void reach(float until);
    void show();
    Picture* pictureOf(const Clip::Look& look);
    void letGo();
};

// What a look shows, given what the part shows now.
static std::vector<std::string> spritesOf(const Clip::Look& look, const Picture& picture) {
    // A bare name is looked for beside the present sprite: "eye_shut" on a picture of
    // "fox/eye_open" becomes "fox/eye_shut". Without a slash rfind gives npos, and npos + 1 is 0,
    // so the folder is empty.
    std::string folder = picture.sprite().substr(0, picture.sprite().rfind('/') + 1);
    std::vector<std::string> sprites = look.sprites;
    for (std::string& sprite : sprites)
        if (sprite.find('/') == sprite.npos) sprite.insert(0, folder);
    return sprites;
}

// All joints follow, also those that no clip moves; and all looks are made ready, so that none shows nothing at first.
void Animator::Playing::begin() {
    begun = true;
    for (Node* child : top.children())
        if (child->get<Joint>()) partOf(*child, child->name);
    if (!clips) return;
    for (auto& [name, clip] : clips->all())
        for (const Clip::Look& look : clip.looks)
            if (Picture* picture = pictureOf(look)) Drawing::preload(spritesOf(look, *picture));
}

// A part is made when its name is first asked for; "." is the animator's own node. -1 when there
// is no such node, and the callers then pass over that track or look.
int Animator::Playing::partNamed(const std::string& name) {
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].name == name) return int(i);
    Node* node = name == "." ? &top : top.findBelow(name);
    return node ? partOf(*node, name) : -1;
}

int Animator::Playing::partOf(Node& node, const std::string& name) {
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].node == &node) return int(i);
    Part part;
    part.name = name;
    part.node = node;
    if (auto* joint = node.get<Joint>()) {
        part.jointed = true;
        part.at = joint->at;
        // Adds the other part first, so its index is lower than this one's and it is shown
        // earlier. Parts refer to each other by index because the list may move as it grows.
        if (joint->on) part.on = partOf(*joint->on, joint->on->name);
    }
    parts.push_back(std::move(part));
    return int(parts.size()) - 1;
}

void Animator::Playing::enter() {
    clip = std::exchange(wanted, nullptr);
    blendLeft = blendSeconds = wantedBlend;
    for (Part& part : parts) {
        part.before = part.now;
        // Adds to what is there: when a blend is cut short, properties of the clip before the last
        // may still be on their way back.
        part.movedBefore |= part.moved;
        part.moved = 0;
        part.goal = resting;
    }
    readers.clear();
    for (const Clip::Track& track : clip->tracks) {
        int part = partNamed(track.part);
        if (part < 0) continue;
        parts[part].moved |= bit(track.property);
        readers.push_back({&track, part});
    }
    // Half of a clip of 2 seconds starts at 1 second.
    time = wantedAt * clip->seconds;
    round = 0;
    ended = justEnded = false;
    nextLook = 0;
    // Looks are gone through from the start, so that the pictures are right when a clip begins in
    // its middle. Events before that point are left out, but one right at it is called.
    nextEvent = std::ranges::lower_bound(clip->events, time - timeSlack, {}, &Clip::Event::time) - clip->events.begin();
    due.clear();
    reach(time);
    // A clip of no length is over as soon as it is entered.
    if (!clip->loop && time >= clip->seconds - timeSlack) ended = justEnded = true;
}

// False when nothing moves.
bool Animator::Playing::goOn(float passed, float speed) {
    // An ended clip still goes on while its blend does; time then stays where it is.
    if (!clip || passed == 0 || (ended && blendSeconds == 0)) return false;
    blendLeft = std::max(0.f, blendLeft - passed);
    if (ended) return true;
    time += passed * std::max(0.f, speed);
    if (time < clip->seconds - timeSlack) {
        reach(time);
        return true;
    }
    // First the rest of this round, so that looks and events close to the end aren't lost when a
    // long step passes over them.
    reach(clip->seconds);
    if (clip->loop) {
        // A clip of 2 seconds at time 5.5 has gone round twice and goes on at 1.5. Time may also
        // lie just short of the end, within the slack, where the division gives 0; that counts as
        // one round, starting at 0.
        int rounds = std::max(1, int(time / clip->seconds));
        round += rounds;
        time = std::max(0.f, time - float(rounds) * clip->seconds);
        for (Reader& reader : readers) reader.key = 0;
        nextLook = nextEvent = 0;
        // Whole rounds that were skipped are gone through once, whatever their number.
        if (rounds > 1) {
            reach(clip->seconds);
            nextLook = nextEvent = 0;
        }
        reach(time);
    } else {
        time = clip->seconds;
        ended = justEnded = true;
    }
    return true;
}

// Looks and events up to this time.
void Animator::Playing::reach(float until) {
    until += timeSlack;
    for (; nextLook < clip->looks.size() && clip->looks[nextLook].time <= until; ++nextLook) {
        const Clip::Look& look = clip->looks[nextLook];
        if (Picture* picture = pictureOf(look)) picture->set(spritesOf(look, *picture));
    }
    // An event stands in `due` only once, so it is called once in a step even if several rounds
    // have passed.
    for (; nextEvent < clip->events.size() && clip->events[nextEvent].time <= until; ++nextEvent)
        if (const auto* event = &clip->events[nextEvent]; std::ranges::find(due, event) == due.end())
            due.push_back(event);
}

Picture* Animator::Playing::pictureOf(const Clip::Look& look) {
    int part = partNamed(look.part);
    return part >= 0 && parts[part].node ? parts[part].node->get<Picture>() : nullptr;
}

void Animator::Playing::show() {
    // Properties without a track keep the resting goal that enter() gave them.
    for (Reader& reader : readers) parts[reader.part].goal[reader.track->property] = reader.at(time);
    // Falls from 1 to 0: with 0.1 of 0.4 seconds to go, a quarter of the old pose is left.
    float left = blendSeconds > 0 ? blendLeft / blendSeconds : 0;
    for (Part& part : parts) part.blend(left);
    for (Part& part : parts) part.show(parts);
    if (left > 0) return;
    blendSeconds = 0;
    // Only after the parts were shown without the old pose, so that what the old clip moved has
    // reached its rest.
    for (Part& part : parts) part.movedBefore = 0;
}

void Animator::Playing::letGo() {
    for (Part& part : parts) {
        part.goal = resting;
        part.moved = 0;
    }
    readers.clear();
    blendSeconds = 0;
    show();
}

// ------------------------------------------------------------------ The animator

static std::vector<Animator*>& animated() {
    // Never destroyed, so an animator that is disabled while the program ends still finds the
    // list.
    static auto& all = *new std::vector<Animator*>;
    return all;
}

Animator::Animator(std::shared_ptr<const ClipSet> clips, std::string first, Clock clock)
    : clock(clock), clips_(std::move(clips)), first_(std::move(first)) {}

void Animator::onEnable() {
    animated().push_back(this);
    // If only the component was disabled and its node stayed active, the clip goes on where it
    // was.
    if (!playing_ || !playing_->begun) begin();
}

void Animator::onDisable() {
    // Leaves a gap instead of erasing, because Animators::step() may be going through the list by
    // index.
    std::ranges::replace(animated(), this, nullptr);
    if (!node().active()) end();
}

// The first state is there at once; its events are called at the first step.
void Animator::begin() {
    playing_ = std::make_shared<Playing>(node(), clips_);
    playing_->begin();
    if (!first_.empty()) playing_->wanted = known(first_);
    if (playing_->wanted) playing_->enter();
    playing_->show();
}

void Animator::end() {
    playing_->letGo();
    // A new one that hasn't begun. step() sees by the changed pointer that its stay is over, and
    // the next onEnable() begins again with the first state.
    playing_ = std::make_shared<Playing>(node(), clips_);
}

const Clip* Animator::known(std::string_view state) const {
    const Clip* clip = clips_ ? clips_->find(state) : nullptr;
    if (!clip) logWarning("'" + node().name + "' has no state '" + std::string(state) + "'");
    return clip;
}

void Animator::want(std::string_view state, float at, float blend) {
    const Clip* clip = known(state);
    if (!clip) return;
    // Before the first stay a wish replaces the first state. Later, while the node is switched
    // off, it is dropped.
    if (!playing_) first_ = state;
    if (!playing_ || !playing_->begun) return;
    playing_->wanted = clip;
    playing_->wantedAt = std::clamp(at, 0.f, 1.f);
    playing_->wantedBlend = blend;
}

void Animator::play(std::string_view state) { blendTo(state, 0); }
void Animator::play(std::string_view state, float at) { want(state, at, 0); }
void Animator::blendTo(std::string_view state, float seconds) {
    if (!in(state) || state.empty()) return want(state, 0, seconds);
    // The running clip isn't started again; only a wish for another state is taken back. play()
    // with a place goes straight to want() and does start it again.
    playing_->wanted = nullptr;
}

const std::string& Animator::state() const {
    static const std::string none;
    return playing_ && playing_->clip && node().active() ? playing_->clip->name : none;
}

// Whole rounds count: two rounds and 0.5 of 2 seconds give 2.25. A clip of no length has ended on
// entering, so it doesn't get to the division.
float Animator::progress() const {
    if (state().empty()) return 0;
    return playing_->ended ? 1 : float(playing_->round) + playing_->time / playing_->clip->seconds;
}

bool Animator::ended() const { return !state().empty() && playing_->ended; }

float Animator::length(std::string_view state) const {
    const Clip* clip = clips_ ? clips_->find(state) : nullptr;
    return clip ? clip->seconds : 0;
}

void Animator::step() {
    std::shared_ptr<Playing> now = playing_;  // a call may switch the node off, and this stay is over
    // A clip entered in this step is shown at its starting point; the time that passed isn't added
    // to it.
    bool moved = true;
    if (now->wanted)
        now->enter();
    else
        moved = now->goOn(delta(clock), speed);
    if (moved) now->show();
    for (const Clip::Event* event : std::exchange(now->due, {})) {
        auto bound = bound_.find(event->name);
        // Calls a copy, as the call may bind something else to this name.
        if (bound != bound_.end()) guarded(node().name + ": " + event->name, std::function(bound->second));
        if (playing_ != now) return;
    }
    if (!std::exchange(now->justEnded, false)) return;
    const Clip& clip = *now->clip;
    // What an event's call asked for goes before the clip's own next state. `finished` comes after
    // this, so a state asked for there replaces it.
    if (!clip.next.empty() && !now->wanted) play(clip.next);
    guarded(node().name + ": end of " + clip.name, [&] { finished(clip.name); });
}

void Animators::step() {
    // Animators enabled during the step are added behind this count and have their first step next
    // time.
    size_t count = animated().size();
    for (size_t i = 0; i < count; ++i)
        if (Animator* animator = animated()[i]) animator->step();
    std::erase(animated(), nullptr);
}

}  // namespace engine
