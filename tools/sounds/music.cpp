// From bars, chords and rhythms to notes in time.
#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <numeric>
#include <set>
#include <span>

#include "score.h"

namespace {

// Root and bass are pitch classes without an octave; the writers choose the octave. A tone may
// pass 12, such as the 14 of a ninth.
struct Chord {
    int root = 0, bass = 0;
    std::vector<int> tones;  // semitones above the root, starting with 0
};

using Bars = std::vector<std::string>;
using Sections = std::map<std::string, Bars, std::less<>>;  // "*" stands for all that have no bars of their own

// The instrument is only pointed to, and every note copies the pointer, so the instruments must
// outlive the clip. Length is the share of its written time that a note sounds, and strum the
// seconds between one voice of a chord and the next.
struct Part {
    std::string kind;
    const Instrument* instrument;
    float volume = 1, pan = 0, room = 1, around = 60, length = 0.95f, strum = 0;
    Sections sections;
};

struct Music {
    float tempo = 120, swing = 0;
    int barUnits = 8, beatUnits = 2;  // a unit is an eighth
    int accidentals[7] = {};          // of the key, for the notes a to g
    std::vector<std::string> form;
    Sections harmony;
    std::vector<Part> parts;

    // Swing makes the first eighth of each pair longer.
    double seconds(double unit) const {
        // Only the middle of a pair moves, so pairs stay in time whatever the swing. With swing
        // 0.2, tempo 120 and two eighths to the beat, unit 1 becomes 1.2 eighths and falls at 0.3
        // s instead of 0.25, while unit 2 stays at 0.5.
        const double pair = std::floor(unit / 2) * 2, inside = unit - pair;
        const double warped = inside < 1 ? inside * (1 + swing) : 1 + swing + (inside - 1) * (1 - swing);
        return (pair + warped) * 60 / tempo / beatUnits;
    }
};

bool oneOf(std::string_view set, char c) { return set.find(c) != set.npos; }

// A section's own bars win over those of "*"; null means that it has neither. The result points
// into the map and is not a copy.
const Bars* barsOf(const Sections& sections, const std::string& name) {
    auto found = sections.find(name);
    if (found == sections.end()) found = sections.find("*");
    return found == sections.end() ? nullptr : &found->second;
}

// Builds the error and leaves the throwing to the caller. Bars are counted from 0 inside and from
// 1 in messages.
std::runtime_error wrong(const std::string& part, const std::string& section, size_t bar, const std::string& what) {
    return std::runtime_error(part + ", section " + section + ", bar " + std::to_string(bar + 1) + ": " + what);
}

// --- Keys and chords

// "G", "Em", "D mixolydian": how the key alters each of the notes a to g.
void setKey(Music& music, const std::vector<std::string>& words) {
    // Each mode's number is how many fifths its signature lies from that of the major key on the
    // same tonic: E major has four sharps, E minor three fewer, so one.
    static const std::map<std::string, int> modes{{"major", 0},       {"minor", -3},    {"dorian", -2},
                                                  {"mixolydian", -1}, {"phrygian", -4}, {"lydian", 1}};
    size_t length = 0;
    const int tonic = pitchClass(words.at(1), length);
    const std::string mode = words.size() > 2 ? words[2] : words[1].ends_with('m') ? "minor" : "major";
    if (tonic < 0 || !modes.contains(mode)) throw std::runtime_error("there is no such key");
    // For G, 7 * 7 + 5 is 54, which leaves 6 by 12, and less 5 gives one sharp; F gives -1, one
    // flat. A mode can push the sum past six either way, so the next two lines swap it for the
    // same key spelled the other way.
    int sharps = (tonic * 7 + 5) % 12 - 5 + modes.at(mode);  // along the circle of fifths
    if (sharps > 6) sharps -= 12;
    if (sharps < -6) sharps += 12;
    // Sharps and flats come in opposite orders, and a key takes as many as it needs from the
    // front: two sharps alter f and c.
    const std::string order = sharps > 0 ? "fcgdaeb" : "beadgcf";
    for (int i = 0; i < std::abs(sharps); ++i) music.accidentals[order[i] - 'a'] = sharps > 0 ? 1 : -1;
}

Chord parseChord(std::string_view text) {
    static const std::map<std::string, std::vector<int>, std::less<>> kinds{
        {"", {0, 4, 7}},         {"m", {0, 3, 7}},    {"7", {0, 4, 7, 10}},   {"maj7", {0, 4, 7, 11}},
        {"m7", {0, 3, 7, 10}},   {"6", {0, 4, 7, 9}}, {"m6", {0, 3, 7, 9}},   {"sus4", {0, 5, 7}},
        {"sus2", {0, 2, 7}},     {"dim", {0, 3, 6}},  {"dim7", {0, 3, 6, 9}}, {"9", {0, 4, 10, 14}},
        {"add9", {0, 4, 7, 14}}, {"5", {0, 7}},       {"m7b5", {0, 3, 6, 10}}};
    size_t length = 0;
    Chord chord;
    chord.root = chord.bass = pitchClass(text, length);
    const size_t slash = text.find('/');
    // The kind is what stands between the root and the slash, or the end. In "Am7/G" it is "m7"; a
    // plain "C" leaves it empty, which the table lists as major.
    const std::string_view kind = text.substr(length, slash == text.npos ? slash : slash - length);
    if (chord.root < 0 || !kinds.contains(kind))
        throw std::runtime_error("there is no chord '" + std::string(text) + "'");
    // Must come after the kind was cut out, since this call reuses `length`.
    if (slash != text.npos) chord.bass = pitchClass(text.substr(slash + 1), length);
    chord.tones = kinds.find(kind)->second;
    return chord;
}

// The chord's notes near `around`, such that each voice moves as little as possible.
std::vector<int> voiced(const Chord& chord, const std::vector<int>& before, float around) {
    std::vector<int> best;
    float least = 1e9f;
    // Tries each inversion in six octaves and keeps the cheapest. C major around 60 with nothing
    // before becomes 55, 60, 64, whose middle is 59.67. F major after it becomes 57, 60, 65, since
    // its voices move only 2, 0 and 1.
    for (size_t turn = 0; turn < chord.tones.size(); ++turn) {
        std::vector<int> notes;
        for (size_t i = 0; i < chord.tones.size(); ++i) {
            int note = chord.root + chord.tones[(turn + i) % chord.tones.size()] % 12;
            while (!notes.empty() && note <= notes.back()) note += 12;
            notes.push_back(note);
        }
        for (int octave = 2; octave < 8; ++octave) {
            std::vector<int> moved = notes;
            for (int& note : moved) note += 12 * octave;
            const float middle = float(std::reduce(moved.begin(), moved.end())) / float(moved.size());
            // Once there is a chord before, closeness to `around` counts for about a third. It
            // still has to count, or the voices could drift away step by step.
            float cost = std::abs(middle - around) * (before.empty() ? 1 : 0.35f);
            for (size_t i = 0; i < moved.size() && !before.empty(); ++i)
                cost += float(std::abs(moved[i] - before[std::min(i, before.size() - 1)])) / float(moved.size());
            if (cost < least) {
                least = cost;
                best = moved;
            }
        }
    }
    return best;
}

// --- Parts

struct Sung {
    // Counted in eighths from the start of the piece, with the full written length even if the
    // note sounds shorter. Tied notes are one entry. `judge` reads these, not the sounding notes.
    double unit, units;
    std::vector<float> pitches;
};

// What all writers share: where in time they are, and the part's sound.
struct Writer {
    const Music& music;
    const Part& part;
    std::vector<Note>& notes;
    std::vector<int> chordBefore;
    float lastPitch = 0, middle = 0;  // the latter: of the notes before
    bool tied = false;
    double sectionStart = 0;
    std::vector<Sung> sung;  // by a melody

    // A phrase of four bars swells and sinks, and what lies higher than before is louder.
    float breath(double unit, float pitch) {
        // Zero means that no note has come yet, so the first one is neither high nor low.
        if (middle == 0) middle = pitch;
        // Runs from 0 to 1 over four bars, starting anew with each section. The sine takes the
        // level from -2.5 dB at the edges to +2 in the middle, and the pitch adds or takes 2 dB at
        // most.
        const double phrase = std::fmod((unit - sectionStart) / music.barUnits, 4) / 4;
        const double decibels =
            4.5 * std::sin(std::numbers::pi * phrase) - 2.5 + 0.25 * std::clamp(pitch - middle, -8.f, 8.f);
        // Moves a fifth of the way to the new pitch, and only after the comparison, so a leap
        // stands out at first and a high passage soon counts as usual.
        middle += (pitch - middle) * 0.2f;
        return float(std::pow(10, decibels / 20));
    }

    // Both ends go through `seconds`, so swing changes lengths as well as starts. The reference
    // returned is good only until the next note is added, as the list may then move.
    Note& add(double unit, double units, float pitch, float level) {
        const double start = music.seconds(unit), end = music.seconds(unit + units * part.length);
        notes.push_back({.instrument = part.instrument,
                         .at = start,
                         .seconds = float(end - start),
                         .pitch = pitch,
                         .from = pitch,
                         .level = level * part.volume,
                         .pan = part.pan,
                         .room = part.room});
        return notes.back();
    }
};

// A melody in the letters that folk musicians write: see the readme beside the scores.
class Melody {
  public:
    // One of these is made for each bar. What must last beyond the bar, such as a tie or the last
    // pitch, is kept in the writer.
    Melody(Writer& writer, double unit) : writer_(writer), start_(unit), unit_(unit) {}
    void write(std::string_view bar) {
        text_ = bar;
        while (skipSpaces(), !text_.empty()) {
            if (text_[0] == 'z')
                rest();
            else
                note();
        }
        // Every bar has to fill the meter exactly, or all that follows would slip. The tolerance
        // lets through fractions such as three times 2/3.
        const double units = unit_ - start_;
        if (std::abs(units - writer_.music.barUnits) > 0.01)
            throw std::runtime_error("it has " + std::to_string(units).substr(0, 5) + " eighths");
    }

  private:
    // When only blanks are left, the search finds nothing and the smaller number, the whole size,
    // empties the text.
    void skipSpaces() { text_.remove_prefix(std::min(text_.find_first_not_of(" \t\r"), text_.size())); }
    bool take(char c) {
        if (text_.empty() || text_[0] != c) return false;
        text_.remove_prefix(1);
        return true;
    }
    float pitch() {
        // 100 stands for no sign written, which lets the key decide. That differs from 0, which
        // "=" gives to cancel the key. Signs add up, so "^^" raises by two, and they hold for this
        // one note only.
        int alter = 100;
        while (!text_.empty() && oneOf("^_=", text_[0])) {
            alter = (alter == 100 ? 0 : alter) + (text_[0] == '^') - (text_[0] == '_');
            text_.remove_prefix(1);
        }
        size_t length = 0;
        const char letter = text_.empty() ? ' ' : text_[0];
        const int step = pitchClass(std::string(1, letter), length);
        if (step < 0) throw std::runtime_error("'" + std::string(text_) + "' does not begin with a note");
        text_.remove_prefix(1);
        // Capitals start an octave below small letters: C is 60 and c is 72. In G major, F is 60 +
        // 5 and one more for the key, 66.
        int octave = std::islower(letter) ? 6 : 5;
        while (take('\'')) ++octave;
        while (take(',')) --octave;
        return float(12 * octave + step +
                     (alter == 100 ? writer_.music.accidentals[std::tolower(letter) - 'a'] : alter));
    }
    // A bare note lasts one eighth and a bare slash halves it: "3" is 3, "3/2" is 1.5, "/" is 0.5
    // and "/4" is 0.25.
    double units() {
        auto digits = [&](double otherwise) {
            double value = 0;
            bool any = false;
            for (; !text_.empty() && std::isdigit(text_[0]); any = true, text_.remove_prefix(1))
                value = value * 10 + (text_[0] - '0');
            return any ? value : otherwise;
        };
        const double count = digits(1);
        return take('/') ? count / digits(2) : count;
    }
    void rest() {
        text_.remove_prefix(1);
        unit_ += units();
        // A rest breaks a tie, so the next note is struck anew.
        writer_.tied = false;
    }
    void note() {
        // Each mark is looked for once and in this order: "~!.A" is read, but in ".~A" the "~"
        // would be taken for a note and refused.
        const bool slides = take('~'), loud = take('!'), shortened = take('.');
        std::vector<float> graces, pitches;
        // A brace or bracket that is never closed ends in an error, not an endless loop, because
        // `pitch` throws when the text runs out.
        if (take('{'))
            while (!take('}')) graces.push_back(pitch());
        if (take('['))
            while (!take(']')) pitches.push_back(pitch());
        else
            pitches.push_back(pitch());
        const double length = units();
        const bool goesOn = writer_.tied;
        writer_.tied = take('-');
        // A tied note is not struck again: the last note is made to end where this one would.
        // `tied` was saved above, before this note's own "-" replaced it, so ties can run on over
        // several notes and bars.
        if (goesOn && !writer_.notes.empty()) {
            Note& held = writer_.notes.back();
            held.seconds = float(writer_.music.seconds(unit_ + length * writer_.part.length) - held.at);
            writer_.sung.back().units += length;
        } else {
            const bool onBeat = std::fmod(unit_ - start_, writer_.music.beatUnits) < 0.01;
            writer_.sung.push_back({unit_, length, pitches});
            // A dot halves only what sounds; `unit_` still moves on by the whole length, so the
            // rhythm keeps its place.
            sound(pitches, graces, length * (shortened ? 0.5 : 1), loud ? 1.15f : onBeat ? 1 : 0.88f, slides);
        }
        unit_ += length;
    }
    void sound(const std::vector<float>& pitches, const std::vector<float>& graces, double length, float level,
               bool slides) {
        // Asked once for the whole note, because each call also moves the middle that later notes
        // are compared with. Graces and chord notes share the answer.
        level *= writer_.breath(unit_, pitches.back());
        const double each = 0.3;  // of an eighth
        double at = unit_;
        for (float grace : graces) {
            writer_.add(at, each, grace, level * 0.8f);
            at += each;
        }
        for (float pitch : pitches) {
            // The graces take their time from the note itself: after two of them a note of 2
            // eighths starts 0.6 late and keeps 1.4, so the next one is on time.
            Note& note = writer_.add(at, length - (at - unit_), pitch, level);
            // There is nothing to slide from before the first note. In a short note the slide
            // takes at most half of it, so that the pitch is reached.
            if (slides && writer_.lastPitch > 0) {
                note.from = writer_.lastPitch;
                note.slide = std::min(0.09f, note.seconds / 2);
            }
        }
        writer_.lastPitch = pitches.back();
    }

    Writer& writer_;
    double start_, unit_;
    std::string_view text_;
};

// A rhythm: the bar is divided evenly among its signs. `begin` gets each sign that starts something.
void writeRhythm(std::string_view bar, double unit, int barUnits,
                 const std::function<void(char, double at, double units)>& begin) {
    std::string signs;
    std::ranges::copy_if(bar, std::back_inserter(signs), [](char c) { return !std::isspace(c); });
    // `addBars` drops blank bars, so there is at least one sign to divide by.
    const double each = double(barUnits) / double(signs.size());
    for (size_t i = 0; i < signs.size(); ++i) {
        if (signs[i] == '.' || signs[i] == '-') continue;
        // Each "-" prolongs the sign before it. In "x--.x-x." over 8 eighths, notes start at 0, 4
        // and 6 and last 3, 2 and 1. The smaller number covers a sign held to the end of the bar.
        const size_t end = std::min(signs.find_first_not_of('-', i + 1), signs.size());
        begin(signs[i], unit + each * double(i), each * double(end - i));
    }
}

float strength(char sign) { return sign == 'X' ? 1 : sign == 'o' ? 0.45f : 0.75f; }

void writeDrum(Writer& writer, std::string_view bar, double unit) {
    writeRhythm(bar, unit, writer.music.barUnits, [&](char sign, double at, double units) {
        if (!oneOf("xXo", sign)) throw std::runtime_error("a drum knows x, X and o");
        // Every stroke has the same pitch; only its strength and length come from the rhythm.
        writer.add(at, units, 60, strength(sign));
    });
}

// The chords of a bar share it evenly.
size_t chordAt(std::span<const Chord> chords, double share) {
    // The small addition keeps a start that rounding left just short of a change from getting the
    // old chord: with two chords, 0.4999 gives 1. The limit keeps the end of the bar on the last
    // chord.
    return std::min(size_t(share * double(chords.size()) + 0.001), chords.size() - 1);
}

void writeChord(Writer& writer, char sign, double at, double units) {
    const auto& voices = writer.chordBefore;
    // A digit plucks one voice, counted from the lowest, and goes on an octave higher when the
    // voices run out: with three voices, 4 is the first plus 12. `writeChords` must have voiced
    // the chord before.
    if (std::isdigit(sign) && sign != '0') {
        const size_t index = size_t(sign - '1');
        writer.add(at, units, float(voices[index % voices.size()] + 12 * int(index / voices.size())), 0.8f);
        return;
    }
    if (!oneOf("xXo", sign)) throw std::runtime_error("chords know x, X, o and 1 to 9");
    for (size_t i = 0; i < voices.size(); ++i)
        writer.add(at, units, float(voices[i]), strength(sign)).at += writer.part.strum * double(i);
}

void writeChords(Writer& writer, std::string_view bar, double unit, std::span<const Chord> chords) {
    const double each = double(writer.music.barUnits) / double(chords.size());
    // An index that no chord has, so that the first sign of the bar always gets its chord voiced.
    // The voices of the bar before are still in the writer to move from.
    size_t voicedLast = chords.size();
    writeRhythm(bar, unit, writer.music.barUnits, [&](char sign, double at, double units) {
        for (const double end = at + units; end - at > 0.01;) {  // what is held follows the harmony
            const size_t now = chordAt(chords, (at - unit) / writer.music.barUnits);
            if (now != voicedLast) writer.chordBefore = voiced(chords[now], writer.chordBefore, writer.part.around);
            voicedLast = now;
            // Cuts a held sign at the next change, and the loop strikes it again with the new
            // chord: "x" over "C G" in 8 eighths sounds twice, for 4 each.
            const double until = std::min(end, unit + each * double(now + 1));
            writeChord(writer, sign, at, until - at);
            at = until;
        }
    });
}

void writeBass(Writer& writer, std::string_view bar, double unit, std::span<const Chord> chords, const Chord& next) {
    auto near = [&](int pitch) {  // within the octave around the middle of the part
        const int low = int(writer.part.around) - 6;
        // The remainder is taken twice because it is negative for a pitch below `low`. Around 40,
        // `low` is 34, and pitch class 7 gives -27, then -3, then 9, so 43.
        return low + ((pitch - low) % 12 + 12) % 12;
    };
    // Higher than any index, so the first sign of a bar is played as written; only a change within
    // the bar turns a sign into '1'.
    size_t before = chords.size();
    writeRhythm(bar, unit, writer.music.barUnits, [&](char sign, double at, double units) {
        const double share = (at - unit) / writer.music.barUnits;
        const size_t now = chordAt(chords, share);
        const Chord& chord = chords[now];
        if (before < now) sign = '1';  // whatever the rhythm says, a new chord begins with its lowest note
        before = now;
        // Counts from the root, not from the bass under the slash, and stops at the highest tone
        // if the chord has too few.
        auto tone = [&](size_t i) { return near(chord.root) + chord.tones[std::min(i, chord.tones.size() - 1)]; };
        int pitch = 0;
        switch (sign) {
            case '1': pitch = near(chord.bass); break;
            case '3': pitch = tone(1); break;
            // A chord of two tones has its fifth in second place, where others have their third.
            case '5': pitch = tone(chord.tones.size() == 2 ? 1 : 2); break;
            case '4': pitch = tone(chord.tones.size() == 2 ? 1 : 2) - 12; break;
            case '6': pitch = near(chord.root) + 9; break;
            case '8': pitch = near(chord.root) + 12; break;
            case 'n': {
                // Leads into whatever chord follows when the note ends, from a semitone below its
                // bass. At the end of the bar that is the first chord of the next one; the
                // tolerance covers rounding.
                const double after = share + units / writer.music.barUnits;
                pitch = near((after > 0.999 ? next : chords[chordAt(chords, after)]).bass) - 1;
                break;
            }
            default: throw std::runtime_error("a bass knows 1, 3, 4, 5, 6, 8 and n");
        }
        writer.add(at, units, float(pitch), at == unit ? 1 : 0.85f);
    });
}

// --- The whole piece

struct Place {  // one bar of the piece
    std::string section;
    size_t bar;
    std::vector<Chord> chords;
};

// Writes out the form bar by bar, repeats included, so that an index here times the bar's length
// is the time in eighths. Each place has at least one chord, which `chordAt` and the writers rely
// on.
std::vector<Place> layOut(const Music& music) {
    std::vector<Place> places;
    for (const std::string& section : music.form) {
        const Bars* bars = barsOf(music.harmony, section);
        if (!bars) throw std::runtime_error("the harmony lacks section " + section);
        for (size_t i = 0; i < bars->size(); ++i) {
            Place place{section, i, {}};
            for (const std::string& chord : split((*bars)[i], " \t\r")) place.chords.push_back(parseChord(chord));
            if (place.chords.empty()) throw wrong("harmony", section, i, "there is no chord");
            places.push_back(std::move(place));
        }
    }
    if (places.empty()) throw std::runtime_error("there is no form");
    return places;
}

bool fits(float pitch, const Chord& chord) {
    // The remainder is 0 for any whole number of octaves up or down, so the sign of the difference
    // does not matter.
    auto is = [&](int tone) { return (int(pitch) - tone) % 12 == 0; };
    return is(chord.bass) || std::ranges::any_of(chord.tones, [&](int tone) { return is(chord.root + tone); });
}

// A note that its chord lacks is right in passing: next to a neighbour, and between two when it is long.
void judge(const Writer& writer, const std::vector<Place>& places, std::vector<std::string>& doubtful) {
    const auto& sung = writer.sung;
    const double barUnits = writer.music.barUnits;
    for (size_t i = 0; i < sung.size(); ++i) {
        auto near = [&](size_t other) {
            // Neighbours are compared by their last pitch and at most a whole tone apart. The
            // first and last notes are neighbours too, as the piece goes round.
            return std::abs(sung[i].pitches.back() - sung[other % sung.size()].pitches.back()) <= 2;
        };
        const bool into = near(i + sung.size() - 1), out = near(i + 1);
        const double end = sung[i].unit + sung[i].units;
        for (double at = sung[i].unit, until; at < end - 0.01; at = until) {  // what is held meets each chord
            const size_t bar = size_t(at / barUnits + 0.001);
            const Place& place = places[bar];
            const size_t now = chordAt(place.chords, at / barUnits - double(bar));
            until = std::min(end, (double(bar) + double(now + 1) / double(place.chords.size())) * barUnits);
            // Three eighths or more over one chord need a near neighbour on both sides. A shorter
            // stretch needs one after it, or one before it if the whole note lasts an eighth at
            // most. What passes here is not compared with the chord at all.
            if (until - at >= 3 ? into && out : out || (into && sung[i].units <= 1)) continue;
            if (!std::ranges::all_of(sung[i].pitches, [&](float pitch) { return fits(pitch, place.chords[now]); }))
                doubtful.push_back("section " + place.section + ", bar " + std::to_string(place.bar + 1) + ", eighth " +
                                   std::to_string(int(at - double(bar) * barUnits) + 1) + " does not fit its chord");
        }
    }
}

void writePart(const Music& music, const Part& part, const std::vector<Place>& places, Clip& clip) {
    // One writer serves the whole part, so voicings, ties and swelling carry on from bar to bar.
    Writer writer{.music = music, .part = part, .notes = clip.notes, .chordBefore = {}, .sung = {}};
    for (size_t i = 0; i < places.size(); ++i) {
        const Place& place = places[i];
        const Bars* bars = barsOf(part.sections, place.section);
        if (!bars) continue;
        const double unit = double(i) * music.barUnits;
        // Goes back to the section's first bar, so that phrases are counted from there even when a
        // section comes again.
        writer.sectionStart = unit - double(place.bar) * music.barUnits;
        try {
            // A part with fewer bars than the harmony starts over: with 2 bars under 8, the sixth
            // plays the second. `addBars` makes no empty entries, so the remainder has something
            // to divide by.
            const std::string& bar = (*bars)[place.bar % bars->size()];
            if (part.kind == "melody") {
                if (barsOf(music.harmony, place.section)->size() % bars->size())
                    throw std::runtime_error("the section's " + std::to_string(bars->size()) +
                                             " bars do not fit the harmony's");
                Melody(writer, unit).write(bar);
            }
            if (part.kind == "chords") writeChords(writer, bar, unit, place.chords);
            if (part.kind == "bass")
                writeBass(writer, bar, unit, place.chords, places[(i + 1) % places.size()].chords[0]);
            if (part.kind == "drum") writeDrum(writer, bar, unit);
        } catch (const std::exception& problem) { throw wrong(part.kind, place.section, place.bar, problem.what()); }
    }
    // Only melodies fill `sung`, so for other parts this does nothing. Doubtful notes are listed
    // and do not stop the work.
    judge(writer, places, clip.doubtful);
}

// How many bars the ear has not met before: of the first melody that has something to say.
size_t newBars(const Music& music, const std::vector<Place>& places) {
    std::set<std::string> met;
    for (const Place& place : places)
        for (const Part& part : music.parts) {
            const Bars* bars = part.kind == "melody" ? barsOf(part.sections, place.section) : nullptr;
            std::string bar = bars ? (*bars)[place.bar % bars->size()] : "";
            // Bars are compared as text, so spacing must not make two alike bars differ. A bar
            // without any note letter, such as a rest, passes the turn to the next melody.
            std::erase(bar, ' ');
            if (bar.find_first_of("abcdefgABCDEFG") == bar.npos) continue;
            met.insert(bar);
            break;
        }
    return met.size();
}

// Nobody plays exactly on the beat, or equally loud; who keeps time is the more exact.
void loosen(std::span<Note> notes, bool keepsTime, uint32_t state) {
    const float late = keepsTime ? 0.003f : 0.006f, louder = keepsTime ? 0.08f : 0.16f;
    // The state wraps at 32 bits, and its upper 24 become a number from -1 to just under 1. The
    // same seed gives the same sequence, so a score sounds alike each time it is made.
    auto chance = [&] { return float((state = state * 1664525 + 1013904223) >> 8) / float(1 << 24) * 2 - 1; };
    for (Note& note : notes) {
        // Two chances added make small shifts likelier than large ones, up to 6 ms either way for
        // who keeps time and 12 for the rest. Nothing may start before 0.
        note.at = std::max(0., note.at + late * (chance() + chance()));
        note.level *= 1 + louder * chance();
    }
}

// The standard deviation of the levels in decibels, as the mean of the squares less the square of
// the mean: levels of -6 and -2 give 2.
float spread(std::span<const Note> notes) {
    double sum = 0, squares = 0;
    for (const Note& note : notes) {
        const double level = 20 * std::log10(note.level);
        sum += level, squares += level * level;
    }
    const double count = double(notes.size()), mean = sum / count;
    return float(std::sqrt(squares / count - mean * mean));
}

void addBars(Sections& sections, const Lines& lines) {
    const std::string row = lines.text.substr(lines.text.find(lines.words[0]) + lines.words[0].size());
    // Names joined by commas get the same bars, and further lines for a name add to those it has.
    // Blank pieces, as beside the outer strokes of a row, do not count.
    for (const std::string& name : split(lines.words[0], ","))
        for (const std::string& bar : split(row, "|"))
            if (bar.find_first_not_of(" \t\r") != std::string::npos) sections[name].push_back(bar);
}

Part parsePart(const std::vector<std::string>& words, const Instruments& instruments) {
    if (words.size() < 2 || words.size() % 2)
        throw std::runtime_error("expected an instrument, then settings with a value each");
    Part part{.kind = words[0], .instrument = &instrumentNamed(instruments, words[1]), .sections = {}};
    // Points into the local part, so the table is of use only until the function returns.
    const std::map<std::string, float*> settings{{"volume", &part.volume},
                                                 {"pan", &part.pan},
                                                 {"room", &part.room},
                                                 {"length", &part.length},
                                                 {"strum", &part.strum}};
    for (size_t i = 2; i < words.size(); i += 2) {
        if (words[i] == "around")
            part.around = toPitch(words[i + 1]);
        else if (settings.contains(words[i]))
            *settings.at(words[i]) = toNumber(words[i + 1]);
        else
            throw std::runtime_error("there is no setting '" + words[i] + "'");
    }
    return part;
}

}  // namespace

Clip readMusic(Lines& lines, const Instruments& instruments) {
    if (lines.words.size() != 3) throw std::runtime_error("expected 'music NAME LOUDNESS'");
    Clip clip{.name = lines.words[1], .kind = "music", .loudness = toNumber(lines.words[2]), .notes = {}};
    Music music;
    // Where indented lines put their bars. Adding a part may move the others, so this is set anew
    // right after each one.
    Sections* sections = nullptr;
    while (lines.next()) {
        const auto& words = lines.words;
        const std::string& word = words[0];
        if (lines.indented && sections) {
            addBars(*sections, lines);
        } else if (word == "harmony") {
            sections = &music.harmony;
        } else if (word == "melody" || word == "chords" || word == "bass" || word == "drum") {
            music.parts.push_back(parsePart(words, instruments));
            sections = &music.parts.back().sections;
        } else if (words.size() < 2) {
            throw std::runtime_error("'" + word + "' is unknown here, or lacks its value");
        } else if (word == "tempo") {
            music.tempo = toNumber(words[1]);
        } else if (word == "swing") {
            music.swing = toNumber(words[1]);
        } else if (word == "key") {
            setKey(music, words);
        } else if (word == "form") {
            music.form.assign(words.begin() + 1, words.end());
        } else if (word == "room" && words.size() == 3) {
            clip.roomLevel = toNumber(words[1]);
            clip.roomSeconds = toNumber(words[2]);
        } else if (word == "meter") {  // 4/4, 6/8 and the like
            const auto numbers = split(words[1], "/");
            // Turns the meter into eighths: 4/4 gives 8, 3/4 gives 6 with beats of two, and 6/8
            // gives 6 with beats of three.
            music.barUnits = int(toNumber(numbers.at(0)) * 8 / toNumber(numbers.at(1)));
            music.beatUnits = numbers[1] == "8" && music.barUnits % 3 == 0 ? 3 : 2;
        } else {
            throw std::runtime_error("there is no setting '" + word + "'");
        }
    }
    // Notes are written only now that everything is read, so key, tempo and meter may stand
    // anywhere among the lines.
    const std::vector<Place> places = layOut(music);
    for (const Part& part : music.parts) {
        // Parts append to one list, and this marks where the new one begins. Loosening waits until
        // the part is complete, because ties reckon from the exact start of the held note.
        const size_t before = clip.notes.size();
        writePart(music, part, places, clip);
        loosen(std::span(clip.notes).subspan(before), part.kind == "drum" || part.kind == "bass", uint32_t(before + 1));
        // Only the first melody sets this, unless its spread is 0, and it is measured with the
        // loosened levels.
        if (part.kind == "melody" && clip.leadSpread == 0)
            clip.leadSpread = spread(std::span(clip.notes).subspan(before));
    }
    // The length comes from the bars and not from the last note, so a rest at the end keeps its
    // time when the piece goes round.
    clip.loopSeconds = music.seconds(double(places.size()) * music.barUnits);
    clip.newSeconds = music.seconds(double(newBars(music, places)) * music.barUnits);
    return clip;
}
