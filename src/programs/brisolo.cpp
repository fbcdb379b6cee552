// The game.
#include <SDL.h>

#include <iostream>

#include "platform/app.h"
#include "platform/device.h"
#include "platform/scene.h"

int main(int, char**) {
    engine::App::Options options;
    options.window = true;
    try {
        engine::App::open(options);
    } catch (const std::exception& failure) {
        std::cerr << "Brisolo can't start: " << failure.what() << std::endl;
        return 1;
    }
    engine::Device::connectMachine();
    engine::Scenes::load("MainScene");
    engine::App::runWindow();
    engine::App::close();
}
