#include "devtools/legibility.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "core/engine.h"
#include "core/services/tester_mode.h"
#include "devtools/marked_texts.h"
#include "platform/draw/soft_clip.h"
#include "platform/text/text_fit.h"

namespace {

// Sizes in the same units.
constexpr float large = 24;      // does with less contrast
constexpr float veryLarge = 36;  // is read by a dark outline alone

// As the eye takes it, from 0 for black to 1 for white.
float brightness(Color color) {
    auto linear = [](float part) { return part <= .04045f ? part / 12.92f : std::pow((part + .055f) / 1.055f, 2.4f); };
    return .2126f * linear(color.r) + .7152f * linear(color.g) + .0722f * linear(color.b);
}
float contrast(float light, float dark) { return (light + .05f) / (dark + .05f); }  // 1 for none, 21 at most

// What lies beneath the words.
class Ground {
  public:
    float brightnessUnder(Rect place) const {
        const ScreenShape shape = Drawing::shape();
        const float scale = shape.pixelsPerUnit();
        auto column = [&](float x) { return std::clamp(int(float(shape.width) / 2 + x * scale), 0, shape.width); };
        auto row = [&](float y) { return std::clamp(int(float(shape.height) / 2 - y * scale), 0, shape.height); };
        float sum = 0, count = 0;
        for (int y = row(place.end().y); y < row(place.corner.y); ++y)
            for (int x = column(place.corner.x); x < column(place.end().x); ++x, ++count) {
                const uint32_t pixel = pixels_[size_t(y) * size_t(shape.width) + size_t(x)];
                sum += brightness(Color::hex((pixel & 255) << 16 | (pixel & 0xff00) | (pixel >> 16 & 255)));
            }
        return sum / std::max(count, 1.f);
    }

  private:
    std::vector<uint32_t> pixels_ =
        Drawing::pixels([](const Graphic& graphic) { return !dynamic_cast<const Label*>(&graphic); });
};

// An outline only helps where the ground is on its side: white letters with a dark rim on a colour, not on paper.
bool standsOut(const TextInk& ink, const TextStyle& style, float size, float ground) {
    const float letters = brightness(ink.color);
    if (style.outline.a == 0)
        return contrast(std::max(letters, ground), std::min(letters, ground)) >= (size < large ? 4.5f : 3);
    const bool light = letters > brightness(style.outline);
    if (size >= (light ? veryLarge : large)) return true;  // a pale rim carries dark letters sooner than the reverse
    return (light ? contrast(letters, ground) : contrast(ground, letters)) >= 1.3f;
}

// Under a curtain, a popup or a bubble.
bool isCovered(Rect place, std::span<const Drawing::Shown> above) {
    return std::ranges::any_of(above, [&](const Drawing::Shown& it) {
        Rect own = it.place.around(it.node->rect()).common(it.clip);
        own = Rect::around(own.middle(), own.size + Vec2{2, 2});
        return it.seen() && !dynamic_cast<Label*>(it.graphic) && own.contains(place.corner) &&
               own.contains(place.end());
    });
}

}  // namespace

std::string illegibleWords() {
    if (CheckQOR_STORE::IsTester()) return "";
    const std::vector<Drawing::Shown> shown = Drawing::shown();
    const Ground ground;
    for (size_t i = 0; i < shown.size(); ++i) {
        const Drawing::Shown& it = shown[i];
        auto* label = dynamic_cast<Label*>(it.graphic);
        const float scale = std::sqrt(std::abs(it.place.a * it.place.d - it.place.b * it.place.c));
        if (!label || !it.seen() || it.grey) continue;
        if (scale < .5f || it.alpha * label->color.a < .9f) continue;  // it comes or goes
        const Rect room = it.node->rect(), screen = clearPartOf(it.clip).common(Rect::around({}, Screen::visible()));
        for (const TextInk& ink : inksOf(label->text(), label->style, room.size)) {
            const Rect place = it.place.around({room.middle() + ink.where.corner, ink.where.size}).common(screen);
            const float size = ink.size * scale;
            if (place.size.x * place.size.y == 0 || isCovered(place, std::span(shown).subspan(i + 1))) continue;
            const char* fault = size < smallestLetters                                              ? "small"
                                : standsOut(ink, label->style, size, ground.brightnessUnder(place)) ? nullptr
                                                                                                    : "faint";
            if (fault) return "\"" + withoutMarks(label->plain()) + "\" is too " + fault;
        }
    }
    return "";
}
