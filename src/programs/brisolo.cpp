// The game in its window.
#include <cstdio>

#include "platform/app.h"

int main() {
    try {
        engine::App::Options options;
        options.window = true;
        engine::App::open(options);
        engine::Scenes::load("MainScene");
        engine::App::runWindow();
        engine::App::close();
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "Brisolo can't start: %s\n", failure.what());
        return 1;
    }
}
