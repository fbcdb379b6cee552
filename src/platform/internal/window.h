// The player's window: what is drawn goes to it, and what the player does with it comes from it.
#pragma once
#include "platform/draw/draw.h"

namespace engine {

class MemoryCanvas;
struct PixelArea;

class Window {
  public:
    // Passes on what happened since the last call: finger or mouse, keys, focus, hiding, a new size. False once the
    // player has closed the window. For the app's loop, once a turn.
    static bool handleEvents();
    static bool attended();  // the player has moved or pressed something in the last two seconds
    static void show();
    static void toggleFullScreen();
    static bool hidden();  // or minimised

    // For Drawing.
    static void open(const char* title);  // not to be seen yet
    static ScreenShape shape();           // in pixels
    static Canvas* canvas();              // on the GPU, none without one
    static void present();                // what was drawn there
    static void present(MemoryCanvas& drawn, const std::vector<PixelArea>& changes);
    static void close();
};

}  // namespace engine
