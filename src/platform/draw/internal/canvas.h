// Where the painter's shapes become pixels: in memory for pictures off-screen, or on the GPU for the window. Both take
// the same shapes, so that a screenshot shows what the player sees.
#pragma once
#include <memory>
#include <span>

#include "platform/draw/internal/painter.h"

struct SDL_Renderer;

namespace engine {

// Whole pixels from the upper left corner; y points down here.
struct PixelArea {
    int left = 0, top = 0, right = 0, bottom = 0;
    bool empty() const { return left >= right || top >= bottom; }
    PixelArea common(PixelArea other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    bool operator==(const PixelArea&) const = default;
};

class Canvas {
  public:
    virtual ~Canvas() = default;
    virtual void clip(PixelArea area) = 0;  // nothing is drawn outside
    virtual void clear() = 0;               // black
    // A convex shape of one colour or, with a texture, of the texels that `toTexel` finds under its pixels.
    virtual void fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) = 0;
};

class MemoryCanvas final : public Canvas {
  public:
    MemoryCanvas(int width, int height) : width(width), height(height), pixels(size_t(width) * height) {}
    const int width, height;
    std::vector<uint32_t> pixels;  // red, green, blue, alpha; always opaque

    void clear() override;
    void clip(PixelArea area) override { clip_ = area.common({0, 0, width, height}); }
    void fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) override;

  private:
    template <class Row>
    void fillRows(std::span<const Vec2> corners, const Row& row);
    std::vector<uint32_t> row_;  // being worked on
    PixelArea clip_{0, 0, width, height};
};

std::unique_ptr<Canvas> gpuCanvas(SDL_Renderer& renderer);

}  // namespace engine
