/*
 * Draws convex shapes through an SDL renderer, with colours that have their alpha multiplied in. A
 * texture is uploaded when a shape first needs it, and the handle is kept in the texture itself,
 * so later shapes find it there. The renderer belongs to the caller and must outlast the drawing,
 * while textures may outlive the canvas.
 */
#include <SDL.h>

#include <array>

#include "platform/draw/internal/canvas.h"

namespace engine {

namespace {

class GpuCanvas final : public Canvas {
  public:
    explicit GpuCanvas(SDL_Renderer& renderer) : renderer_(renderer) { SDL_SetRenderDrawBlendMode(&renderer, overlay); }

    void clear() override {
        // A filled rectangle keeps to the clip, which SDL_RenderClear would ignore. Being opaque,
        // it replaces what was there despite the blending.
        SDL_SetRenderDrawColor(&renderer_, 0, 0, 0, 255);
        SDL_RenderFillRect(&renderer_, nullptr);
    }

    void clip(PixelArea area) override {
        SDL_Rect rect{area.left, area.top, area.right - area.left, area.bottom - area.top};
        SDL_RenderSetClipRect(&renderer_, &rect);
    }

    void fill(std::span<const Vec2> corners, Color color, const Texture* texture, const Affine& toTexel) override {
        SDL_Texture* picture = texture ? onGpu(*texture) : nullptr;
        if (texture && !picture) return;  // there is no room for it
        // A red of .5 at an alpha of .5 gives .25 * 255 + .5, cut to 64; part(1) is the alpha
        // alone, here 128.
        auto part = [&](float share) { return Uint8(std::clamp(share * color.a, 0.f, 1.f) * 255 + .5f); };
        SDL_Color tint{part(color.r), part(color.g), part(color.b), part(1)};
        std::array<SDL_Vertex, 8> points;
        std::ranges::transform(corners, points.begin(), [&](Vec2 corner) -> SDL_Vertex {
            if (!texture) return {{corner.x, corner.y}, tint, {}};
            // SDL refuses what lies outside by a rounding error.
            Vec2 texel = toTexel * corner;
            return {{corner.x, corner.y},
                    tint,
                    {std::clamp(texel.x / texture->width, 0.f, 1.f), std::clamp(texel.y / texture->height, 0.f, 1.f)}};
        });
        // Triangles that all start at the first corner: five corners make three of them, so nine
        // indices are used. There is room for eight corners.
        static constexpr int fan[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6, 0, 6, 7};
        SDL_RenderGeometry(&renderer_, picture, points.data(), int(corners.size()), fan, int(corners.size() - 2) * 3);
    }

  private:
    SDL_Texture* onGpu(const Texture& texture) {
        if (!texture.onGpu) {
            SDL_Texture* made = SDL_CreateTexture(&renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
                                                  texture.width, texture.height);
            // onGpu stays empty, so the next shape with this texture tries again.
            if (!made) return nullptr;
            SDL_UpdateTexture(made, nullptr, texture.pixels.data(), texture.width * 4);
            SDL_SetTextureBlendMode(made, overlay);
            SDL_SetTextureScaleMode(made, SDL_ScaleModeLinear);
            // The renderer takes its textures along when it goes.
            texture.onGpu = {made, [alive = std::weak_ptr(alive_)](void* gone) {
                                 // A texture let go after the canvas must not be destroyed a
                                 // second time; then its handle is merely dropped.
                                 if (!alive.expired()) SDL_DestroyTexture(static_cast<SDL_Texture*>(gone));
                             }};
        }
        return static_cast<SDL_Texture*>(texture.onGpu.get());
    }

    // Colours have their alpha multiplied in.
    const SDL_BlendMode overlay =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    SDL_Renderer& renderer_;
    // Its value is never read: the textures' deleters only watch whether it still exists.
    std::shared_ptr<bool> alive_ = std::make_shared<bool>(true);
};

}  // namespace

std::unique_ptr<Canvas> gpuCanvas(SDL_Renderer& renderer) { return std::make_unique<GpuCanvas>(renderer); }

}  // namespace engine
