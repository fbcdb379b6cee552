/*
 * Draws a text into one texture and shows that again until the text, its style, its room or the
 * scale asks for another. paint() takes the layout, which layout() makes anew only when its inputs
 * differ, asks fits() whether the texture still serves, and if not has a Sheet build one. A Sheet
 * does all its work in the constructor: it places the letter shapes, measures their box, then lays
 * shadow, outline and letters into pixels. The layout counts y upwards in units, the sheet
 * downwards in pixels.
 */
#include "platform/text.h"

#include <cmath>

#include "platform/fonts.h"
#include "platform/painter.h"
#include "platform/text_layout.h"
#include "platform/text_tags.h"

namespace engine {

namespace {

constexpr Vec2 shadowShift{.03f, .07f};  // to the right and down, shares of the size: light comes from the upper left
constexpr float largestTexture = 4096;

// Letters and their outlines laid on one another in a picture.
class Sheet {
  public:
    Sheet(const TextLayout& layout, const TextStyle& style, Vec2 middle, float pixelsPerUnit)
        : style_(style), pixelsPerUnit_(pixelsPerUnit), outlined_(style.outline.a > 0), shaded_(style.shadow.a > 0) {
        // Stamps keep the addresses of shapes until draw() is done, so old shapes are dropped
        // here, before the first one is fetched.
        Fonts::forgetOldShapes();
        for (const auto& letter : layout.letters) {
            if (outlined_) stamp(letter, middle, true);
            stamp(letter, middle, false);
        }
        // measure() and draw() both need at least one stamp: the box would keep its start values,
        // and there would be no first letter to take a colour from.
        if (stamps_.empty()) return;
        Vec2 shift = shaded_ ? shadowShift * (style.size * pixelsPerUnit) : Vec2{};
        shadowX_ = int(std::lround(shift.x)), shadowY_ = int(std::lround(shift.y));
        measure();
        draw();
    }

    std::shared_ptr<Texture> texture() const { return stamps_.empty() ? nullptr : Texture::make(width_, height_, pixels_); }
    Rect where() const {
        // The corner is the lower left one, with y turned upwards again: left -10, top -20, 40 by
        // 30 pixels at 2 pixels per unit give the corner (-5, -5) and the size (20, 15).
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
        // Across, a letter stands on the nearest quarter of a pixel. For 10.3 quarters is 41:
        // pixel 10 and the shape drawn for a shift of 1 quarter. Floor, shift and mask also agree
        // left of the origin: -0.3 gives -1, which is pixel -1 and 3 quarters.
        int quarters = int(std::floor(pen.x * 4 + .5f)), x = quarters >> 2, y = int(std::lround(-pen.y));
        const LetterShape& shape =
            Fonts::shape(*letter.face, letter.glyph, letter.size * pixelsPerUnit_, quarters & 3, ring);
        if (shape.width > 0) stamps_.push_back({&shape, x + shape.left, y + shape.top, letter.color, ring});
    }

    void measure() {
        // Beyond any real position, so the first stamp sets all four sides.
        left_ = top_ = 1 << 30;
        int right = -left_, bottom = -top_;
        for (const Stamp& s : stamps_) {
            left_ = std::min(left_, s.x), right = std::max(right, s.x + s.shape->width);
            top_ = std::min(top_, s.y), bottom = std::max(bottom, s.y + s.shape->height);
        }
        // The shadow falls to the right and down only, so it widens the box there and leaves left_
        // and top_ alone. A negative shift would need room on the other sides, or lay() would
        // write outside the pixels.
        width_ = right - left_ + shadowX_, height_ = bottom - top_ + shadowY_;
    }

    void draw() {
        // Seen through, the pixels without words have the colour beside them, so that no edge darkens when it is scaled.
        Color around = outlined_ ? style_.outline : shaded_ ? style_.shadow : stamps_.front().color;
        pixels_.resize(size_t(width_) * height_ * 4);
        Ink ink(around.withAlpha(0));
        for (size_t i = 0; i < pixels_.size(); i += 4) std::copy_n(ink.rgba, 4, &pixels_[i]);
        if (outlined_ || shaded_) {
            LetterShape whole = silhouette();
            // The order matters, as each layer covers the one before: shadow, outline, then the
            // letters.
            if (shaded_) lay(whole, shadowX_, shadowY_, style_.shadow);
            if (outlined_) lay(whole, 0, 0, style_.outline);
        }
        // Rings are already in the silhouette. Laid here one by one, they would cover parts of the
        // letters before them.
        for (const Stamp& s : stamps_)
            if (!s.ring) lay(*s.shape, s.x - left_, s.y - top_, s.color);
    }

    // All letters with their outlines as one shape, so that nothing shows where two of them overlap.
    LetterShape silhouette() const {
        // The box without the shadow's share, so that the same shape can be laid at 0, 0 as the
        // outline and at the shift as the shadow.
        LetterShape all{0, 0, width_ - shadowX_, height_ - shadowY_, {}};
        all.coverage.resize(size_t(all.width) * all.height);
        for (const Stamp& s : stamps_)
            for (int row = 0; row < s.shape->height; ++row) {
                const uint8_t* from = &s.shape->coverage[size_t(row) * s.shape->width];
                uint8_t* to = &all.coverage[size_t(s.y - top_ + row) * all.width + s.x - left_];
                // The larger coverage wins instead of the sum, so a half transparent colour is no
                // denser where shapes overlap.
                std::transform(from, from + s.shape->width, to, to, [](uint8_t a, uint8_t b) { return std::max(a, b); });
            }
        return all;
    }

    struct Ink {
        uint8_t rgba[4];
        explicit Ink(Color c) {
            float parts[] = {c.r, c.g, c.b, c.a};
            std::transform(parts, parts + 4, rgba, [](float p) { return uint8_t(std::lround(std::clamp(p, 0.f, 1.f) * 255)); });
        }
    };

    void lay(const LetterShape& shape, int x, int y, Color color) {
        Ink ink(color);
        for (int row = 0; row < shape.height; ++row) {
            const uint8_t* coverage = &shape.coverage[size_t(row) * shape.width];
            uint8_t* pixel = &pixels_[(size_t(y + row) * width_ + x) * 4];
            for (int i = 0; i < shape.width; ++i, pixel += 4)
                if (coverage[i]) lay(ink, coverage[i], pixel);
        }
    }

    // Lays ink over a pixel whose colour is not multiplied by its alpha, hence the division by the
    // sum. Opaque ink at coverage 128 over an opaque pixel gives over 128, under 127 and sum 255:
    // about half of each colour. The sum can't pass 255, and at 0 the pixel keeps the colour it
    // was filled with.
    static void lay(const Ink& ink, int coverage, uint8_t* pixel) {
        int over = ink.rgba[3] * coverage / 255;
        int under = pixel[3] * (255 - over) / 255, sum = over + under;
        if (sum == 0) return;
        for (int part = 0; part < 3; ++part) pixel[part] = uint8_t((ink.rgba[part] * over + pixel[part] * under) / sum);
        pixel[3] = uint8_t(sum);
    }

    const TextStyle& style_;
    float pixelsPerUnit_;
    bool outlined_, shaded_;
    int left_ = 0, top_ = 0, width_ = 0, height_ = 0, shadowX_ = 0, shadowY_ = 0;
    std::vector<Stamp> stamps_;
    std::vector<uint8_t> pixels_;
};

}  // namespace

// What was laid out and drawn last, and what from.
struct Label::Layout {
    std::string text;
    TextStyle style;
    Rect room;
    TextLayout words;

    std::shared_ptr<Texture> texture;
    Rect where;
    float pixelsPerUnit = 0;      // of the texture
    float lastPixelsPerUnit = 0;  // of the last frame

    // While a label grows or shrinks its texture is stretched, and made anew when it comes to rest.
    bool fits(float now) {
        auto alike = [](float a, float b) { return std::abs(a - b) < .001f * b; };
        // Each call also stores the scale for the next one, so call it just once per paint.
        bool resting = alike(std::exchange(lastPixelsPerUnit, now), now);
        // A texture made at 100 is kept at 120 while the scale still moves, as 100 lies between 72
        // and 204; at the second paint with 120 it is at rest and gets replaced. A new layout has
        // 0 here, which never fits.
        return alike(pixelsPerUnit, now) || (!resting && pixelsPerUnit > now * .6f && pixelsPerUnit < now * 1.7f);
    }
};

Label::Label(std::string text, TextStyle style) : style(style), text_(std::move(text)) {}
Label::~Label() = default;

Label::Layout& Label::layout() {
    Rect room = node().rect();
    // Compared at each call, so the text, the style and the node's size may change freely between
    // frames. A new layout comes without a texture.
    if (!layout_ || layout_->text != text_ || layout_->style != style || layout_->room != room) {
        float last = layout_ ? layout_->lastPixelsPerUnit : 0;
        layout_ = std::make_unique<Layout>(text_, style, room, layOut(text_, style, room.size));
        layout_->lastPixelsPerUnit = last;
    }
    return *layout_;
}

std::string Label::plain() const { return withoutTags(text_); }
Vec2 Label::textSize() { return layout().words.size; }

void Label::paint(Painter& painter) {
    if (text_.empty() || painter.pixelsPerUnit <= 0) return;
    Layout& now = layout();
    Vec2 middle = now.room.middle();
    float longest = std::max(now.words.size.x, now.words.size.y);
    // Words 1000 units wide at 8 pixels per unit would take 8000 pixels, so they are drawn at
    // 4.096 and stretched. Once the limit holds, further growth leaves this value as it is and
    // needs no new texture.
    float pixelsPerUnit = std::min(painter.pixelsPerUnit, largestTexture / longest);
    if (!now.fits(pixelsPerUnit)) {
        Sheet sheet(now.words, style, middle, pixelsPerUnit);
        now.texture = sheet.texture();
        now.where = sheet.where();
        // Also set when there was nothing to stamp, so that a text without visible letters isn't
        // tried again in every frame.
        now.pixelsPerUnit = pixelsPerUnit;
    }
    // The colour is given at each paint and is no part of the layout, so changing it costs no new
    // texture.
    if (now.texture) painter.texture(*now.texture, now.where, color);
    // Icons are not in the texture: they are painted over it each time, and one without a picture
    // is skipped.
    for (const TextLayout::Icon& icon : now.words.icons) {
        Rect where{middle + icon.where.corner, icon.where.size};
        if (const Texture* picture = painter.picture(icon.sprite, where.size)) painter.texture(*picture, where, color);
    }
}

// Lays the text out at each call and keeps nothing, unlike Label::textSize().
Vec2 measureText(const std::string& text, const TextStyle& style, float width) { return layOut(text, style, {width, 0}).size; }

}  // namespace engine
