// The running program: opens the engine's parts, advances them step by step, and closes them in order.
#pragma once
#include <string>

#include "platform/draw.h"

namespace engine {

class App {
  public:
    struct Options {
        std::string saveFolder;   // "" for the player's own
        std::string assets;       // "" for the folder beside the program or in the working directory
        bool window = false;
        ScreenShape shape;        // without a window
    };
    static void open(const Options& options);
    static void start(const std::string& scene);
    static void step();           // 1/60 s
    static void runWindow();      // steps and draws until the player leaves
    static void quit();           // asked for by the game
    static bool quitting();
    static void pause(bool paused);
    static void close();          // leaves properly: components hear of it, values are saved
};

}  // namespace engine
