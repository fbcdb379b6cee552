// Where the painter's shapes become pixels: in memory for pictures off-screen, or on the GPU for the window. Both take
// the same shapes, so that a screenshot shows what the player sees.
#pragma once
#include <memory>
#include <span>

#include "platform/draw/internal/painter.h"

struct SDL_Renderer;

namespace engine {

class Canvas {
  public:
    virtual ~Canvas() = default;
    virtual void clear() = 0;  // black
    // Nothing is drawn outside. Whole pixels from the upper left corner; y points down here.
    virtual void clip(int left, int top, int right, int bottom) = 0;
    // A convex shape of one colour or, with a texture, of the texels that `toTexel` finds under its pixels.
    virtual void fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) = 0;
};

class MemoryCanvas final : public Canvas {
  public:
    MemoryCanvas(int width, int height) : width(width), height(height), pixels(size_t(width) * height) {}
    const int width, height;
    std::vector<uint32_t> pixels;  // red, green, blue, alpha; always opaque

    void clear() override;
    void clip(int left, int top, int right, int bottom) override;
    void fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) override;

  private:
    template <class Row>
    void fillRows(std::span<const Vec2> corners, const Row& row);
    std::vector<uint32_t> row_;  // being worked on
    int left_ = 0, top_ = 0, right_ = width, bottom_ = height;
};

std::unique_ptr<Canvas> gpuCanvas(SDL_Renderer& renderer);

}  // namespace engine
