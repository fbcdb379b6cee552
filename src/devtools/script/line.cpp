/*
 * Turns a script's text into a flat list of lines, each with its number, its text and its words.
 * Blank lines and remarks vanish, repeated parts are written out in full, and short ways to the
 * map become their steps, so whoever plays the list needs to know none of these. Copies and steps
 * keep the number of the line they come from, so a failure points to what was written.
 */
#include "devtools/script/line.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

namespace script {

// What most visits begin with.
static const std::map<std::string, std::string> waysToMap = {
    {"start map", "start\nuntil 20 tap \"Play\"\nuntil 20 scene LevelScene"},
    {"start bare-map", "start map\nsettle\nbare"},
};

const std::string& Line::word(size_t i) const {
    if (i < words.size()) return words[i];
    throw Failure("something is missing at its end");
}

double Line::amount(size_t i) const {
    const std::string& w = word(i);
    char* end;
    double value = std::strtod(w.c_str(), &end);
    // The whole word must be a number: strtod stops at the x of "12x", and end then doesn't point
    // to the closing zero. It would also accept "inf" and "nan", which are refused here.
    if (w.empty() || *end || !std::isfinite(value)) throw Failure("'" + w + "' is not a number");
    return value;
}

std::string Line::rest(size_t i) const {
    std::string all;
    for (; i < words.size(); ++i) all += (all.empty() ? "" : " ") + words[i];
    return all;
}

Line Line::from(size_t i) const {
    Line tail = *this;
    // An index past the end leaves no words instead of failing; the number and text stay those of
    // the whole line.
    tail.words.erase(tail.words.begin(), tail.words.begin() + long(std::min(i, words.size())));
    return tail;
}

std::vector<Line> readScript(const std::string& file) {
    std::ifstream in(file);
    // On Linux a directory can be opened like a file and only fails when read, hence the second
    // question.
    if (!in || std::filesystem::is_directory(file)) throw Failure(file + ": can't read it");
    return readScript(in, file);
}

std::vector<Line> readScript(std::istream& in, const std::string& name) {
    std::vector<Line> lines;
    std::string text;
    int rounds = 0;    // none outside 'repeat' and 'end'
    size_t first = 0;  // line of what is repeated
    auto expect = [&](bool fine, int number, const char* what) {
        if (!fine) throw Failure(name + ":" + std::to_string(number) + ": expected " + what);
    };
    int number = 1;
    for (; std::getline(in, text); ++number) {
        Line line{number, text, {}};
        for (size_t i = 0; i < text.size();) {
            if (std::isspace(static_cast<unsigned char>(text[i]))) {
                ++i;
            } else if (text[i] == '"') {
                size_t end = text.find('"', i + 1);
                // The opening quote is kept to mark the word as text: "Play" in quotes is stored
                // as "Play without the last one. If the closing quote is missing, the word runs to
                // the end of the line.
                line.words.push_back(text.substr(i, end - i));
                i = end == text.npos ? end : end + 1;
            } else if (text[i] == '#' && (i + 1 == text.size() || text[i + 1] == ' ')) {
                // Only a '#' followed by a space or the line's end begins a remark, so that a word
                // such as #Scroll can be used.
                break;  // a remark
            } else {
                size_t end = text.find_first_of(" \t\r", i);
                line.words.push_back(text.substr(i, end - i));
                i = end;
            }
        }
        if (line.words.empty()) continue;
        if (line.words[0] == "repeat") {
            expect(rounds == 0, number, "'end' before another 'repeat'");
            // A word that isn't a number gives 0 and is refused by the next line.
            rounds = line.words.size() > 1 ? std::atoi(line.words[1].c_str()) : 0;
            expect(rounds > 0, number, "how many times");
            first = lines.size();
        } else if (line.words[0] == "end") {
            expect(rounds > 0, number, "'repeat' before 'end'");
            // Copied first, because inserting a vector's own elements while it grows would read
            // from memory it has left. With 'repeat 3' one round is there already and two are
            // added; rounds ends at 0, which also says that no 'repeat' is open.
            std::vector<Line> round(lines.begin() + long(first), lines.end());
            while (--rounds > 0) lines.insert(lines.end(), round.begin(), round.end());
        } else if (const auto way = waysToMap.find(line.rest(0)); way != waysToMap.end()) {
            // The steps are read by this same function, so a way may contain another: 'start
            // bare-map' begins with 'start map'. Only a line that matches as a whole is replaced.
            std::istringstream steps(way->second);
            for (const Line& step : readScript(steps, name)) lines.push_back({number, step.text, step.words});
        } else {
            lines.push_back(line);
        }
    }
    expect(rounds == 0, number, "'end' after 'repeat'");
    expect(!lines.empty(), number, "a line such as 'start'");
    return lines;
}

}  // namespace script
