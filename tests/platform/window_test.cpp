// The window, without a display: SDL's dummy driver stands in for the desktop, and events come as SDL would send them.
#include "platform/internal/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstring>

#include "platform/doors/ads.h"
#include "platform/doors/stand_in.h"
#include "platform/ui/ui.h"
#include "steps.h"

using namespace engine;

namespace {

struct Witness : Component {
    std::string heard;
    void onFocus(bool focused) override { heard += focused ? "focus " : "lost "; }
    void onPause(bool paused) override { heard += paused ? "pause " : "resume "; }
};

class WindowTest : public testing::Test {
  protected:
    WindowTest() {
        setenv("SDL_VIDEODRIVER", "dummy", true);
        setenv("SDL_AUDIODRIVER", "dummy", true);
        App::open({.saveFolder = ":memory:", .window = true});
        Window::show();
        Window::handleEvents();
    }
    ~WindowTest() override { App::close(); }

    static SDL_Window* window() { return SDL_GetWindowFromID(1); }

    static void happen(SDL_Event event) {
        event.window.windowID = 1;  // where all of them have it
        SDL_PushEvent(&event);
        EXPECT_TRUE(Window::handleEvents());
        step();
    }
    static void happen(SDL_WindowEventID what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = what;
        happen(event);
    }
    static void press(SDL_Keycode key, bool again = false) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.repeat = again;
        event.key.keysym.sym = key;
        happen(event);
    }
    // In shares of the window from its upper left corner.
    static void click(Vec2 share) {
        int width, height;
        SDL_GetWindowSize(window(), &width, &height);
        for (Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            SDL_Event event{.type = type};
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = int(share.x * float(width));
            event.button.y = int(share.y * float(height));
            happen(event);
        }
    }
    static uint32_t colourAt(Vec2 share) {
        SDL_Surface* shown = SDL_GetWindowSurface(window());
        int x = int(share.x * float(shown->w)), y = int(share.y * float(shown->h));
        uint32_t pixel = 0;
        std::memcpy(&pixel, static_cast<char*>(shown->pixels) + y * shown->pitch + x * 4, 4);
        uint8_t red, green, blue;
        SDL_GetRGB(pixel, shown->format, &red, &green, &blue);
        return uint32_t(red << 16 | green << 8 | blue);
    }
};

}  // namespace

TEST_F(WindowTest, ShowsTheGameAndLeadsTheHandToIt) {
    Node& screen = Scenes::root().add("screen");
    screen.attach<Screen>();
    Node& corner = screen.add("corner", {}, {200, 100});
    corner.setAnchor({1, 1});
    corner.setPivot({1, 1});
    corner.attach<Plain>(Color::hex(0xff8000)).catchesTouch = true;
    int clicks = 0;
    corner.attach<Button>().clicked.add([&] { ++clicks; });

    for (auto [width, height] : {std::pair(1136, 640), {1000, 900}, {320, 100}}) {
        SCOPED_TRACE(width);
        SDL_SetWindowSize(window(), width, height);
        Window::handleEvents();
        step();
        Drawing::draw();
        EXPECT_EQ(colourAt({.98f, .02f}), 0xff8000u);
        EXPECT_EQ(colourAt({.02f, .98f}), 0u);
        clicks = 0;
        click({.98f, .02f});
        click({.02f, .98f});
        EXPECT_EQ(clicks, 1);
    }
}

TEST_F(WindowTest, KeysWriteAndLeadBack) {
    std::string typed;
    int backs = 0;
    Input::typed().add([&](const std::string& words) { typed += words; });
    Input::back().add([&] { ++backs; });
    SDL_Event words{.type = SDL_TEXTINPUT};
    std::strcpy(words.text.text, "Zoë");
    happen(words);
    press(SDLK_BACKSPACE);
    press(SDLK_BACKSPACE, true);
    press(SDLK_RETURN);
    EXPECT_EQ(typed, "Zoë\b\b\n");
    press(SDLK_ESCAPE);
    press(SDLK_ESCAPE, true);  // a key that is held down closes one panel, not all of them
    EXPECT_EQ(backs, 1);
}

TEST_F(WindowTest, WhatLiesOverTheGameKeepsItAwayWhileThePlayerComesAndGoes) {
    auto& game = Scenes::root().add("game").attach<Witness>();
    step();
    happen(SDL_WINDOWEVENT_FOCUS_LOST);
    happen(SDL_WINDOWEVENT_MINIMIZED);
    happen(SDL_WINDOWEVENT_RESTORED);
    happen(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(game.heard, "lost pause resume focus ");

    game.heard.clear();
    auto loading = Ads::load("unit", false);
    step(60);
    loading.result().ad->show();
    step(10);
    EXPECT_EQ(game.heard, "lost pause ");
    for (auto what : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED,
                      SDL_WINDOWEVENT_FOCUS_GAINED})
        happen(what);
    EXPECT_EQ(game.heard, "lost pause ");
    press(SDLK_ESCAPE);
    step(3);
    EXPECT_EQ(game.heard, "lost pause resume focus ");
}
