/*
 * Reads clips and puppets from text files, line by line. Each line is split into words, and a word
 * that doesn't fit throws; readLines() catches that and logs the file and the line. A set of clips
 * is made only if the whole text could be read, and ClipSet::add() puts it in the order of time
 * that playing relies on. buildPuppet() reads a rig, makes a node with a picture for each part,
 * joins them and attaches the animator that keeps them together.
 */
#include "platform/scene/clip.h"

#include <charconv>
#include <filesystem>
#include <ranges>
#include <stdexcept>

#include "platform/draw/draw.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "platform/ui/ui.h"

namespace engine {

namespace fs = std::filesystem;
using Words = std::vector<std::string_view>;

// The words point into the line, so the text must outlive them. "\r" counts as a blank, so that
// Windows line ends don't stick to the last word.
static Words split(std::string_view line) {
    Words words;
    for (size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != line.npos;) {
        size_t end = std::min(line.find_first_of(" \t\r", at), line.size());
        words.push_back(line.substr(at, end - at));
        at = end;
    }
    return words;
}

static std::string_view word(const Words& words, size_t index, const char* what) {
    if (index >= words.size()) throw std::runtime_error(std::string("expected ") + what + " at the end of the line");
    return words[index];
}

static std::runtime_error unexpected(const char* what, std::string_view found) {
    return std::runtime_error(std::string("expected ") + what + ", not '" + std::string(found) + "'");
}

static float number(const Words& words, size_t index, const char* what) {
    std::string_view text = word(words, index, what);
    float value = 0;
    auto [end, problem] = std::from_chars(text.begin(), text.end(), value);
    // The whole word must be a number: "1.5s" is refused, and so are "inf" and "nan", which
    // from_chars would accept.
    if (problem != std::errc() || end != text.end() || !std::isfinite(value)) throw unexpected(what, text);
    return value;
}

static float timeIn(const Clip& clip, const Words& words, size_t index) {
    float time = number(words, index, "a time");
    // Both ends are allowed, so a key may lie exactly on the clip's end.
    if (time < 0 || time > clip.seconds) throw unexpected("a time within the clip", words[index]);
    return time;
}

// The place of a word in a list of names.
template <size_t count>
static int choice(const char* const (&names)[count], std::string_view text, const char* what) {
    auto found = std::ranges::find(names, text);
    if (found == std::end(names)) throw unexpected(what, text);
    return int(found - names);
}

// "clip Jump 0.5 then Idle" is a clip of half a second that is followed by Idle. Without a fourth
// word it plays once.
static Clip readClip(const Words& words) {
    Clip clip;
    clip.name = word(words, 1, "a clip's name");
    clip.seconds = number(words, 2, "a length in seconds");
    if (clip.seconds < 0) throw unexpected("a length in seconds", words[2]);
    std::string_view end = words.size() > 3 ? words[3] : "once";
    if (end == "then")
        clip.next = word(words, 4, "a state's name");
    else if (end == "loop")
        clip.loop = true;
    else if (end != "once")
        throw unexpected("'loop', 'once' or 'then'", end);
    return clip;
}

static void readKey(Clip& clip, const Words& words) {
    // The index in these lists is cast to Clip::Property, and that in `eases` to Clip::KeyEase, so
    // their order must be the same as there.
    static const char* const properties[] = {"x", "y", "rotation", "scalex", "scaley", "alpha"};
    static const char* const eases[] = {"smooth", "linear", "in", "out", "step"};
    std::string_view part = word(words, 1, "a part's name");
    auto property = Clip::Property(choice(properties, word(words, 3, "a property"), "a property"));
    Clip::Key key{timeIn(clip, words, 2), number(words, 4, "a value"), Clip::smooth};
    if (words.size() > 5) key.ease = Clip::KeyEase(choice(eases, words[5], "an ease"));
    // Each pair of part and property has one track, whose keys may be spread over the clip's
    // lines: "key arm 0.2 rotation 15 out" adds to the track for the rotation of "arm".
    auto same = [&](const Clip::Track& track) { return track.part == part && track.property == property; };
    auto track = std::ranges::find_if(clip.tracks, same);
    // insert() returns the new track's place, which holds even if the list has moved in memory.
    if (track == clip.tracks.end()) track = clip.tracks.insert(track, {std::string(part), property, {}});
    track->keys.push_back(key);
}

// "face 0.3 happy" is short for a look of the part "face" with the sprite "face_happy". For "look"
// the time is read before the sprites are taken from the fourth word on, so a line that is too
// short throws first. A look may have no sprites at all.
static void readLine(Clip& clip, const Words& words) {
    if (words[0] == "key")
        readKey(clip, words);
    else if (words[0] == "look")
        clip.looks.push_back(
            {std::string(word(words, 1, "a part's name")), timeIn(clip, words, 2), {words.begin() + 3, words.end()}});
    else if (words[0] == "face")
        clip.looks.push_back({"face", timeIn(clip, words, 1), {"face_" + std::string(word(words, 2, "a face"))}});
    else if (words[0] == "event")
        clip.events.push_back({timeIn(clip, words, 1), std::string(word(words, 2, "an event's name"))});
    else
        throw unexpected("'clip', 'key', 'look', 'face' or 'event'", words[0]);
}

// False, and a line in the log, when a line doesn't hold what it should.
static bool readLines(std::string_view text, std::string_view file, const std::function<void(const Words&)>& read) {
    int lineNumber = 0;
    bool empty = true;
    try {
        for (auto line : std::views::split(text, '\n')) {
            // Counted before blank lines and remarks are passed over, so the log names the line as
            // an editor shows it.
            ++lineNumber;
            Words words = split({line.begin(), line.end()});
            if (words.empty() || words[0].starts_with('#')) continue;
            read(words);
            empty = false;
        }
        // A file with nothing but remarks counts as empty and fails too.
        if (empty) logError(std::string(file) + " is empty");
        return !empty;
    } catch (const std::runtime_error& problem) {
        logError(std::string(file) + ":" + std::to_string(lineNumber) + ": " + problem.what());
        return false;
    }
}

std::shared_ptr<ClipSet> ClipSet::parse(std::string_view text, std::string_view nameForErrors) {
    std::vector<Clip> clips;
    bool sound = readLines(text, nameForErrors, [&](const Words& words) {
        if (words[0] == "clip")
            clips.push_back(readClip(words));
        else if (clips.empty())
            throw unexpected("'clip' first", words[0]);
        else
            readLine(clips.back(), words);
    });
    // One wrong line gives up the whole set, also the clips before it.
    if (!sound) return nullptr;
    auto set = std::make_shared<ClipSet>();
    for (Clip& clip : clips) set->add(std::move(clip));
    return set;
}

std::shared_ptr<const ClipSet> ClipSet::load(std::string_view path) {
    // Failures are kept as well: a missing or damaged file gives null again without being read or
    // logged a second time.
    static std::map<std::string, std::shared_ptr<const ClipSet>, std::less<>> kept;
    if (auto found = kept.find(path); found != kept.end()) return found->second;
    std::string file = std::string(path) + ".txt";
    auto text = Resources::text(file);
    return kept[std::string(path)] = text ? parse(*text, file) : nullptr;
}

void ClipSet::add(Clip clip) {
    // Playing a loop divides by the clip's length and would have no end to reach, so a clip of no
    // length can't loop.
    if (clip.seconds <= 0) clip.loop = false;
    // Playing goes through keys, looks and events in one direction and needs them sorted. Stable,
    // so keys at the same time keep their order in the file, and the last of them is the value
    // from then on.
    for (Clip::Track& track : clip.tracks) std::ranges::stable_sort(track.keys, {}, &Clip::Key::time);
    std::ranges::stable_sort(clip.looks, {}, &Clip::Look::time);
    std::ranges::stable_sort(clip.events, {}, &Clip::Event::time);
    // Copied first, since the clip with its name is moved away in the same call. A later clip of
    // the same name replaces the earlier one.
    std::string name = clip.name;
    clips_.insert_or_assign(std::move(name), std::move(clip));
}

// The result points into the set and is good only while the set lives.
const Clip* ClipSet::find(std::string_view name) const {
    auto found = clips_.find(name);
    return found == clips_.end() ? nullptr : &found->second;
}

// ------------------------------------------------------------------ Puppets

namespace {
struct RigPart {
    std::string name, sprite, parent;
    Vec2 at, pivot;  // on the parent's picture and on its own, from their upper left corners
};
}  // namespace

// Lines of "part NAME PARENT X Y PIVOTX PIVOTY [SPRITE]", back to front. The sprite lies in the same folder under the
// part's name unless the line tells another place.
static std::vector<RigPart> readRig(const fs::path& folder) {
    std::vector<RigPart> parts;
    const std::string file = (folder / "rig.txt").string();
    auto text = Resources::text(file);
    if (!text) return parts;
    // A wrong line ends the reading, but the parts before it are kept.
    readLines(*text, file, [&](const Words& words) {
        if (words[0] != "part") throw unexpected("'part'", words[0]);
        auto point = [&](size_t index) { return Vec2{number(words, index, "x"), number(words, index + 1, "y")}; };
        std::string name(word(words, 1, "a part's name"));
        // The eighth word is taken from the folder too: "../shared/tail" in "puppets/fox" becomes
        // "puppets/shared/tail".
        const fs::path sprite = folder / (words.size() > 7 ? words[7] : words[1]);
        parts.push_back({name, sprite.lexically_normal().string(), std::string(word(words, 2, "what it hangs on")),
                         point(3), point(5)});
    });
    return parts;
}

Animator& buildPuppet(Node& node, std::string_view folder, std::shared_ptr<const ClipSet> clips) {
    node.attach<ReadingDirection>(true);  // its parts only fit together one way
    std::vector<RigPart> rig = readRig(folder);
    // The faces are looks of one part; the shut eyes need a clip that opens them.
    std::erase_if(rig, [&](RigPart& part) {
        // Only the name changes; the sprite is still "face_calm". The other faces get no node, and
        // a clip's "face" line finds them in that sprite's folder.
        if (part.name == "face_calm") part.name = "face";
        return part.name.starts_with("face_") || (part.name == "lids" && !clips);
    });

    for (const RigPart& part : rig) {
        Vec2 size = Drawing::naturalSize(part.sprite);
        Node& drawn = node.add(part.name, {}, size);
        // From pixels below the upper left corner to shares with y upwards: {25, 50} on a picture
        // of 100 by 200 gives {0.25, 0.75}. A picture without a size would mean dividing by zero,
        // so its pivot is left alone.
        if (size.x > 0) drawn.setPivot({part.pivot.x / size.x, 1 - part.pivot.y / size.y});
        drawn.attach<Picture>(part.sprite);
    }
    // A part may come before the one it hangs on.
    for (const RigPart& part : rig) {
        auto parent = std::ranges::find(rig, part.parent, &RigPart::name);
        // Turns a point on the parent's picture into one seen from the parent's pivot, around
        // which the parent turns: {60, 40} with a pivot of {50, 100} gives {10, -60}. If the
        // parent isn't a part of the rig, the point stays as it is.
        Vec2 pivot = parent == rig.end() ? Vec2{} : parent->pivot;
        node.at(part.name).attach<Joint>(node.find(part.parent), part.at - pivot);
    }
    // Without clips there is no first state, and the animator only holds the parts at their
    // joints. With clips, "Idle" should be among them, or a warning is logged.
    return node.attach<Animator>(clips, clips ? "Idle" : "");
}

}  // namespace engine
