// Reads what a text says and how its tags want it to look, letter by letter. For text_layout.cpp and text.cpp.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "platform/text/text.h"

namespace engine {

inline constexpr uint32_t iconLetter = 0xfffc;  // stands in the text where an icon is

struct TaggedText {
    struct Look {
        float size;
        Color color;
        std::string icon;  // only of an icon's own letter
    };
    std::vector<uint32_t> letters;  // Unicode
    std::vector<Look> looks;        // each stretch of letters that look alike has one
    std::vector<uint32_t> lookOf;   // for each letter
    const Look& look(int letter) const { return looks[lookOf[letter]]; }
};

TaggedText readTags(const std::string& text, const TextStyle& style);
std::string withoutTags(const std::string& text);
bool hasSpare(const std::string& text);
std::string withoutSpare(std::string text);

}  // namespace engine
