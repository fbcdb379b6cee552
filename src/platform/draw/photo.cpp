/*
 * Turns PNG or JPEG bytes into a texture and paints it over the whole of a node's rectangle.
 */
#include "platform/draw/photo.h"

#include <SDL_image.h>

#include "platform/draw/internal/painter.h"

namespace engine {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

static Surface decode(std::string_view bytes) {
    SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
    if (!source) return {nullptr, SDL_FreeSurface};
    // Both checks put the read position back, so the loaders start at the first byte. They leave
    // `source` open, hence the close below.
    SDL_Surface* read = IMG_isPNG(source)   ? IMG_LoadPNG_RW(source)
                        : IMG_isJPG(source) ? IMG_LoadJPG_RW(source)
                                            : nullptr;
    SDL_RWclose(source);
    return {read, SDL_FreeSurface};
}

std::shared_ptr<const Texture> decodePhoto(std::string_view bytes) {
    constexpr int largest = 2048;
    const Surface read = decode(bytes);
    if (!read || read->w > largest || read->h > largest) return nullptr;
    // RGBA32 means the bytes r, g, b, a in this order on any machine.
    const Surface plain{SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface};
    if (!plain) return nullptr;
    std::vector<uint8_t> rgba;
    for (int y = 0; y < plain->h; ++y) {
        // A row may be padded, so `pitch` leads to the next one and only `w * 4` bytes are taken.
        const uint8_t* row = static_cast<const uint8_t*>(plain->pixels) + y * plain->pitch;
        rgba.insert(rgba.end(), row, row + plain->w * 4);
    }
    return Texture::make(plain->w, plain->h, rgba);
}

void Photo::paint(Painter& painter) { painter.texture(*texture_, node().rect(), color); }

}  // namespace engine
