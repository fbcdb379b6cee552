// Where each letter of a text stands. For text.cpp.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "platform/text/text.h"

namespace engine {

class Typeface;

struct TextLayout {
    struct Letter {
        const Typeface* face;
        uint32_t glyph;
        float size;
        Color color;
        Vec2 at;  // of the pen
    };
    struct Icon {
        std::string sprite;
        Rect where;
    };
    std::vector<Letter> letters;
    std::vector<Icon> icons;
    Vec2 size;
};

// Places count from the middle of the rectangle `room`; a side of 0 sets no bound.
TextLayout layOut(const std::string& text, const TextStyle& style, Vec2 room);

const std::string& textLanguage();

}  // namespace engine
