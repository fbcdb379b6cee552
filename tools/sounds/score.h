// Reads the scores in assets/scores, which its readme.txt explains, into clips: each a name and the notes to play.
#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

#include "instrument.h"

struct Clip {
    std::string name, kind;  // clips of a kind are equally loud
    float loudness = -20;    // in LUFS, see loudness.h
    double loopSeconds = 0;  // 0 for what is heard once
    float lasts = 0;         // an effect must be heard for so many seconds
    float roomLevel = 0.2f, roomSeconds = 0.5f;
    std::vector<Note> notes;
    double newSeconds = 0;                // of a tune: without what its melody says again
    float leadSpread = 0;                 // how much the lead's notes differ in strength, in dB
    std::vector<std::string> doubtful{};  // notes of its melodies that rub against their chord
};

struct Scores {
    Instruments instruments;
    std::vector<Clip> clips;
};

// Throws with the file, the line and what is wrong there.
// The folder's instruments, and the clips of these files: tunes ("tune.txt", or in a folder "music") and effects.
Scores readScores(const std::filesystem::path& folder, const std::vector<std::filesystem::path>& files);

// --- Shared by the two kinds of score

// Goes through a file's lines that say something; whatever is thrown meanwhile is told with the place.
class Lines {
  public:
    explicit Lines(const std::filesystem::path& file);
    bool next();  // the next line that is neither empty nor a comment
    std::vector<std::string> words;
    std::string text;
    bool indented = false;
    std::runtime_error error(const std::string& what) const;

  private:
    std::string name_;
    std::vector<std::string> all_;
    size_t next_ = 0;
};

std::vector<std::string> split(std::string_view text, std::string_view separators);
float toNumber(std::string_view text);
int pitchClass(std::string_view name, size_t& length);  // "F#m" is 6 and takes 2 letters; -1 for no note
float toPitch(std::string_view name);                   // "c#5"
const Instrument& instrumentNamed(const Instruments& instruments, const std::string& name);

Clip readMusic(Lines& lines, const Instruments& instruments);  // lines stands on its first line, "music NAME LOUDNESS"
