// Pictures that come as pixels from outside, such as a player's photograph.
#pragma once
#include <memory>
#include <string_view>

#include "platform/draw/draw.h"

namespace engine {

class Texture;

// Fills its node's rectangle.
class Bitmap : public Graphic {
  public:
    // A PNG or JPEG of at most 2048 pixels a side; none for anything else.
    static std::shared_ptr<const Texture> decode(std::string_view bytes);

    std::shared_ptr<const Texture> texture;
    void paint(Painter& painter) override;
};

}  // namespace engine
