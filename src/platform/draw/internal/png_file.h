// Writes pictures to disk, quickly rather than small.
#pragma once
#include <string>

namespace engine {

// Rows from the top, so many bytes apart, of red, green, blue and alpha; false when it can't be written.
bool writePng(const std::string& file, int width, int height, const void* rgba, int pitch);

}  // namespace engine
