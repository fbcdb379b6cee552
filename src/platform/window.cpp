/*
 * Opens the one SDL window and gives the drawing code a canvas for it: the GPU's where the
 * renderer is accelerated, else pixels in memory. Window, renderer and canvases are shared by the
 * whole file, so open() comes first, and the window stays hidden until show(). With the memory
 * canvas, canvas() must run before present(), since it makes the pixels that present() sends.
 */
#include "platform/window.h"

#include <SDL.h>

#include "platform/canvas.h"

namespace engine {

static SDL_Window* window = nullptr;
static SDL_Renderer* renderer = nullptr;
static std::unique_ptr<Canvas> gpu;
static std::unique_ptr<MemoryCanvas> memory;  // without a GPU

ScreenShape Window::open(const char* title) {
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    if (SDL_Init(SDL_INIT_VIDEO) != 0) throw std::runtime_error(std::string("no window: ") + SDL_GetError());
    SDL_Rect room{0, 0, 1280, 720};
    SDL_GetDisplayUsableBounds(0, &room);
    float scale = std::min(room.w / designSize.x, room.h / designSize.y) * .85f;
    window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(designSize.x * scale),
                              int(designSize.y * scale),
                              SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) throw std::runtime_error(std::string("no window: ") + SDL_GetError());

    renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
    if (!renderer) throw std::runtime_error(std::string("nothing can be drawn: ") + SDL_GetError());
    SDL_RendererInfo info;
    // An empty `gpu` is what tells canvas() and present() to work in memory.
    if (SDL_GetRendererInfo(renderer, &info) == 0 && !(info.flags & SDL_RENDERER_SOFTWARE)) gpu = gpuCanvas(*renderer);
    ScreenShape shape;
    SDL_GetRendererOutputSize(renderer, &shape.width, &shape.height);
    return shape;
}

Canvas* Window::canvas() {
    if (!renderer || gpu) return gpu.get();
    ScreenShape shape = Drawing::shape();
    if (!memory || memory->width != shape.width || memory->height != shape.height)
        memory = std::make_unique<MemoryCanvas>(shape.width, shape.height);
    return memory.get();
}

void Window::present() {
    if (!gpu) {
        // Made anew for each frame, so it has the canvas's present size. A pixel takes four bytes:
        // a row of 1280 is 5120 bytes.
        SDL_Texture* picture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STREAMING,
                                                 memory->width, memory->height);
        SDL_UpdateTexture(picture, nullptr, memory->pixels.data(), memory->width * 4);
        SDL_RenderCopy(renderer, picture, nullptr, nullptr);
        SDL_DestroyTexture(picture);
    }
    SDL_RenderPresent(renderer);
}

void Window::show() { SDL_ShowWindow(window); }

void Window::close() {
    // The canvases go before the renderer, from which the GPU's was made. The pointers are left
    // null, so a second close() does nothing.
    gpu.reset();
    memory.reset();
    if (renderer) SDL_DestroyRenderer(std::exchange(renderer, nullptr));
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
}

}  // namespace engine
