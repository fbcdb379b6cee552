/*
 * Describes the caller's pixels to libpng's simplified API, which writes the whole file in one
 * call; a failure comes back only as false.
 */
#include "platform/draw/internal/png_file.h"

#include <png.h>

namespace engine {

bool writePng(const std::string& file, int width, int height, const void* rgba, int pitch) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    return png_image_write_to_file(&image, file.c_str(), false, rgba, pitch, nullptr) != 0;
}

}  // namespace engine
