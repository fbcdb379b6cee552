// Turns what graphics ask for into shapes on a canvas. A picture that rests is laid on whole pixels, which keeps it as
// sharp as it was rasterised; what moves may lie between them, so that it glides.
#pragma once
#include "platform/draw/internal/canvas.h"

namespace engine {

class ScreenPainter final : public Painter {
  public:
    explicit ScreenPainter(Canvas& canvas) : canvas_(canvas) {}
    // For the next graphic: `toPixels` leads from its node to the canvas.
    void start(const Affine& toPixels, float alpha, bool grey, bool still);
    // For all that follow: nothing is drawn outside `area`, and it fades from `clear` to there.
    void clip(PixelArea area, PixelArea clear);

    void texture(const Texture& texture, Rect where, Color color, Part part) override;
    void plain(Rect where, Color color) override;
    void pie(const Texture& texture, Rect where, float amount, Color color) override;
    const Texture* picture(std::string_view sprite, Vec2 size) override;

  private:
    Affine onPixels(Rect where, Vec2 texels) const;
    void fill(std::span<const Vec2> shares, Rect where, const Texture* texture, Part part, Color color);

    struct Strip {
        PixelArea area;
        float alpha;
    };
    Canvas& canvas_;
    std::vector<Strip> strips_;  // of the clip, when it fades
    Affine toPixels_;
    float alpha_ = 1;
};

}  // namespace engine
