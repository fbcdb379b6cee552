/*
 * Holds pixels with the colours already multiplied by alpha, and derives a grey copy, a half-size
 * copy and each row's visible span when first asked. These are cached from const methods, so calls
 * on one texture must not overlap between threads. The copies live as long as the texture that
 * made them.
 */
#include "platform/draw/internal/painter.h"

namespace engine {

Texture::Texture(int width, int height, std::vector<uint32_t> pixels)
    : width(width), height(height), pixels(std::move(pixels)) {}

std::shared_ptr<Texture> Texture::make(int width, int height, const uint8_t* rgba, size_t pitch) {
    std::vector<uint32_t> pixels(size_t(width) * height);
    uint32_t* to = pixels.data();
    for (int y = 0; y < height; ++y) {
        const uint8_t* from = rgba + y * pitch;
        for (int x = 0; x < width; ++x, from += 4) {
            // Rounded product, red in the lowest byte: 200 at alpha 128 becomes (25600 + 127) /
            // 255 = 100.
            const uint32_t alpha = from[3];
            auto part = [&](int i) { return (from[i] * alpha + 127) / 255; };
            *to++ = part(0) | part(1) << 8 | part(2) << 16 | alpha << 24;
        }
    }
    return std::make_shared<Texture>(width, height, std::move(pixels));
}

const Texture& Texture::withoutColours() const {
    if (!withoutColours_) {
        std::vector<uint32_t> greys = pixels;
        for (uint32_t& p : greys) {
            // The weights add up to 256, so white stays 255 and the grey never exceeds alpha.
            uint32_t light = ((p & 255) * 77 + (p >> 8 & 255) * 150 + (p >> 16 & 255) * 29) >> 8;
            p = (p & 0xff000000) | light * 0x010101;
        }
        withoutColours_ = std::make_shared<Texture>(width, height, std::move(greys));
    }
    return *withoutColours_;
}

// First visible column and the one after the last; {0, 0} for an empty row, while -1 marks a row
// not yet looked at.
std::pair<int, int> Texture::seen(int row) const {
    if (seen_.empty()) seen_.assign(size_t(height), {-1, -1});
    std::pair<int, int>& columns = seen_[size_t(row)];
    if (columns.first >= 0) return columns;
    const uint32_t* texels = &pixels[size_t(row) * width];
    int from = 0, to = width;
    while (from < to && !texels[from]) ++from;
    while (to > from && !texels[to - 1]) --to;
    return columns = from < to ? std::pair(from, to) : std::pair(0, 0);
}

const Texture& Texture::half() const {
    if (!half_) {
        // Rounded up, with the last row or column counted twice when odd: 5 becomes 3, and 1 stays
        // 1.
        int w = (width + 1) / 2, h = (height + 1) / 2;
        std::vector<uint32_t> smaller;
        smaller.reserve(size_t(w) * h);
        for (int y = 0; y < height; y += 2) {
            const uint32_t* upper = &pixels[size_t(y) * width];
            const uint32_t* lower = y + 1 < height ? upper + width : upper;
            for (int x = 0; x < width; x += 2) {
                int beside = std::min(x + 1, width - 1);
                uint32_t four[] = {upper[x], upper[beside], lower[x], lower[beside]}, mean = 0;
                for (int shift = 0; shift < 32; shift += 8) {
                    // Starts at 2 to round: 1, 2, 2, 2 give 9 / 4 = 2.
                    uint32_t sum = 2;
                    for (uint32_t p : four) sum += p >> shift & 255;
                    mean |= sum / 4 << shift;
                }
                smaller.push_back(mean);
            }
        }
        half_ = std::make_shared<Texture>(w, h, std::move(smaller));
    }
    return *half_;
}

}  // namespace engine
