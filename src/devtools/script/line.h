// A player's script as lines of words.
#pragma once
#include <iosfwd>
#include <stdexcept>
#include <string>
#include <vector>

namespace script {

// Why a line does not hold.
struct Failure : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct Line {
    int number = 0;
    std::string text;
    std::vector<std::string> words;  // quoted ones keep their quotation mark in front

    const std::string& word(size_t i) const;
    double amount(size_t i) const;
    std::string rest(size_t i) const;  // all from word i on
    Line from(size_t i) const;
};

// Without remarks, and with what is repeated, and the way to the map, written out.
std::vector<Line> readScript(const std::string& file);
std::vector<Line> readScript(std::istream& in, const std::string& name);

}  // namespace script
