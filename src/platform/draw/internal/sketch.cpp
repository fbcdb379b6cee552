/*
 * Records each fill with the clip then in force, and folds a hash of it into the 16-pixel squares
 * it reaches. Comparing those hashes with another sketch's gives the areas that differ, and
 * replaying the list into a real canvas draws such an area again. Order counts in both: shapes are
 * replayed as they came, and the same shapes stacked otherwise give other hashes.
 */
#include "platform/draw/internal/sketch.h"

#include <bit>
#include <cmath>

namespace engine {

static constexpr int tile = 16;  // pixels
static int tilesFor(int pixels) { return (pixels + tile - 1) / tile; }

static uint64_t mixed(uint64_t hash, uint64_t more) { return (std::rotl(hash, 23) ^ more) * 0x9e3779b97f4a7c15; }
template <class Value>
static uint64_t hashOf(std::span<const Value> values) {
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(values.data()), values.size_bytes()});
}

Sketch::Sketch(int width, int height)
    : whole_{0, 0, width, height},
      clip_(whole_),
      columns_(tilesFor(width)),
      tiles_(size_t(columns_) * tilesFor(height)) {}

void Sketch::clear() {
    shapes_.clear();
    std::ranges::fill(tiles_, 0);
    clip_ = whole_;
}

void Sketch::fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) {
    auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    auto [top, bottom] = std::ranges::minmax(corners, {}, &Vec2::y);
    auto pixel = [](float at) { return int(std::floor(std::clamp(at, -1e6f, 1e6f))); };
    // Right and bottom are exclusive, hence the + 1: corners from 3.2 to 7.5 reach from 3 to 8.
    PixelArea reach = clip_.common({pixel(left.x), pixel(top.y), pixel(right.x) + 1, pixel(bottom.y) + 1});
    if (reach.empty()) return;

    // There is room for eight corners, so callers must pass no more, and a texture must be owned
    // by a shared_ptr.
    Shape shape{{}, corners.size(), color, texture ? texture->shared_from_this() : nullptr, toTexel, clip_, reach};
    std::ranges::copy(corners, shape.corners.begin());
    shapes_.push_back(std::move(shape));

    uint64_t hash = reinterpret_cast<uintptr_t>(texture);
    for (uint64_t part :
         {hashOf(corners), hashOf<Color>({&color, 1}), hashOf<Affine>({&toTexel, 1}), hashOf<PixelArea>({&reach, 1})})
        hash = mixed(hash, part);
    // A reach from 10 to 40 touches columns 0, 1 and 2, since tilesFor(40) is 3.
    for (int row = reach.top / tile; row < tilesFor(reach.bottom); ++row)
        for (int column = reach.left / tile; column < tilesFor(reach.right); ++column) {
            uint64_t& square = tiles_[size_t(row * columns_ + column)];
            square = mixed(square, hash);
        }
}

// Changed squares side by side make a strip, and equal strips below each other an area.
std::vector<PixelArea> Sketch::changesSince(const Sketch& before) const {
    // Sketches of different sizes have squares that don't correspond, so everything counts as
    // changed.
    if (whole_ != before.whole_) return {whole_};
    std::vector<PixelArea> areas;
    for (int row = 0; row < tilesFor(whole_.bottom); ++row) {
        auto changed = [&](int column) {
            return column < columns_ &&
                   tiles_[size_t(row * columns_ + column)] != before.tiles_[size_t(row * columns_ + column)];
        };
        for (int column = 0; column < columns_; ++column) {
            if (!changed(column)) continue;
            const int first = column;
            while (changed(column)) ++column;
            // The last squares may stick out of the picture: at a width of 100 the seventh ends at
            // 112 and is cut back.
            PixelArea strip = whole_.common({first * tile, row * tile, column * tile, (row + 1) * tile});
            auto above = std::ranges::find_if(areas, [&](const PixelArea& area) {
                return area.bottom == strip.top && area.left == strip.left && area.right == strip.right;
            });
            if (above == areas.end())
                areas.push_back(strip);
            else
                above->bottom = strip.bottom;
        }
    }
    return areas;
}

void Sketch::drawOn(Canvas& canvas, PixelArea area) const {
    PixelArea clip = area;
    canvas.clip(clip);
    canvas.clear();
    for (const Shape& shape : shapes_) {
        if (area.common(shape.reach).empty()) continue;
        if (PixelArea wanted = area.common(shape.clip); wanted != clip) canvas.clip(clip = wanted);
        canvas.fill({shape.corners.data(), shape.cornerCount}, shape.color, shape.texture.get(), shape.toTexel);
    }
}

}  // namespace engine
