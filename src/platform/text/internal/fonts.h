// The fonts that words are set in: which one has a letter, and the letters' shapes as pixels. Cherry Bomb and Dosis
// know few scripts, so others of a like weight step in for the rest. For text_layout.cpp and text.cpp.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

enum class Font;

// One font file, opened for good. Lengths are shares of the size that words are set in.
class Typeface {
  public:
    // What makes a font go with the others.
    struct Fit {
        float size = 1, boldness = 0;
        auto operator<=>(const Fit&) const = default;
    };
    Typeface(const std::string& file, int index, Fit fit);
    Typeface(const Typeface&) = delete;
    Typeface& operator=(const Typeface&) = delete;
    bool has(char32_t letter) const;

    static constexpr int em = 1 << 14;  // what the shaper gives for a length of the whole size
    const Fit fit;
    hb_font_t* shaper;
    FT_FaceRec_* outlines = nullptr;  // none when the file can't be read or holds no outlines: then it has no letters
    float ascent = 1, descent = 0;    // of a line, above and below the foot of its letters
};

// How much of each pixel a letter covers, rows from the top. `left` and `top` tell where they begin, seen from the pen.
struct LetterShape {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<uint8_t> coverage;
};

class Fonts {
  public:
    static const Typeface& main(Font font);
    static const Typeface& main(Font font, char32_t letter);  // the same, but for a letter that reads better in another
    static bool mainCovers(Font font, const std::string& language);  // all its letters
    // The one that steps in for a script, or another when that one lacks the letter; it may turn out that none has it.
    static const Typeface& fallback(Font font, int script, char32_t letter);

    // `pixels` is the size; the pen stands `quarters` of a pixel right of a whole one. As `ring` it is the outline
    // around the letter, without the letter itself.
    static const LetterShape& shape(const Typeface& face, uint32_t glyph, float pixels, int quarters, bool ring);
    static void forgetOldShapes();  // keeps memory in bounds: shapes got before may be gone
};

}  // namespace engine
