// Instruments, as a designer describes them in assets/scores/instruments.txt (which tells how), and one note played on
// one of them.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// A value that may move through several points: "800", "800>200" over the note's length, "800>200@.1" in 0.1 s. With
// "x" before it, "x4", it counts in the note's own frequency.
struct Sweep {
    std::vector<float> points;
    float seconds = 0;  // 0: as long as the note
    bool ofNote = false;
    static Sweep parse(std::string_view text);  // throws for anything else
    float at(float time, float noteSeconds) const;
    float highest() const;
};

// Where a note sounds from, through what, and how loud over time.
struct Layer {
    std::string kind;
    std::vector<float> numbers;  // harmonics, partials: what the kind takes
    std::map<std::string, std::vector<Sweep>, std::less<>> settings;
    float get(std::string_view name, size_t index, float otherwise) const;
    const Sweep* sweep(std::string_view name, size_t index = 0) const;
};

struct Instrument {
    std::vector<Layer> layers;
    bool tuned = false;  // one hears which note it plays
    float gain = 1;      // see balance() in studio.h
};

using Instruments = std::map<std::string, Instrument, std::less<>>;
Layer parseLayer(std::string_view line);

struct Note {
    const Instrument* instrument = nullptr;
    double at = 0;  // seconds
    float seconds = 0.1f;
    float pitch = 60;  // in semitones, 60 is the middle C
    float from = 60;   // where it slides from
    float slide = 0;   // seconds of that
    float level = 1;
    float pan = 0;   // -1 left, 1 right
    float room = 1;  // how much of it the room hears
};

struct Stereo {
    std::vector<float> left, right;
    void resize(size_t frames) { left.resize(frames), right.resize(frames); }
    size_t size() const { return left.size(); }
};

constexpr float longestNote = 20;  // seconds

// Adds the note to what is there, which grows as needed, and a share of it to `room`.
void play(const Note& note, int rate, uint32_t seed, Stereo& out, Stereo& room);
