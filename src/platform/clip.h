// Motion by keyframes, for everything: kitchen objects, the interface, customers.
//
// An animator plays one state at a time; a state is a clip by that name. A state that was played becomes the current one
// at the object's next animation step, so tests later in the same tap still see the old one. An object that is not active
// in the tree is in no state at all. Playing the current state again without a time does not restart it.
//
// Clip files (assets/**/*.txt) hold lines:
//     clip NAME SECONDS [loop]            starts a clip
//     key PART TIME PROPERTY VALUE [EASE] PROPERTY: x y rotation scalex scaley alpha; EASE: smooth linear in out step
//     look PART TIME SPRITE...            from that time on the part's Picture shows these
//     face TIME NAME                      which face a puppet shows
//     event TIME NAME                     calls what is bound to NAME
// PART is a node's name below the animator, "." for its own node; keys move it relative to where it rests.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene.h"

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
    std::vector<Track> tracks;
    std::vector<Look> looks;
    std::vector<Event> events;  // by time
};

class ClipSet {
  public:
    static std::shared_ptr<const ClipSet> load(std::string_view path);  // kept while the game runs; none when missing
    static std::shared_ptr<ClipSet> parse(std::string_view text, std::string_view nameForErrors);
    void add(Clip clip);
    const Clip* find(std::string_view name) const;

  private:
    std::map<std::string, Clip, std::less<>> clips_;
};

class Animator : public Component {
  public:
    explicit Animator(std::shared_ptr<const ClipSet> clips = {}, std::string first = {}, Clock clock = Clock::game);

    // `at` is a share of the clip's length; with it the state starts there even when it is already playing. `blend` is how
    // long the parts take from where they are. An unknown state is a line in the log and changes nothing.
    void play(std::string_view state);
    void play(std::string_view state, float at);
    void blendTo(std::string_view state, float seconds = 0.15f);
    bool in(std::string_view state) const;
    const std::string& state() const;  // "" while the node is not active
    bool has(std::string_view state) const;
    float progress() const;            // in lengths of the clip; above 1 in later rounds
    bool ended() const;                // a clip without loop has run to its end
    float length(std::string_view state) const;  // seconds, 0 when there is none

    float speed = 1;
    Clock clock;
    // What an event in a clip calls.
    void bind(std::string event, std::function<void()> call);
    Signal<const std::string&> finished;  // a clip without loop has ended; its name
    const std::shared_ptr<const ClipSet>& clips() const { return clips_; }
    void setClips(std::shared_ptr<const ClipSet> clips);

    void onEnable() override;
    void onDisable() override;

  private:
    friend class Animators;
    std::shared_ptr<const ClipSet> clips_;
    struct Playing;
    std::shared_ptr<Playing> playing_;
    std::string first_;
    std::map<std::string, std::function<void()>, std::less<>> bound_;
};

class Animators {  // for the engine's loop
  public:
    static void step();
};

// A jointed figure below `node`: a part for each line of the folder's rig.txt, and an Animator with its clips on `node`.
// See assets/art/customers/notes.txt.
Animator& buildPuppet(Node& node, std::string_view folder, std::shared_ptr<const ClipSet> clips);

}  // namespace engine
