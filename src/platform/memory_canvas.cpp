// Draws textured shapes into memory, with smooth texels between pixels. All colours have their alpha multiplied in.
#include "platform/canvas.h"

namespace engine {

// A colour's four channels side by side with room to multiply each by up to 256.
static uint64_t spread(uint32_t p) { return (uint64_t(p & 0xff00ff00) << 24) | (p & 0x00ff00ff); }
// Brings the two upper lanes back between the lower ones. The lanes must be masked before, or
// their remains would mix with the neighbours.
static uint32_t packed(uint64_t lanes) { return uint32_t(lanes | lanes >> 24); }
static constexpr uint64_t lanes = 0x00ff00ff00ff00ff;

// `strength` runs from 0 to 256, and 256 changes nothing. A channel of 200 at 128 becomes 200 *
// 128 >> 8 = 100. At most 255 * 256 fits a lane's 16 bits, so none spills into the next.
static uint32_t faded(uint32_t p, uint32_t strength) { return packed(spread(p) * strength >> 8 & lanes); }

static void lay(uint32_t& under, uint32_t p) {
    // What lies under shines through by the rest of the alpha. The shift takes one more away from
    // 128 up, which stretches 0 to 255 over 0 to 256: alpha 0 leaves 256, 128 leaves 127, 254
    // leaves 1. As no channel of `p` exceeds its alpha, the sum stays within 255.
    uint32_t alpha = p >> 24;
    if (alpha == 255)
        under = p;
    else if (p)
        under = p + faded(under, 256 - alpha - (alpha >> 7));
}

// Opaque black: alpha is the highest byte.
void MemoryCanvas::clear() { std::ranges::fill(pixels, 0xff000000); }

// Cut to the picture, because fillRows() writes wherever these bounds allow. Bounds that cross
// leave nothing to draw.
void MemoryCanvas::clip(int left, int top, int right, int bottom) {
    left_ = std::max(left, 0), top_ = std::max(top, 0);
    right_ = std::min(right, width), bottom_ = std::min(bottom, height);
}

// The first pixel whose middle lies right of (or below) an edge, so that neighbours share none and leave none out.
static int firstPixel(float edge) { return int(std::ceil(std::clamp(edge, -1e6f, 1e6f) - .5f)); }

// `texels(x, y)` gives a function that returns one texel after the other along the row.
template <class Texels>
void MemoryCanvas::fillRows(std::span<const Vec2> corners, const Texels& texels) {
    // Needs at least one corner. `high` is the smaller y, since rows count downward.
    auto [high, low] = std::ranges::minmax(corners, {}, &Vec2::y);
    int last = std::min(firstPixel(low.y), bottom_);
    // A shape from 10.2 to 12.5 fills rows 10 and 11, and one that starts at 12.5 goes on with row
    // 12.
    for (int y = std::max(firstPixel(high.y), top_); y < last; ++y) {
        // An empty span to begin with. A row gets one span between its outermost crossings, so the
        // corners must go around a convex shape.
        float middle = y + .5f, from = 1e9f, to = -1e9f;
        for (size_t i = 0; i < corners.size(); ++i) {
            Vec2 a = corners[i], b = corners[i + 1 == corners.size() ? 0 : i + 1];
            // The edge doesn't cross this row's middle. Level edges end here, too, so the division
            // below is never by zero.
            if ((a.y > middle) == (b.y > middle)) continue;
            float x = a.x + (b.x - a.x) * ((middle - a.y) / (b.y - a.y));
            from = std::min(from, x), to = std::max(to, x);
        }
        int x = std::max(firstPixel(from), left_), end = std::min(firstPixel(to), right_);
        if (x >= end) continue;
        // Started at the clipped x, so cutting off the left side doesn't shift the texture.
        auto next = texels(x, y);
        for (uint32_t *p = &pixels[size_t(y) * width + x], *rowEnd = p + (end - x); p < rowEnd; ++p) lay(*p, next());
    }
}

// Texels that fall exactly on pixels.
static auto exactly(const Texture& t, int right, int down) {
    return [&t, right, down](int x, int y) {
        int row = std::clamp(y + down, 0, t.height - 1), column = std::clamp(x + right, 0, t.width - 1);
        return [texel = &t.pixels[size_t(row) * t.width + column]]() mutable { return *texel++; };
    };
}

// Between the four nearest texels; places are counted in 1/65536 of a texel.
static auto smoothly(const Texture& t, const Affine& toTexel) {
    return [&t, toTexel](int x, int y) {
        // A texel's middle lies at .5; taking half away makes whole numbers stand for middles.
        // Pixel 0 without any shift then gives 0, texel 0 unmixed.
        Vec2 start = toTexel * Vec2{x + .5f, y + .5f} - Vec2{.5f, .5f};
        return [texels = t.pixels.data(), width = t.width, right = (t.width - 1) << 16, bottom = (t.height - 1) << 16,
                u = int64_t(start.x * 65536.), v = int64_t(start.y * 65536.), du = int(toTexel.a * 65536),
                dv = int(toTexel.b * 65536)]() mutable -> uint32_t {
            // Beyond the border the outermost texel goes on. `u` and `v` have 64 bits because they
            // may run far outside before they are clamped.
            int x = int(std::clamp<int64_t>(u, 0, right)), y = int(std::clamp<int64_t>(v, 0, bottom));
            u += du, v += dv;
            const uint32_t* upper = texels + size_t(y >> 16) * width + (x >> 16);
            const uint32_t* lower = y < bottom ? upper + width : upper;
            // In the last column and row a texel is its own neighbour, so nothing is read past the
            // pixels.
            int beside = x < right;
            uint32_t a = upper[0], b = upper[beside], c = lower[0], d = lower[beside];
            if (!(a | b | c | d)) return 0;
            // The four weights add up to 256, which keeps each lane within its 16 bits. With fx
            // 128 and fy 64, `both` is 32 and the weights are 96, 96, 32 and 32.
            uint32_t fx = x >> 8 & 255, fy = y >> 8 & 255, both = fx * fy >> 8;
            return packed((spread(a) * (256 - fx - fy + both) + spread(b) * (fx - both) + spread(c) * (fy - both) +
                           spread(d) * both) >>
                              8 &
                          lanes);
        };
    };
}

static uint32_t strengthOf(float share) { return uint32_t(std::clamp(share, 0.f, 1.f) * 256 + .5f); }

void MemoryCanvas::fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) {
    // Red, green and blue take the alpha in, as the texels have it multiplied in already.
    uint32_t alpha = strengthOf(color.a), red = strengthOf(color.r * color.a), green = strengthOf(color.g * color.a),
             blue = strengthOf(color.b * color.a);
    auto tinted = [=](uint32_t p) {
        return (p & 255) * red >> 8 | ((p >> 8 & 255) * green & 0xff00) | ((p >> 16 & 255) * blue << 8 & 0xff0000) |
               ((p >> 24) * alpha << 16 & 0xff000000);
    };
    // One colour for all pixels: opaque white, tinted.
    if (!texture) {
        fillRows(corners, [p = tinted(~0u)](int, int) { return [p] { return p; }; });
        return;
    }
    auto paint = [&](const auto& texels) {
        // Each `change` gets a fillRows() of its own, so the choice is made once per shape and not
        // at every pixel.
        auto with = [&](auto change) {
            fillRows(corners,
                     [&](int x, int y) { return [next = texels(x, y), change]() mutable { return change(next()); }; });
        };
        // Four equal strengths mean white with some alpha: then fading all channels at once is
        // enough, or nothing at all at 256.
        if (red != alpha || green != alpha || blue != alpha)
            with(tinted);
        else if (alpha == 256)
            with([](uint32_t p) { return p; });
        else
            with([alpha](uint32_t p) { return faded(p, alpha); });
    };
    Vec2 offset = toTexel.at;
    // Neither turned nor scaled and shifted by whole texels: mixing neighbours would give the same
    // texels, just slower.
    if (toTexel == Affine{1, 0, 0, 1, {std::round(offset.x), std::round(offset.y)}})
        paint(exactly(*texture, int(offset.x), int(offset.y)));
    else
        paint(smoothly(*texture, toTexel));
}

}  // namespace engine
