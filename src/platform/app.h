// The running program: opens the engine's parts, advances them step by step, and closes them in order.
#pragma once
#include <string>
#include <string_view>

#include "platform/draw/draw.h"

namespace engine {

class App {
  public:
    struct Options {
        std::string saveFolder;  // "": the player's own, or where BRISOLO_SAVE says
        std::string cloud{};     // "": with a window the machine's, or where BRISOLO_CLOUD says; else in memory
        bool window = false;
        ScreenShape shape{};  // of the picture when there is no window
    };
    static void open(const Options& options);
    static void step();       // 1/60 s of everything but drawing
    static void runWindow();  // steps and draws until the player leaves
    // The same by hand. The first thing that the player sees is whole.
    static void showWindow();
    static bool hearWindow();  // passes on what came from it since the last call; false once it has been closed
    static void quit();        // the game asks to leave
    // The game is out of focus, and rests, for as long as anybody says so: the window that the player left, or what
    // the device lays over the game.
    static void focus(bool focused, std::string_view who = "window");
    static constexpr std::string_view heard = "Advertisement";  // who covers the game, but not its sound
    static void pause(bool paused, std::string_view who = "window");
    static void close();  // leaves properly: components hear of it, values are saved
};

}  // namespace engine
