// Rasterised pictures that took long to make, kept on disk between runs in the user's cache folder.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct SDL_Surface;

namespace engine {

class PictureCache {
  public:
    // A picture is known by what its file holds and by its width. None when it isn't there or is damaged.
    static SDL_Surface* load(const std::string& svg, int width);
    static void save(const std::string& svg, int width, SDL_Surface& picture);
};

}  // namespace engine
