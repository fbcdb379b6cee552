// A frame as the list of its shapes, not yet pixels. Two sketches tell where the picture has changed, so that only
// those places are drawn again, and a game at rest draws nothing.
#pragma once
#include <array>
#include <vector>

#include "platform/draw/internal/canvas.h"

namespace engine {

class Sketch final : public Canvas {
  public:
    Sketch(int width = 0, int height = 0);
    void clear() override;
    void clip(PixelArea area) override { clip_ = area.common(whole_); }
    void fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) override;

    PixelArea whole() const { return whole_; }
    std::vector<PixelArea> changesSince(const Sketch& before) const;  // they don't overlap
    void drawOn(Canvas& canvas, PixelArea area) const;

  private:
    struct Shape {
        std::array<Vec2, 8> corners;
        size_t cornerCount;
        Color color;
        std::shared_ptr<const Texture> texture;  // held, so that no other can take its address meanwhile
        Affine toTexel;
        PixelArea clip, reach;
    };
    PixelArea whole_, clip_;
    int columns_;
    std::vector<Shape> shapes_;
    std::vector<uint64_t> tiles_;  // for each square of the picture, a hash of the shapes that touch it
};

}  // namespace engine
