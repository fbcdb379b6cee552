/*
 * Turns the bytes of a PNG or JPEG into a texture and paints it, after reading the size from the
 * file's header.
 */
#include "platform/draw/bitmap.h"

#include <SDL_image.h>

#include "platform/draw/internal/sprites.h"

namespace engine {

static constexpr uint32_t longestSide = 2048;

// Reads big-endian: the bytes 04 00 give 1024. Past the end it gives 0, which also ends the walk
// through a JPEG that is cut short.
static uint32_t numberAt(std::string_view bytes, size_t at, size_t length) {
    uint32_t number = 0;
    for (char byte : bytes.substr(std::min(at, bytes.size()), length)) number = number << 8 | uint8_t(byte);
    return number;
}

// Asked before decoding, since a few bytes can claim gigabytes. 0 when the file doesn't tell.
static uint32_t longerSide(std::string_view bytes) {
    if (bytes.starts_with("\x89PNG")) return std::max(numberAt(bytes, 16, 4), numberAt(bytes, 20, 4));
    if (!bytes.starts_with("\xff\xd8")) return 0;
    // Each segment is 0xff, its kind, and a length that counts its own two bytes but not the two
    // before them.
    for (size_t at = 2; numberAt(bytes, at, 1) == 0xff; at += 2 + numberAt(bytes, at + 2, 2))
        if (uint32_t kind = numberAt(bytes, at + 1, 1); kind >= 0xc0 && kind <= 0xc2)  // the start of the frame
            return std::max(numberAt(bytes, at + 5, 2), numberAt(bytes, at + 7, 2));
    return 0;
}

std::shared_ptr<const Texture> Bitmap::decode(std::string_view bytes) {
    // A side of exactly 2048 still passes.
    if (uint32_t side = longerSide(bytes); side == 0 || side > longestSide) return nullptr;
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), true), SDL_FreeSurface);
    return loaded ? textureOf(*loaded) : nullptr;
}

void Bitmap::paint(Painter& painter) {
    if (texture) painter.texture(*texture, node().rect(), color);
}

}  // namespace engine
