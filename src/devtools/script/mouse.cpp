/*
 * Sends the player's finger through the machine's real mouse: each move, press or release becomes
 * a command to an xdotool process, and the code then waits until the game's own input shows the
 * effect. Once takeMouse has opened that pipe and put these three actions into the finger, other
 * code taps without knowing the difference.
 */
#include "devtools/script/mouse.h"

#include <SDL.h>

#include <cstdio>

#include "devtools/finger.h"
#include "devtools/script/line.h"
#include "devtools/script/player.h"
#include "platform/app.h"

namespace script {

static std::FILE* xdotool = nullptr;

// The events come by way of the display, which takes its time on a busy machine.
static void send(const std::string& command, const std::function<bool()>& hasArrived) {
    constexpr Uint32 patience = 10'000;  // milliseconds
    std::fprintf(xdotool, "%s\n", command.c_str());
    std::fflush(xdotool);
    // Listening to the window inside the loop is what lets the awaited event reach the input;
    // without it the condition would never change.
    for (const Uint32 start = SDL_GetTicks(); !hasArrived(); SDL_Delay(1)) {
        if (SDL_GetTicks() > start + patience) throw Failure("the window hears nothing of '" + command + "'");
        App::hearWindow();
    }
}

static void moveTo(Vec2 at) {
    SDL_Window* window = SDL_GetWindowFromID(1);
    int left = 0, top = 0, width = 1, height = 1;
    SDL_GetWindowPosition(window, &left, &top);
    SDL_GetWindowSize(window, &width, &height);
    const Vec2 all = Screen::withBars();
    // The game counts from the middle of the screen with y upwards, the display from its top left
    // with y downwards. In a window 800 wide at left 100, x 0 becomes 100 + .5 * 800 = 500.
    const int x = left + int((at.x / all.x + .5f) * float(width)), y = top + int((.5f - at.y / all.y) * float(height));
    // Whole pixels rarely hit the wanted place exactly, so arriving within two pixels' width is
    // enough.
    const float pixel = 2 * all.x / float(width);
    send("mousemove " + std::to_string(x) + " " + std::to_string(y),
         [&] { return (Input::at() - at).length() <= pixel; });
}

void takeMouse() {
    App::showWindow();
    xdotool = popen("xdotool -", "w");
    if (!xdotool) throw Failure("there is no xdotool");
    finger::tip.move = moveTo;
    finger::tip.press = [](Vec2 at) {
        // The pointer has to have arrived first, as the button goes down wherever it is.
        moveTo(at);
        send("mousedown 1", Input::down);
    };
    finger::tip.release = [] { send("mouseup 1", [] { return !Input::down(); }); };
}

void showWindow() {
    constexpr int framesPerPicture = 4;
    App::hearWindow();
    if (frameCount() % framesPerPicture == 0) Drawing::draw();
}

static const Word word{"window", [](Player& player, const Line&) { player.inWindow = true; }, Word::anyTime};

}  // namespace script
