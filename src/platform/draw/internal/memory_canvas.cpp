// Draws textured shapes into memory, with smooth texels between pixels. All colours have their alpha multiplied in.
#include <array>
#include <cstring>
#include <optional>

#include "platform/draw/internal/canvas.h"

namespace engine {

// Two pixels' channels side by side, each with room to be multiplied by up to 256.
using Lanes = uint16_t __attribute__((vector_size(16)));
using Bytes = uint8_t __attribute__((vector_size(8)));

static Lanes lanesOf(const uint32_t* twoPixels) {
    Bytes bytes;
    std::memcpy(&bytes, twoPixels, sizeof bytes);
    return __builtin_convertvector(bytes, Lanes);
}
static void put(uint32_t* twoPixels, Lanes lanes) {
    Bytes bytes = __builtin_convertvector(lanes, Bytes);
    std::memcpy(twoPixels, &bytes, sizeof bytes);
}

static void layTwo(uint32_t* under, const uint32_t* over) {
    if ((over[0] & over[1]) >= 0xff000000) {
        under[0] = over[0], under[1] = over[1];
    } else if (over[0] | over[1]) {
        Lanes top = lanesOf(over), alpha = __builtin_shufflevector(top, top, 3, 3, 3, 3, 7, 7, 7, 7);
        put(under, top + (lanesOf(under) * (256 - alpha - (alpha >> 7)) >> 8));
    }
}

static void layRow(uint32_t* under, const uint32_t* over, int count) {
    for (; count >= 2; under += 2, over += 2, count -= 2) layTwo(under, over);
    if (count == 0) return;
    uint32_t last[] = {*under, 0}, top[] = {*over, 0};
    layTwo(last, top);
    *under = last[0];
}

void MemoryCanvas::clear() {
    for (int y = clip_.top; y < clip_.bottom; ++y)
        std::fill_n(&pixels[size_t(y) * width + clip_.left], clip_.right - clip_.left, 0xff000000);
}

// The first pixel whose middle lies right of (or below) an edge, so that neighbours share none and leave none out.
// Edges on a pixel's middle are common, and the neighbours' rounding errors must not part there.
static int firstPixel(float edge) { return int(std::ceil(std::clamp(edge, -1e6f, 1e6f) - .504f)); }

// `row(x, y, end)` gives the texels for a row of pixels, and may make it shorter.
template <class Row>
void MemoryCanvas::fillRows(std::span<const Vec2> corners, const Row& row) {
    auto [high, low] = std::ranges::minmax(corners, {}, &Vec2::y);
    int last = std::min(firstPixel(low.y), clip_.bottom);
    for (int y = std::max(firstPixel(high.y), clip_.top); y < last; ++y) {
        float middle = y + .5f, from = 1e9f, to = -1e9f;
        for (size_t i = 0; i < corners.size(); ++i) {
            Vec2 a = corners[i], b = corners[i + 1 == corners.size() ? 0 : i + 1];
            if ((a.y > middle) == (b.y > middle)) continue;
            float x = a.x + (b.x - a.x) * ((middle - a.y) / (b.y - a.y));
            from = std::min(from, x), to = std::max(to, x);
        }
        int x = std::max(firstPixel(from), clip_.left), end = std::min(firstPixel(to), clip_.right);
        if (x >= end) continue;
        const uint32_t* texels = row(x, y, end);
        if (x < end) layRow(&pixels[size_t(y) * width + x], texels, end - x);
    }
}

// What two neighbours give to a place between them, in 1/256 of their way: for pixels side by side, and for rows.
struct Blend {
    Lanes across, upper, lower;
};
static const auto blends = [] {
    std::array<Blend, 256> all;
    for (uint16_t i = 0; i < 256; ++i) {
        const uint16_t rest = 256 - i;
        all[i] = Blend{Lanes{rest, rest, rest, rest, i, i, i, i}, Lanes{} + rest, Lanes{} + i};
    }
    return all;
}();

// Between the four nearest texels, two of which lie side by side; places are counted in 1/65536 of a texel.
static void smoothRow(const Texture& t, const Affine& toTexel, int x, int y, std::span<uint32_t> row) {
    Vec2 start = toTexel * Vec2{x + .5f, y + .5f} - Vec2{.5f, .5f};
    int64_t u = int64_t(start.x * 65536.), v = int64_t(start.y * 65536.);
    const int du = int(toTexel.a * 65536), dv = int(toTexel.b * 65536);
    const int64_t right = ((t.width - 1) << 16) - 1, bottom = std::max(((t.height - 1) << 16) - 1, 0);
    const int below = t.height > 1 ? t.width : 0;
    const uint32_t* texels = t.pixels.data();
    for (uint32_t& pixel : row) {
        int atX = int(std::clamp<int64_t>(u, 0, right)), atY = int(std::clamp<int64_t>(v, 0, bottom));
        u += du, v += dv;
        const uint32_t* texel = texels + size_t(atY >> 16) * t.width + (atX >> 16);
        uint64_t upper, lower;
        std::memcpy(&upper, texel, 8), std::memcpy(&lower, texel + below, 8);
        if (!(upper | lower)) {
            pixel = 0;
            continue;
        }
        const Blend& down = blends[atY >> 8 & 255];
        Lanes column = (lanesOf(texel) * down.upper + lanesOf(texel + below) * down.lower) >> 8;
        Lanes shares = column * blends[atX >> 8 & 255].across;
        Lanes sum = (shares + __builtin_shufflevector(shares, shares, 4, 5, 6, 7, 4, 5, 6, 7)) >> 8;
        uint32_t both[2];
        put(both, sum);
        pixel = both[0];
    }
}

// The same where the whole row lies between the same two rows of texels, as in all that isn't turned, and twice as
// fast: each texel is blended with the one below it once, for all pixels that it gives to.
static void levelRow(const Texture& t, const Affine& toTexel, int x, int y, std::span<uint32_t> row) {
    static std::vector<uint32_t> blended;
    const Vec2 start = toTexel * Vec2{x + .5f, y + .5f} - Vec2{.5f, .5f};
    const int64_t right = ((t.width - 1) << 16) - 1, bottom = std::max(((t.height - 1) << 16) - 1, 0);
    const int64_t u = int64_t(start.x * 65536.), du = std::lround(toTexel.a * 65536);
    const int atY = int(std::clamp<int64_t>(int64_t(start.y * 65536.), 0, bottom));
    auto columnAt = [&](int64_t place) { return int(std::clamp<int64_t>(place, 0, right)); };
    const int64_t end = u + du * int64_t((row.size() + 1) & ~size_t(1));  // pixels are made by twos
    const int first = std::min(columnAt(u), columnAt(end)) >> 16,
              last = (std::max(columnAt(u), columnAt(end)) >> 16) + 1;

    const uint32_t* upper = &t.pixels[size_t(atY >> 16) * t.width + first];
    const uint32_t* lower = upper + (t.height > 1 ? t.width : 0);
    const Blend& down = blends[atY >> 8 & 255];
    const int count = last - first + 1;
    blended.resize(std::max(blended.size(), size_t(count)));
    for (int i = 0; i < count; i += 2) {
        const int pair = std::min(i, count - 2);  // none beyond the last
        put(&blended[size_t(pair)], (lanesOf(upper + pair) * down.upper + lanesOf(lower + pair) * down.lower) >> 8);
    }

    int64_t at = u;
    for (size_t i = 0; i < row.size(); i += 2, at += 2 * du) {
        const int one = columnAt(at), two = columnAt(at + du);
        const Lanes a = lanesOf(&blended[size_t((one >> 16) - first)]),
                    b = lanesOf(&blended[size_t((two >> 16) - first)]);
        const Lanes left = __builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11),
                    next = __builtin_shufflevector(a, b, 4, 5, 6, 7, 12, 13, 14, 15);
        const uint16_t f = one >> 8 & 255, g = two >> 8 & 255;
        const Lanes share{f, f, f, f, g, g, g, g};
        put(&row[i], (left * (256 - share) + next * share) >> 8);
    }
}

// Leaves out the ends of a row of pixels that lie on nothing but transparent texels. A pixel takes from four of them.
static void narrow(const Texture& t, const Affine& toTexel, int& x, int y, int& end) {
    if (toTexel.b != 0 || toTexel.a <= 0) return;
    const Vec2 start = toTexel * Vec2{x + .5f, y + .5f} - Vec2{.5f, .5f};
    const int row = int(std::clamp(std::floor(start.y), 0.f, float(t.height - 1)));
    const auto upper = t.seen(row), lower = t.seen(std::min(row + 1, t.height - 1));
    if (!upper.second && !lower.second) {
        end = x;
        return;
    }
    const int from = !upper.second ? lower.first : !lower.second ? upper.first : std::min(upper.first, lower.first);
    const int to = std::max(upper.second, lower.second), first = x;
    auto pixelAt = [&](int texel) { return float(first) + (float(texel) - start.x) / toTexel.a; };
    if (from > 0) x = std::clamp(int(std::floor(pixelAt(from - 1))), x, end);
    if (to < t.width) end = std::clamp(int(std::ceil(pixelAt(to))) + 1, x, end);
}

static uint16_t strengthOf(float share) { return uint16_t(std::clamp(share, 0.f, 1.f) * 256 + .5f); }

void MemoryCanvas::fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) {
    uint16_t alpha = strengthOf(color.a), red = strengthOf(color.r * color.a), green = strengthOf(color.g * color.a),
             blue = strengthOf(color.b * color.a);
    const Lanes tint{red, green, blue, alpha, red, green, blue, alpha};
    auto tinted = [&](std::span<uint32_t> row) {
        for (size_t i = 0; i < row.size(); i += 2) put(&row[i], lanesOf(&row[i]) * tint >> 8);
    };
    row_.resize(width + 1);  // pixels are worked on by twos
    if (!texture) {
        std::span<uint32_t> row(row_.data(), size_t(std::max(clip_.right - clip_.left, 0) + 1) & ~1u);
        std::ranges::fill(row, 0xffffffff);
        tinted(row);
        return fillRows(corners, [&](int, int, int) -> const uint32_t* { return row_.data(); });
    }
    std::optional<Texture> wider;
    if (texture->width == 1) {
        std::vector<uint32_t> twice;
        for (uint32_t texel : texture->pixels) twice.insert(twice.end(), 2, texel);
        texture = &wider.emplace(2, texture->height, std::move(twice));
    }
    bool plain = alpha == 256 && red == 256 && green == 256 && blue == 256;
    Vec2 offset = toTexel.at;
    bool exact = toTexel == Affine{1, 0, 0, 1, {std::round(offset.x), std::round(offset.y)}};
    fillRows(corners, [&](int& x, int y, int& end) -> const uint32_t* {
        narrow(*texture, toTexel, x, y, end);
        const int count = end - x;
        if (count <= 0) return nullptr;
        int column = x + int(offset.x), row = y + int(offset.y);
        bool inside = column >= 0 && column + count <= texture->width && row >= 0 && row < texture->height;
        if (exact && inside) {
            const uint32_t* texels = &texture->pixels[size_t(row) * texture->width + column];
            if (plain) return texels;
            std::copy_n(texels, count, row_.begin());
        } else {
            (toTexel.b == 0 ? levelRow : smoothRow)(*texture, toTexel, x, y, {row_.data(), size_t(count)});
        }
        if (!plain) tinted({row_.data(), size_t(count + 1) & ~1u});
        return row_.data();
    });
}

}  // namespace engine
