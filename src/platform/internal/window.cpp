/*
 * Holds the one window and one of two ways to fill it: a renderer with its canvas on the GPU, or
 * the window's own surface, into which pictures drawn in memory are copied. open() chooses between
 * them, and canvas() tells the choice by being null or not. The present() without arguments
 * belongs to the first way, the one with a MemoryCanvas to the second.
 */
#include "platform/internal/window.h"

#include <SDL.h>
#include <SDL_opengl.h>

#include "platform/draw/internal/canvas.h"

namespace engine {

static SDL_Window* window = nullptr;
static SDL_Renderer* renderer = nullptr;  // none without a GPU: then pictures are drawn in memory
static std::unique_ptr<Canvas> gpu;

// A driver that only imitates a GPU takes several times as long as our own drawing in memory.
static bool isGpu(SDL_Renderer& renderer) {
    SDL_RendererInfo info;
    // SDL's own software renderer is no GPU either.
    if (SDL_GetRendererInfo(&renderer, &info) != 0 || info.flags & SDL_RENDERER_SOFTWARE) return false;
    auto describe = reinterpret_cast<decltype(&glGetString)>(SDL_GL_GetProcAddress("glGetString"));
    auto name = describe ? reinterpret_cast<const char*>(describe(GL_RENDERER)) : nullptr;
    // A driver without a name counts as a GPU: one is turned down by its name alone.
    std::string_view driver = name ? name : "";
    return !driver.starts_with("llvmpipe") && !driver.starts_with("softpipe");
}

void Window::open(const char* title) {
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // the window's own surface is for who has no GPU
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the click that activates the window is meant for the game
    if (SDL_Init(SDL_INIT_VIDEO) != 0) throw std::runtime_error(std::string("no window: ") + SDL_GetError());
    // What SDL takes by itself when it finds no desktop: a window that nobody would see.
    if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_GetHint(SDL_HINT_VIDEODRIVER))
        throw std::runtime_error("no window: there is no display");
    // Stays as it is if SDL can't tell the usable part of the display.
    SDL_Rect room{0, 0, 1280, 720};
    SDL_GetDisplayUsableBounds(0, &room);
    // The tighter side decides, and .85 leaves a margin. With a design of 1600 by 900, a room of
    // 1280 by 720 gives .8 * .85 = .68, a window of about 1088 by 612.
    float scale = std::min(room.w / designSize.x, room.h / designSize.y) * .85f;
    window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(designSize.x * scale),
                              int(designSize.y * scale),
                              SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) throw std::runtime_error(std::string("no window: ") + SDL_GetError());

    renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
    if (renderer && isGpu(*renderer)) {
        gpu = gpuCanvas(*renderer);
    } else {
        // The renderer has to go first: SDL doesn't let a window have both a renderer and a
        // surface.
        SDL_DestroyRenderer(std::exchange(renderer, nullptr));
        if (!SDL_GetWindowSurface(window))
            throw std::runtime_error(std::string("nothing can be drawn: ") + SDL_GetError());
    }
}

ScreenShape Window::shape() {
    ScreenShape shape;
    SDL_GetWindowSizeInPixels(window, &shape.width, &shape.height);
    return shape;
}

Canvas* Window::canvas() { return gpu.get(); }
void Window::present() { SDL_RenderPresent(renderer); }

void Window::present(MemoryCanvas& drawn, const std::vector<PixelArea>& changes) {
    if (!window) return;
    // SDL borrows the pixels and doesn't copy them, so `drawn` must stay as it is until the
    // surface is freed. A row is width * 4 bytes long.
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormatFrom(drawn.pixels.data(), drawn.width, drawn.height, 32,
                                                              drawn.width * 4, SDL_PIXELFORMAT_RGBA32);
    // Pixels replace what was there. By default SDL would blend a format that has alpha.
    SDL_SetSurfaceBlendMode(picture, SDL_BLENDMODE_NONE);
    std::vector<SDL_Rect> rects;
    for (PixelArea area : changes) {
        // Right and bottom lie just outside the area: from 10 to 30 makes a width of 20.
        SDL_Rect from{area.left, area.top, area.right - area.left, area.bottom - area.top}, to = from;
        // The blit cuts `to` down to what fits the surface, and that is what gets updated. The
        // surface is asked for anew because a change of the window's size makes the old one
        // invalid.
        if (SDL_BlitSurface(picture, &from, SDL_GetWindowSurface(window), &to) == 0) rects.push_back(to);
    }
    SDL_FreeSurface(picture);
    SDL_UpdateWindowSurfaceRects(window, rects.data(), int(rects.size()));
}

void Window::show() { SDL_ShowWindow(window); }
void Window::toggleFullScreen() {
    // The flag for full screen at the desktop's resolution contains this bit, so one test does.
    bool full = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN;
    SDL_SetWindowFullscreen(window, full ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}
bool Window::hidden() { return SDL_GetWindowFlags(window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED); }

// From the dependent to what it stands on: canvas, renderer, window. The pointers are emptied on
// the way, so a second call does nothing.
void Window::close() {
    gpu.reset();
    if (renderer) SDL_DestroyRenderer(std::exchange(renderer, nullptr));
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
}

}  // namespace engine
