// Points, colours and placements. Lengths are design units: the screen is 1136 x 640 of them, x to the right, y up.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

inline constexpr float worldUnit = 100;  // design units in one world unit

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    Vec2 operator*(float f) const { return {x * f, y * f}; }
    Vec2 operator/(float f) const { return {x / f, y / f}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    bool operator==(const Vec2&) const = default;
    float length() const { return std::sqrt(x * x + y * y); }
};

inline float lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vec2 lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }

// The point at most `step` nearer to `to`; lands exactly.
inline Vec2 moveTowards(Vec2 from, Vec2 to, float step) {
    Vec2 way = to - from;
    float length = way.length();
    return length <= step || length == 0 ? to : from + way * (step / length);
}

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    // 0xrrggbb
    static constexpr Color hex(uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    Color operator+(Color o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
    bool operator==(const Color&) const = default;
};

inline Color lerp(Color a, Color b, float t) {
    return {lerp(a.r, b.r, t), lerp(a.g, b.g, t), lerp(a.b, b.b, t), lerp(a.a, b.a, t)};
}

// An upright rectangle by its lower left corner.
struct Rect {
    Vec2 corner, size;

    static Rect around(Vec2 middle, Vec2 size) { return {middle - size / 2, size}; }
    Vec2 middle() const { return corner + size / 2; }
    Vec2 end() const { return corner + size; }
    bool contains(Vec2 p) const { return p.x >= corner.x && p.y >= corner.y && p.x <= end().x && p.y <= end().y; }
    Rect common(const Rect& o) const {  // of both; without size where they don't meet
        Vec2 low{std::max(corner.x, o.corner.x), std::max(corner.y, o.corner.y)};
        Vec2 high{std::min(end().x, o.end().x), std::min(end().y, o.end().y)};
        return {low, {std::max(0.f, high.x - low.x), std::max(0.f, high.y - low.y)}};
    }
    bool operator==(const Rect&) const = default;
};

// A placement: turn, stretch and move. Angles are degrees, counter-clockwise.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1;  // x' = a x + c y + x0, y' = b x + d y + y0
    Vec2 at;

    static Affine of(Vec2 at, float degrees, Vec2 scale) {
        if (degrees == 0) return {scale.x, 0, 0, scale.y, at};
        float angle = degrees * 0.017453292519943295f, s = std::sin(angle), k = std::cos(angle);
        return {k * scale.x, s * scale.x, -s * scale.y, k * scale.y, at};
    }
    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + at.x, b * p.x + d * p.y + at.y}; }
    Affine operator*(const Affine& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b, a * o.c + c * o.d, b * o.c + d * o.d, *this * o.at};
    }
    Affine inverse() const {
        float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, {}};  // stretched to nothing: everything lies at the origin
        Affine i{d / det, -b / det, -c / det, a / det, {}};
        i.at = -(i * at);
        return i;
    }
    float degrees() const { return std::atan2(b, a) * 57.29577951308232f; }
    Vec2 scale() const {
        float x = std::sqrt(a * a + b * b), det = a * d - b * c;
        return {x, x == 0 ? std::sqrt(c * c + d * d) : det / x};
    }
    Rect around(const Rect& r) const {  // the upright rectangle around a placed one
        Vec2 middle = *this * r.middle();
        return Rect::around(
            middle, {std::abs(a) * r.size.x + std::abs(c) * r.size.y, std::abs(b) * r.size.x + std::abs(d) * r.size.y});
    }
    bool operator==(const Affine&) const = default;
};

}  // namespace engine
