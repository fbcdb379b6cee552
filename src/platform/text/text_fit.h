// How well a text fits its place, for the tools that try every language in every label.
#pragma once
#include <set>
#include <string>

#include "platform/text/text.h"

namespace engine {

struct TextFit {
    float size;  // to which it shrinks
    bool fits;   // at that size, with no word cut in two
};
TextFit fitOf(const std::string& text, const TextStyle& style, Vec2 room);

// The colours of a text's letters, each with the size of its smallest and where they stand from the middle of the room.
struct TextInk {
    Color color;
    float size;
    Rect where;
};
std::vector<TextInk> inksOf(const std::string& text, const TextStyle& style, Vec2 room);

inline std::set<std::string>* literalWords = nullptr;  // when set, it gathers what players have written

}  // namespace engine
