// The pictures under assets/ as pixels. Each is rasterised on a worker thread for the width it takes on the screen, and
// kept while there is room.
#pragma once
#include <memory>
#include <string_view>

#include "platform/draw/internal/painter.h"

struct SDL_Surface;

namespace engine {

std::shared_ptr<Texture> textureOf(SDL_Surface& picture);

class Sprites {
  public:
    static Vec2 naturalSize(std::string_view name);  // in units, {0, 0} when it is missing
    // For so many pixels on the screen. A picture that isn't `still` takes what is there at another size. None while
    // there is nothing.
    static const Texture* get(std::string_view name, Vec2 pixels, bool still);
    static bool ready();
    static void waitForAll();
    static void beginFrame();  // takes what is ready, and drops what wasn't drawn for long when there is too much
    static void close();
};

}  // namespace engine
