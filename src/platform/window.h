// The player's window: what is drawn goes to it, and what the player does with it comes from it.
#pragma once
#include "platform/draw.h"

namespace engine {

class Window {
  public:
    // Passes on what happened since the last call: finger or mouse, keys, focus, hiding, a new size. False once the
    // player has closed the window. For the app's loop, once a turn.
    static bool handleEvents();
    static void show();

    // For Drawing.
    static ScreenShape open(const char* title);  // its size in pixels; not to be seen yet
    static Canvas* canvas();                     // none without a window
    static void present();
    static void close();
};

}  // namespace engine
