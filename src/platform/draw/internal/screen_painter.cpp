#include "platform/draw/internal/screen_painter.h"

#include <array>

#include "platform/draw/internal/sprites.h"

namespace engine {

void ScreenPainter::start(const Affine& toPixels, float alpha, bool grey, bool still) {
    toPixels_ = toPixels;
    alpha_ = alpha;
    Vec2 scale = toPixels.scale();
    pixelsPerUnit = std::max(std::abs(scale.x), std::abs(scale.y));
    this->still = still;
    this->grey = grey;
    turn = {};
}

// One axis of a fading clip: narrow steps, the whole middle, and steps again.
struct Step {
    int from, to;
    float alpha;
};
static std::vector<Step> stepsOf(int from, int clearFrom, int clearTo, int to) {
    constexpr int most = 14;
    clearFrom = std::clamp(clearFrom, from, std::max(from, to));
    clearTo = std::clamp(clearTo, clearFrom, std::max(clearFrom, to));
    std::vector<Step> steps;
    auto fade = [&](int edge, int inner) {
        const int length = std::abs(inner - edge), count = std::min(length, most);
        for (int i = 0; i < count; ++i) {
            const int a = edge + (inner - edge) * i / count, b = edge + (inner - edge) * (i + 1) / count;
            steps.push_back({std::min(a, b), std::max(a, b), (float(i) + .5f) / float(count)});
        }
    };
    fade(from, clearFrom);
    if (clearTo > clearFrom) steps.push_back({clearFrom, clearTo, 1});
    fade(to, clearTo);
    return steps;
}

void ScreenPainter::clip(PixelArea area, PixelArea clear) {
    strips_.clear();
    canvas_.clip(area);
    if (area == clear) return;
    for (const Step& x : stepsOf(area.left, clear.left, clear.right, area.right))
        for (const Step& y : stepsOf(area.top, clear.top, clear.bottom, area.bottom))
            strips_.push_back({{x.from, y.from, x.to, y.to}, x.alpha * y.alpha});
}

// From a rectangle's shares, counted from its upper left corner, to pixels. `texels`: the size of the whole texture
// that is to fill it, if it may take the pixels it needs; parts and plain shapes must meet their neighbours instead.
Affine ScreenPainter::onPixels(Rect where, Vec2 texels) const {
    Vec2 size = where.size;
    Affine place = toPixels_ * turn * Affine{size.x, 0, 0, -size.y, {where.corner.x, where.end().y}};
    bool upright = std::abs(place.b) < .01f && std::abs(place.c) < .01f && place.a > 0 && place.d > 0;
    if (!still || !upright) return place;
    // Half pixels are common, and must not fall to either side by a rounding error.
    auto whole = [](float x) { return std::floor(x + .504f); };
    auto extent = [&](float from, float length, float own) {
        return std::abs(length - own) < 1.01f ? own : whole(from + length) - whole(from);
    };
    Vec2 at{whole(place.at.x), whole(place.at.y)};
    return {extent(place.at.x, place.a, texels.x), 0, 0, extent(place.at.y, place.d, texels.y), at};
}

void ScreenPainter::fill(std::span<const Vec2> shares, Rect where, const Texture* texture, Part part, Color color) {
    color.a *= alpha_;
    if (grey) color.r = color.g = color.b = color.r * .3f + color.g * .59f + color.b * .11f;
    bool whole = texture && part.from == Vec2{0, 0} && part.to == Vec2{1, 1};
    Affine place = onPixels(where, whole ? Vec2(texture->width, texture->height) : Vec2{-9, -9});
    float area = std::abs(place.a * place.d - place.b * place.c);
    if (color.a <= 0 || !(area > 1e-3f) || !std::isfinite(area)) return;

    Affine toTexel;
    if (texture) {
        if (grey) texture = &texture->withoutColours();
        Vec2 pixels{std::hypot(place.a, place.b), std::hypot(place.c, place.d)};
        while (texture->width > 1 && texture->width * (part.to.x - part.from.x) > pixels.x * 2 &&
               texture->height * (part.to.y - part.from.y) > pixels.y * 2)
            texture = &texture->half();
        Vec2 size(texture->width, texture->height), from = part.from * size, to = part.to * size;
        if (!whole) from = {std::round(from.x), std::round(from.y)}, to = {std::round(to.x), std::round(to.y)};
        Vec2 step = to - from;
        toTexel = Affine{step.x, 0, 0, step.y, from} * place.inverse();
        // Exactly one texel a pixel, free of rounding errors.
        if (place.b == 0 && place.c == 0 && step == Vec2{place.a, place.d}) toTexel = {1, 0, 0, 1, from - place.at};
    }
    std::array<Vec2, 8> corners;
    std::ranges::transform(shares, corners.begin(), [&](Vec2 share) { return place * share; });
    const std::span shape{corners.data(), shares.size()};
    if (strips_.empty()) canvas_.fill(shape, color, texture, toTexel);
    for (const Strip& strip : strips_) {
        canvas_.clip(strip.area);
        canvas_.fill(shape, color.withAlpha(color.a * strip.alpha), texture, toTexel);
    }
}

static constexpr Vec2 allCorners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};

void ScreenPainter::texture(const Texture& texture, Rect where, Color color, Part part) {
    auto share = [](Vec2 v) { return Vec2{std::clamp(v.x, 0.f, 1.f), std::clamp(v.y, 0.f, 1.f)}; };
    fill(allCorners, where, &texture, {share(part.from), share(part.to)}, color);
}

void ScreenPainter::plain(Rect where, Color color) { fill(allCorners, where, nullptr, {}, color); }

// Two halves, since a shape must be convex: from the top down to the bottom, and from there up again.
void ScreenPainter::pie(const Texture& texture, Rect where, float amount, Color color) {
    // Where the hand stands on the edge of the square after a share of a round, and the corners it passes.
    constexpr Vec2 middle{.5f, .5f};
    auto edge = [&](float share) {
        float angle = share * 6.2831853f;
        Vec2 way{std::sin(angle), -std::cos(angle)};
        return middle + way * (.5f / std::max(std::abs(way.x), std::abs(way.y)));
    };
    constexpr std::pair<float, Vec2> corners[] = {{.125f, {1, 0}}, {.375f, {1, 1}}, {.625f, {0, 1}}, {.875f, {0, 0}}};
    for (float from : {0.f, .5f}) {
        float to = std::min(amount, from + .5f);
        if (to <= from) break;
        std::vector<Vec2> shape{middle, edge(from)};
        for (auto [share, corner] : corners)
            if (share > from && share < to) shape.push_back(corner);
        shape.push_back(edge(to));
        fill(shape, where, &texture, {}, color);
    }
}

const Texture* ScreenPainter::picture(std::string_view sprite, Vec2 size) {
    Affine place = toPixels_ * turn;
    Vec2 pixels{size.x * std::hypot(place.a, place.b), size.y * std::hypot(place.c, place.d)};
    return Sprites::get(sprite, pixels, still);
}

}  // namespace engine
