#include "platform/text/text.h"

#include <cmath>

#include "platform/draw/internal/painter.h"
#include "platform/text/internal/fonts.h"
#include "platform/text/internal/text_layout.h"
#include "platform/text/internal/text_tags.h"

namespace engine {

namespace {

constexpr Vec2 shadowShift{.03f, .07f};  // to the right and down, shares of the size: light comes from the upper left
constexpr float largestTexture = 4096;

// Red, green, blue and alpha in a word, with alpha multiplied in.
uint32_t packed(Color c) {
    auto part = [&](float value) { return uint32_t(std::lround(std::clamp(value, 0.f, 1.f) * 255)); };
    return part(c.r * c.a) | part(c.g * c.a) << 8 | part(c.b * c.a) << 16 | part(c.a) << 24;
}

// All four parts times `amount` of 255.
uint32_t share(uint32_t pixel, uint32_t amount) {
    amount += amount >> 7;
    return ((pixel & 0xff00ff) * amount >> 8 & 0xff00ff) | ((pixel >> 8 & 0xff00ff) * amount & 0xff00ff00);
}

// Letters and their outlines laid on one another in a picture.
class Sheet {
  public:
    Sheet(const TextLayout& layout, const TextStyle& style, Vec2 middle, float pixelsPerUnit)
        : style_(style), pixelsPerUnit_(pixelsPerUnit), outlined_(style.outline.a > 0), shaded_(style.shadow.a > 0) {
        Fonts::forgetOldShapes();
        for (const auto& letter : layout.letters) {
            if (outlined_) stamp(letter, middle, true);
            stamp(letter, middle, false);
        }
        if (stamps_.empty()) return;
        Vec2 shift = shaded_ ? shadowShift * (style.size * pixelsPerUnit) : Vec2{};
        shadowX_ = int(std::lround(shift.x)), shadowY_ = int(std::lround(shift.y));
        measure();
        draw();
    }

    std::shared_ptr<Texture> texture() {
        return stamps_.empty() ? nullptr : std::make_shared<Texture>(width_, height_, std::move(pixels_));
    }
    Rect where() const {
        return {Vec2{float(left_), -float(top_ + height_)} / pixelsPerUnit_,
                Vec2{float(width_), float(height_)} / pixelsPerUnit_};
    }

  private:
    struct Stamp {
        const LetterShape* shape;
        int x, y;  // of its upper left corner, in pixels from the node's origin, y down
        Color color;
        bool ring;
    };

    void stamp(const TextLayout::Letter& letter, Vec2 middle, bool ring) {
        Vec2 pen = (middle + letter.at) * pixelsPerUnit_;
        int quarters = int(std::floor(pen.x * 4 + .5f)), x = quarters >> 2, y = int(std::lround(-pen.y));
        const LetterShape& shape =
            Fonts::shape(*letter.face, letter.glyph, letter.size * pixelsPerUnit_, quarters & 3, ring);
        if (shape.width > 0) stamps_.push_back({&shape, x + shape.left, y + shape.top, letter.color, ring});
    }

    void measure() {
        left_ = top_ = 1 << 30;
        int right = -left_, bottom = -top_;
        for (const Stamp& s : stamps_) {
            left_ = std::min(left_, s.x), right = std::max(right, s.x + s.shape->width);
            top_ = std::min(top_, s.y), bottom = std::max(bottom, s.y + s.shape->height);
        }
        width_ = right - left_ + shadowX_, height_ = bottom - top_ + shadowY_;
    }

    void draw() {
        pixels_.resize(size_t(width_) * height_);
        if (outlined_ || shaded_) {
            LetterShape whole = silhouette();
            if (shaded_) lay(whole, shadowX_, shadowY_, style_.shadow);
            if (outlined_) lay(whole, 0, 0, style_.outline);
        }
        for (const Stamp& s : stamps_)
            if (!s.ring) lay(*s.shape, s.x - left_, s.y - top_, s.color);
    }

    // All letters with their outlines as one shape, so that nothing shows where two of them overlap.
    LetterShape silhouette() const {
        LetterShape all{0, 0, width_ - shadowX_, height_ - shadowY_, {}};
        all.coverage.resize(size_t(all.width) * all.height);
        for (const Stamp& s : stamps_)
            for (int row = 0; row < s.shape->height; ++row) {
                const uint8_t* from = &s.shape->coverage[size_t(row) * s.shape->width];
                uint8_t* to = &all.coverage[size_t(s.y - top_ + row) * all.width + s.x - left_];
                for (int i = 0; i < s.shape->width; ++i) to[i] = std::max(to[i], from[i]);
            }
        return all;
    }

    void lay(const LetterShape& shape, int x, int y, Color color) {
        uint32_t ink = packed(color);
        for (int row = 0; row < shape.height; ++row) {
            const uint8_t* coverage = &shape.coverage[size_t(row) * shape.width];
            uint32_t* pixels = &pixels_[size_t(y + row) * width_ + x];
            for (int i = 0; i < shape.width; ++i) {
                if (coverage[i] == 0) continue;
                uint32_t over = share(ink, coverage[i]);
                pixels[i] = over + share(pixels[i], 255 - (over >> 24));
            }
        }
    }

    const TextStyle& style_;
    float pixelsPerUnit_;
    bool outlined_, shaded_;
    int left_ = 0, top_ = 0, width_ = 0, height_ = 0, shadowX_ = 0, shadowY_ = 0;
    std::vector<Stamp> stamps_;
    std::vector<uint32_t> pixels_;  // as a Texture has them
};

}  // namespace

// What was laid out and drawn last, and what it was made from.
struct Label::Layout {
    std::string text;
    TextStyle style;
    Rect room;
    std::string language;
    TextLayout words;

    std::shared_ptr<Texture> texture;
    Rect where;
    float pixelsPerUnit = 0;  // of the texture, 0 for none yet

    // While a label grows or shrinks its texture is stretched, and made anew when it comes to rest.
    bool isDrawnFor(float now, bool still) const {
        return std::abs(pixelsPerUnit - now) < .001f * now || (!still && pixelsPerUnit > .7f * now);
    }
};

Label::Label(std::string text, TextStyle style) : style(style), text_(std::move(text)) {}
Label::~Label() = default;

Label::Layout& Label::layout() {
    Rect room = node().rect();
    TextStyle style = this->style;
    if (mirrored_ && style.align != Align::middle)
        style.align = style.align == Align::left ? Align::right : Align::left;
    if (!layout_ || layout_->text != text_ || layout_->style != style || layout_->room != room ||
        layout_->language != textLanguage()) {
        layout_ = std::make_unique<Layout>(text_, style, room, textLanguage(), layOut(text_, style, room.size));
    }
    return *layout_;
}

std::string Label::plain() const { return withoutTags(text_); }
Vec2 Label::textSize() { return layout().words.size; }

void Label::paint(Painter& painter) {
    if (text_.empty() || painter.pixelsPerUnit <= 0) return;
    Layout& now = layout();
    Vec2 middle = now.room.middle();
    // What opens by growing from nothing is drawn at once as large as it will be.
    float pixelsPerUnit = painter.pixelsPerUnit;
    if (!painter.still) pixelsPerUnit = std::max(pixelsPerUnit, Drawing::shape().pixelsPerUnit());
    pixelsPerUnit = std::min(pixelsPerUnit, largestTexture / std::max(now.words.size.x, now.words.size.y));
    if (!now.isDrawnFor(pixelsPerUnit, painter.still)) {
        Sheet sheet(now.words, style, middle, pixelsPerUnit);
        now.texture = sheet.texture();
        now.where = sheet.where();
        now.pixelsPerUnit = pixelsPerUnit;
    }
    if (now.texture) painter.texture(*now.texture, now.where, color);
    for (const TextLayout::Icon& icon : now.words.icons) {
        Rect where{middle + icon.where.corner, icon.where.size};
        if (const Texture* picture = painter.picture(icon.sprite, where.size)) painter.texture(*picture, where, color);
    }
}

Vec2 measureText(const std::string& text, const TextStyle& style, float width) {
    return layOut(text, style, {width, 0}).size;
}

}  // namespace engine
