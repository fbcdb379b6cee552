// Words on the screen, in any of the 32 languages the game knows, shaped, joined and turned right to left as their
// script wants.
//
// A text may hold tags: <color=#ff8800>..</color> (or a name from the art direction: green), <size=40>..</size>,
// <size=150%>..</size> and <icon=art/ui/icons/coin>. What stands in <spare>..</spare> is left out where the whole text
// would have to shrink for it. A line break is "\n". Long texts wrap in their node's rectangle.
#pragma once
#include <memory>
#include <string>

#include "platform/draw/draw.h"

namespace engine {

// Cherry Bomb for headings and numbers, Dosis for all else; others step in per script.
enum class Font { heading, body };
enum class Align { left, middle, right };

struct TextStyle {
    Font font = Font::body;
    float size = 22;
    Color color = Color::hex(0x5b2e12);
    Color outline{0, 0, 0, 0};  // none when transparent; 9 percent of the size thick
    Color shadow{0, 0, 0, 0};
    Align align = Align::middle;
    bool wrap = true;
    float smallest = 0;  // when set, the text shrinks to this size at most to fit its rectangle
    float lineGap = 1;   // a share of the font's own line height
    bool operator==(const TextStyle&) const = default;
};

namespace style {  // the game's own, from the art direction
inline constexpr Color gold = Color::hex(0xffd23e);
// On colours and on dark ground.
inline TextStyle heading(float size = 36, Color color = Color::hex(0xffffff)) {
    return {
        .font = Font::heading, .size = size, .color = color, .outline = Color::hex(0x5b2e12), .smallest = size * .5f};
}
inline TextStyle body(float size = 22, Color color = Color::hex(0x5b2e12)) {
    return {.size = size, .color = color, .smallest = size * .6f};
}
inline TextStyle caption(float size = 20) { return body(size, Color::hex(0x8a4a1a)); }
// A heading on paper, where white or gold would be read by its outline alone. The pale rim sets it off from a picture.
inline TextStyle onPaper(float size, Color color = Color::hex(0x5b2e12)) {
    TextStyle type = heading(size, color);
    type.outline = Color::hex(0xfffaf0);
    return type;
}
inline TextStyle amount(float size) { return onPaper(size, Color::hex(0x9a3d08)); }
inline TextStyle left(TextStyle type) {
    type.align = Align::left;
    return type;
}
}  // namespace style

class Label : public Graphic {
  public:
    explicit Label(std::string text = {}, TextStyle style = {});
    ~Label() override;
    TextStyle style;

    const std::string& text() const { return text_; }
    void set(std::string text) { text_ = std::move(text); }
    std::string plain() const;  // without tags
    Vec2 textSize();            // as laid out now, in units
    void paint(Painter& painter) override;

  private:
    struct Layout;
    Layout& layout();
    std::string text_;
    std::unique_ptr<Layout> layout_;
};

// The player's language by its ISO code. It settles what the letters alone don't: the shapes of Chinese characters in
// Japanese, where a line begins that mixes Arabic and Latin words, and which fonts do for the whole language.
void setTextLanguage(const std::string& code);

// For words that players write: shown as they stand, whatever tags they hold.
std::string literally(std::string_view words);

// The size that `text` takes when it may be `width` wide (0: one line).
Vec2 measureText(const std::string& text, const TextStyle& style, float width = 0);

}  // namespace engine
