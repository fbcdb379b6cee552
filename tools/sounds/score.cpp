/*
 * Turns score files into clips whose notes point at their instruments. Lines hands out the lines
 * that matter, and the readers loop with do-while because readFile has already stepped onto the
 * first one. Instruments are read before the scores that name them; effects are read here, tunes
 * by readMusic. As notes keep pointers to the instruments, those must stay in place as long as the
 * clips are used.
 */
#include "score.h"

#include <fstream>
#include <functional>
#include <set>

Lines::Lines(const std::filesystem::path& file) : name_(file.filename()) {
    std::ifstream in(file);
    if (!in) throw std::runtime_error("cannot read " + file.string());
    for (std::string line; std::getline(in, line);) all_.push_back(line);
}

bool Lines::next() {
    while (next_ < all_.size()) {
        // After this step next_ is the number, counted from one, of the line just taken, which is
        // what error() reports.
        text = all_[next_++];
        // With \r as a separator, a blank line with a Windows ending has no words and is skipped.
        words = split(text, " \t\r");
        if (words.empty() || words[0][0] == '#') continue;
        indented = text[0] == ' ' || text[0] == '\t';
        return true;
    }
    words.clear();
    return false;
}

std::runtime_error Lines::error(const std::string& what) const {
    return std::runtime_error(name_ + ":" + std::to_string(next_) + ": " + what);
}

std::vector<std::string> split(std::string_view text, std::string_view separators) {
    std::vector<std::string> parts;
    while (true) {
        const size_t start = text.find_first_not_of(separators);
        // Runs of separators give no empty parts, and a text of nothing but separators gives an
        // empty list.
        if (start == text.npos) return parts;
        text.remove_prefix(start);
        parts.emplace_back(text.substr(0, text.find_first_of(separators)));
        text.remove_prefix(parts.back().size());
    }
}

float toNumber(std::string_view text) {
    const Sweep value = Sweep::parse(text);
    // Several points, or a value relative to the note, cannot be told as one number.
    if (value.points.size() > 1 || value.ofNote)
        throw std::runtime_error("'" + std::string(text) + "' is not one number");
    return value.points[0];
}

int pitchClass(std::string_view name, size_t& length) {
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};
    const char letter = name.empty() ? ' ' : char(std::tolower(name[0]));
    if (letter < 'a' || letter > 'g') return -1;
    // One up for #, one down for b: "bb" gives 11 - 1 = 10. The 12 added below keeps "cb" from
    // going negative, so it becomes 11.
    const int sharp = name.size() > 1 ? (name[1] == '#') - (name[1] == 'b') : 0;
    length = sharp ? 2 : 1;
    return (steps[letter - 'a'] + sharp + 12) % 12;
}

float toPitch(std::string_view name) {
    size_t length = 0;
    const int step = pitchClass(name, length);
    // Just one digit may follow the step, so c#5 is 12 * (5 + 1) + 1 = 73 and a4 is 69.
    if (step < 0 || name.size() != length + 1 || !std::isdigit(name[length]))
        throw std::runtime_error("'" + std::string(name) + "' is not a note like c#5");
    return float(12 * (name[length] - '0' + 1) + step);
}

const Instrument& instrumentNamed(const Instruments& instruments, const std::string& name) {
    auto found = instruments.find(name);
    if (found == instruments.end()) throw std::runtime_error("there is no instrument '" + name + "'");
    return found->second;
}

static void readInstruments(Lines& lines, Instruments& instruments) {
    Instrument* now = nullptr;
    do {
        if (lines.indented && now)
            now->layers.push_back(parseLayer(lines.text));
        else if (lines.words.size() >= 2 && lines.words[0] == "instrument") {
            // A name met again continues the same entry: further layers join those already there,
            // and `tuned` is set anew.
            now = &instruments[lines.words[1]];
            now->tuned = lines.words.back() == "tuned";
        } else
            throw std::runtime_error("expected 'instrument NAME' or an indented layer");
    } while (lines.next());
}

// What all effects of a kind have in common.
struct Kind {
    std::string name;
    float loudness = 0;
    float lasts = 0;         // seconds; 0 for as long as their notes sound
    bool overMusic = false;  // heard while a kitchen's tune plays
};

static Kind readKind(const std::vector<std::string>& words) {
    // Three words and then pairs make an odd count, which lets the loop read words[i + 1] without
    // a check.
    if (words.size() < 3 || words.size() % 2 == 0) throw std::runtime_error("expected 'kind NAME LOUDNESS'");
    Kind kind{words[1], toNumber(words[2])};
    for (size_t i = 3; i < words.size(); i += 2) {
        if (words[i] == "lasts")
            kind.lasts = toNumber(words[i + 1]);
        else if (words[i] == "over" && words[i + 1] == "music")
            kind.overMusic = true;
        else
            throw std::runtime_error("a kind has no '" + words[i] + " " + words[i + 1] + "'");
    }
    return kind;
}

// All kitchens' keys have a d and an a.
static void keepToTheKey(const Clip& clip) {
    // Both ends of a slide must fit. Modulo 12, d is 2 and a is 9, so 62 and 69 pass while 60
    // throws.
    for (const Note& note : clip.notes)
        for (float pitch : {note.from, note.pitch})
            if (note.instrument->tuned && int(pitch) % 12 != 2 && int(pitch) % 12 != 9)
                throw std::runtime_error(clip.name + " sounds over music: what is tuned plays d or a");
}

// What is held at the end of a sound is held on, and its small events come again and again.
static void prolong(Clip& clip, float lasts) {
    constexpr double settled = 0.7;  // seconds, after which nothing belongs to the beginning
    double end = 0;
    for (const Note& note : clip.notes) end = std::max(end, note.at + note.seconds);
    // The loop reads from a copy, because clip.notes grows meanwhile and the repeats must not be
    // repeated themselves.
    const std::vector<Note> notes = clip.notes;
    for (size_t i = 0; i < notes.size(); ++i) {
        Note again = notes[i];
        // Take a sound that ends at 2.7 s and has to last 6. A note from 0 to 2 s reaches past
        // 1.89 and is held for 6 s. One at 1.2 for 0.1 s returns after 2.7 - 0.7 = 2 s, at 3.2 and
        // 5.2; 7.2 would be too late. What is short and starts by 0.7 s is heard once.
        if (again.seconds >= 1 && again.at + again.seconds > end * 0.7)
            clip.notes[i].seconds = std::max(again.seconds, float(lasts - again.at));
        else if (again.at > settled)
            while ((again.at += end - settled) + again.seconds < lasts) clip.notes.push_back(again);
    }
}

// One row of an effect: when, on what, which notes, and how.
static void addRow(Clip& clip, const std::vector<std::string>& words, const Instruments& instruments) {
    if (words.size() < 2) throw std::runtime_error("expected a time and an instrument");
    std::map<std::string, float> settings{{"for", 0.1f}, {"every", 0}, {"times", 1}, {"slower", 1}, {"level", 1},
                                          {"fade", 1},   {"up", 0},    {"pan", 0},   {"room", 1}};
    std::vector<std::pair<float, float>> pitches;
    size_t i = 2;
    // Pitches run up to the first word that names a setting; c5>g5 slides from 72 to 79.
    for (; i < words.size() && !settings.contains(words[i]); ++i) {
        const size_t slide = words[i].find('>');
        const float from = toPitch(words[i].substr(0, slide));
        pitches.emplace_back(from, slide == std::string::npos ? from : toPitch(words[i].substr(slide + 1)));
    }
    if (pitches.empty()) pitches.emplace_back(60, 60);
    for (; i < words.size(); i += 2) {
        if (!settings.contains(words[i]) || i + 1 == words.size())
            throw std::runtime_error("there is no setting '" + words[i] + "', or it lacks its number");
        settings[words[i]] = toNumber(words[i + 1]);
    }

    Note note{.instrument = &instrumentNamed(instruments, words[1]),
              .at = toNumber(words[0]),
              .seconds = settings["for"],
              .level = settings["level"],
              .pan = settings["pan"],
              .room = settings["room"]};
    // The gap lies between notes, not rounds. Left at 0, the row's notes all start together, as a
    // chord.
    float gap = settings["every"];
    for (int round = 0; round < int(settings["times"]); ++round) {
        for (auto [from, to] : pitches) {
            // c5 e5 with times 2 and up 12 gives 72, 76, 84 and 88.
            note.from = from + settings["up"] * float(round);
            note.pitch = to + settings["up"] * float(round);
            note.slide = from == to ? 0 : note.seconds;
            clip.notes.push_back(note);
            // The gap itself grows by `slower` after each note: 0.1 with slower 2 starts notes at
            // 0, 0.1, 0.3 and 0.7.
            note.at += gap;
            note.level *= settings["fade"];
            gap *= settings["slower"];
        }
    }
}

static void readEffects(Lines& lines, const Instruments& instruments, std::vector<Clip>& clips) {
    Kind kind;
    auto finish = [&] {
        // A sound is complete only when an unindented line or the end follows. The kinds are
        // compared because a kind line may have no sound yet, and the last clip then belongs to
        // another kind.
        if (clips.empty() || clips.back().kind != kind.name) return;
        if (kind.overMusic) keepToTheKey(clips.back());
        if (kind.lasts > 0) prolong(clips.back(), kind.lasts);
    };
    do {
        const auto& words = lines.words;
        // Must run before a new kind line replaces `kind`, since the finished sound needs the old
        // one.
        if (!lines.indented) finish();
        if (!lines.indented && words[0] == "kind") {
            kind = readKind(words);
        } else if (!lines.indented && words.size() == 2 && words[0] == "sound" && !kind.name.empty()) {
            clips.push_back({.name = words[1], .kind = kind.name, .loudness = kind.loudness, .notes = {}});
            clips.back().lasts = kind.lasts;
        } else if (lines.indented && !clips.empty()) {
            addRow(clips.back(), words, instruments);
        } else {
            throw std::runtime_error("expected 'kind NAME LOUDNESS', 'sound NAME' or an indented row of notes");
        }
    } while (lines.next());
    // The last sound has no line after it that would finish it.
    finish();
}

// Calls `read` for each file of the folder, by name, on its first line that says something.
static void readFile(const std::filesystem::path& file, const std::function<void(Lines&)>& read) {
    // Stands outside the try, as its own message already names the file and there is no line to
    // tell.
    Lines lines(file);
    try {
        // A file with nothing but blanks and comments is passed over.
        if (lines.next()) read(lines);
    } catch (const std::exception& problem) { throw lines.error(problem.what()); }
}

static void forEachFile(const std::filesystem::path& folder, const std::function<void(Lines&)>& read) {
    // A directory lists its files in no fixed order; the set sorts them.
    for (const auto& file : std::set<std::filesystem::path>(std::filesystem::directory_iterator(folder), {}))
        if (file.extension() == ".txt") readFile(file, read);
}

Scores readScores(const std::filesystem::path& folder, const std::vector<std::filesystem::path>& files) {
    Scores scores;
    forEachFile(folder / "instruments", [&](Lines& lines) { readInstruments(lines, scores.instruments); });
    for (const auto& file : files)
        readFile(file, [&](Lines& lines) {
            if (file.filename() == "tune.txt" || file.parent_path().filename() == "music")
                scores.clips.push_back(readMusic(lines, scores.instruments));
            else
                readEffects(lines, scores.instruments, scores.clips);
        });
    // Names must differ over all files together, tunes included; record() also draws its random
    // seed from them.
    std::set<std::string> names;
    for (const Clip& clip : scores.clips)
        if (!names.insert(clip.name).second) throw std::runtime_error("two scores are called " + clip.name);
    return scores;
}
