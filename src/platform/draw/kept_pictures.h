// Pictures stay in memory after they were last drawn, until there are too many. Whoever knows that some won't be needed
// soon gives their room back here.
#pragma once
#include <cstddef>
#include <string_view>

namespace engine {

// Those in this folder of the assets ("events/") that haven't been drawn for a while. They come back when asked for.
void dropUnusedPictures(std::string_view folder);
size_t bytesOfPictures();

}  // namespace engine
