// What graphics paint with. Places are in the units of the graphic's own node; the painter knows where that node is on
// the screen, how strongly the groups above it are faded, and how many pixels a unit covers there. Its own `color` a
// graphic passes itself.
#pragma once
#include <cstdint>
#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "platform/geometry.h"

namespace engine {

// Pixels ready to be drawn, on the GPU or off-screen.
class Texture : public std::enable_shared_from_this<Texture> {
  public:
    // Rows from the top, so many bytes apart, four bytes a pixel: red, green, blue, alpha (not multiplied in).
    static std::shared_ptr<Texture> make(int width, int height, const uint8_t* rgba, size_t pitch);

    const int width, height;
    const std::vector<uint32_t> pixels;  // the same bytes, with alpha multiplied in

    const Texture& withoutColours() const;
    const Texture& half() const;  // at half the size, for being drawn small
    // Outside these columns the row is wholly transparent, as most of many a layer is; {0, 0} when all of it is.
    std::pair<int, int> seen(int row) const;
    mutable std::shared_ptr<void> onGpu;

    Texture(int width, int height, std::vector<uint32_t> pixels);

  private:
    mutable std::shared_ptr<Texture> withoutColours_, half_;
    mutable std::vector<std::pair<int, int>> seen_;  // {-1, -1} where nobody has asked yet
};

// Between two shares of a texture, from its upper left corner.
struct Part {
    Vec2 from{0, 0}, to{1, 1};
};

class Painter {
  public:
    virtual ~Painter() = default;

    // The texture, or a part of it, over a rectangle.
    virtual void texture(const Texture& texture, Rect where, Color color = {}, Part part = {}) = 0;
    virtual void plain(Rect where, Color color) = 0;
    // A pie's piece of the texture, clockwise from the top; amount 0 to 1.
    virtual void pie(const Texture& texture, Rect where, float amount, Color color = {}) = 0;
    // The picture at the size it takes on the screen now; none while it is being rasterised.
    virtual const Texture* picture(std::string_view sprite, Vec2 size) = 0;

    float pixelsPerUnit = 1;  // here, with the node's own scale
    bool still = true;        // the node rests: what is made for just this size will serve again
    bool grey = false;        // colours are to be taken out (the painter does so for pictures and textures)
    Affine turn;              // laid under all that follows, for graphics that move parts of themselves
};

}  // namespace engine
