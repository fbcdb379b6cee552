// Motion by keyframes, for everything: kitchen objects, the interface, customers.
//
// An animator plays one state at a time; a state is a clip by that name. A state that was played becomes the current
// one at the object's next animation step, so tests later in the same tap still see the old one. An object that is not
// active in the tree is in no state at all, and switched on again it begins with its first one. Playing the current
// state again without a time does not restart it.
//
// Clip files (assets/**/*.txt) hold lines:
//     clip NAME SECONDS [loop | then STATE]  starts a clip; at its end it stays, begins anew or plays another state
//     key PART TIME PROPERTY VALUE [EASE]    PROPERTY: x y rotation scalex scaley alpha
//                                            EASE: smooth linear in out step
//     look PART TIME SPRITE...               from that time on the part's Picture shows these
//     face TIME NAME                         which face a puppet shows
//     event TIME NAME                        calls what is bound to NAME
// PART is a node's name below the animator, "." for its own node; who lacks a part skips it. Keys move a part relative
// to where it rests (scale and alpha multiply), and it returns there when a clip leaves it alone; who sets its place
// meanwhile gives it a new rest. A sprite named without a folder lies beside the one that the part shows.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/scene.h"

namespace engine {

struct Clip {
    enum Property : uint8_t { x, y, rotation, scaleX, scaleY, alpha, propertyCount };
    enum KeyEase : uint8_t { smooth, linear, in, out, step };
    struct Key {
        float time, value;
        KeyEase ease;  // of the way to the next key
    };
    struct Track {
        std::string part;
        Property property;
        std::vector<Key> keys;
    };
    struct Look {
        std::string part;
        float time;
        std::vector<std::string> sprites;
    };
    struct Event {
        float time;
        std::string name;
    };
    std::string name;
    float seconds = 0;
    bool loop = false;
    std::string next;  // the state that follows by itself
    std::vector<Track> tracks;
    std::vector<Look> looks;
    std::vector<Event> events;
};

class ClipSet {
  public:
    // By the file's path without its ending; kept while the game runs, none when missing or damaged.
    static std::shared_ptr<const ClipSet> load(std::string_view path);
    static std::shared_ptr<ClipSet> parse(std::string_view text, std::string_view nameForErrors);
    void add(Clip clip);
    const Clip* find(std::string_view name) const;
    const std::map<std::string, Clip, std::less<>>& all() const { return clips_; }

  private:
    std::map<std::string, Clip, std::less<>> clips_;
};

class Animator : public Component {
  public:
    explicit Animator(std::shared_ptr<const ClipSet> clips = {}, std::string first = {}, Clock clock = Clock::game);

    // `at` is a share of the clip's length; with it the state starts there even when it is already playing. `blend` is
    // how long the parts take from where they are. An unknown state is a line in the log and changes nothing. What is
    // played before the node was ever active is the first state; while it is switched off later, nothing is played.
    void play(std::string_view state);
    void play(std::string_view state, float at);
    void blendTo(std::string_view state, float seconds = 0.15f);
    bool in(std::string_view state) const { return this->state() == state; }
    const std::string& state() const;  // "" while the node is not active
    bool has(std::string_view state) const { return clips_ && clips_->find(state); }
    float progress() const;                      // in lengths of the clip; above 1 in later rounds
    bool ended() const;                          // a clip without loop has run to its end
    float length(std::string_view state) const;  // seconds, 0 when there is none

    // However fast it runs, each event of a clip is called, and its end reached, once; of a loop at most once a frame.
    float speed = 1;
    Clock clock;
    // What an event in a clip calls.
    void bind(std::string event, std::function<void()> call) { bound_[std::move(event)] = std::move(call); }
    Signal<const std::string&> finished;  // a clip without loop has ended; its name
    const std::shared_ptr<const ClipSet>& clips() const { return clips_; }

    void onEnable() override;
    void onDisable() override;  // disabled alone it keeps its state and look

  private:
    friend class Animators;
    struct Playing;
    const Clip* known(std::string_view state) const;
    void want(std::string_view state, float at, float blend);
    void begin();
    void end();
    void step();
    std::shared_ptr<const ClipSet> clips_;
    std::shared_ptr<Playing> playing_;  // none before the node was ever active; another one each time it is
    std::string first_;
    std::map<std::string, std::function<void()>, std::less<>> bound_;
};

class Animators {  // for the engine's loop, after tweens and routines
  public:
    static void step();
};

// A part of a puppet, which hangs on another one beside it: a clip turns and moves it along with that one, but it is
// drawn in its own turn and not stretched with it. Its place and the keys of its clips count as in its picture: y down,
// turning clockwise.
struct Joint : Component {
    Joint(Node* on, Vec2 at) : on(on), at(at) {}
    Ref<Node> on;  // none: on the puppet's own node
    Vec2 at;       // from that one's pivot to this one's
};

// A jointed figure below `node`: a part for each line of the folder's rig.txt, drawn in their order, and an Animator
// with its clips on `node`, which begins with "Idle". See assets/art/customers/notes.txt.
Animator& buildPuppet(Node& node, std::string_view folder, std::shared_ptr<const ClipSet> clips);

}  // namespace engine
