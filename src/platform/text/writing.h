// For fields that players write in: where a cursor can stand in a line of words, and which letters can be shown at all.
#pragma once
#include <cstddef>
#include <string>
#include <vector>

#include "platform/text/text.h"

namespace engine {

struct CursorPlace {
    size_t at;  // in the words' bytes
    float x;    // from the left end of the line
};
// In the order of the words, which may run from right to left; never between a letter and its marks. Tags count as
// words.
std::vector<CursorPlace> cursorPlaces(const std::string& words, const TextStyle& style);

// False for what no font has, such as most emoji.
bool canBeShown(char32_t letter);
// A mark or a sign without a look of its own, which only makes sense after another letter.
bool joinsOneBefore(char32_t letter);

}  // namespace engine
