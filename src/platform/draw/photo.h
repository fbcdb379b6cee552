// A picture that comes from outside as PNG or JPEG, such as from the web.
#pragma once
#include <memory>
#include <string_view>

#include "platform/draw/draw.h"

namespace engine {

class Texture;

// None for what is neither, is damaged, or has more than 2048 pixels to a side.
std::shared_ptr<const Texture> decodePhoto(std::string_view bytes);

// Fills its node's rectangle.
class Photo : public Graphic {
  public:
    explicit Photo(std::shared_ptr<const Texture> texture) : texture_(std::move(texture)) {}
    void paint(Painter& painter) override;

  private:
    std::shared_ptr<const Texture> texture_;
};

}  // namespace engine
