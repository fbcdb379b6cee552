// The window, without a display: SDL's dummy driver stands in for the desktop, and events come as SDL would send them.
#include "platform/internal/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstring>

#include "kitchen/lessons/overlay.h"
#include "platform/doors/ads.h"
#include "platform/ui/edit_keys.h"
#include "platform/ui/ui.h"
#include "steps.h"

using namespace engine;

namespace {

// Both callbacks write into one string, so a test checks the order of the calls as well as which
// came. Each word ends with a space, and so do the expected strings.
struct Witness : Component {
    std::string heard;
    void onFocus(bool focused) override { heard += focused ? "focus " : "lost "; }
    void onPause(bool paused) override { heard += paused ? "pause " : "resume "; }
};

class WindowTest : public testing::Test {
  protected:
    // SDL reads the driver names when it starts its video and audio, so both must be set before
    // App::open. The last call takes what showing the window has queued, and a test then begins
    // with its own events.
    WindowTest() {
        setenv("SDL_VIDEODRIVER", "dummy", true);
        setenv("SDL_AUDIODRIVER", "dummy", true);
        App::open({.saveFolder = ":memory:", .window = true});
        Window::show();
        Window::handleEvents();
    }
    ~WindowTest() override { App::close(); }

    // SDL numbers windows from 1 each time its video starts, so this finds the game's window only
    // as long as that is the first one opened. happen() relies on the same number.
    static SDL_Window* window() { return SDL_GetWindowFromID(1); }

    // SDL_PushEvent copies the event, and handleEvents must take it and return true, so an event
    // that ends the game would fail here. The step afterwards lets the game act on it before the
    // test looks.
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
    // Sends only the key going down. A held key is imitated by a second call with again set, and
    // with takes SDL's KMOD flags.
    static void press(SDL_Keycode key, bool again = false, int with = 0) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.repeat = again;
        event.key.keysym.mod = Uint16(with);
        event.key.keysym.sym = key;
        happen(event);
    }
    // In shares of the window from its upper left corner.
    static void click(Vec2 share) {
        // The size is read anew for each click because tests resize the window. At 1136 by 640 the
        // share {.98, .02} becomes pixel (1113, 12). Down and up go through happen() one by one,
        // so a step lies between them.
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
    // Reads what is in the window's surface now, without drawing first. It takes four bytes for a
    // pixel and uses the pitch for rows, which may be longer than their pixels. SDL_GetRGB sorts
    // out the channel order, so 255, 128, 0 comes back as 0xff8000 on any such format. Shares must
    // stay below 1.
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
    // Game coordinates grow upwards while shares of the window grow downwards, so anchor {1, 1} is
    // found at share {.98, .02}.
    corner.setAnchor({1, 1});
    corner.setPivot({1, 1});
    corner.attach<Plain>(Color::hex(0xff8000)).catchesTouch = true;
    int clicks = 0;
    corner.attach<Button>().clicked.add([&] { ++clicks; });

    // The shapes run from 4:3 to about 2.29:1, and in each of them the corner must touch the
    // window's real edge, with no bar between.
    for (auto [width, height] : {std::pair(1136, 640), {1000, 750}, {320, 140}}) {
        SCOPED_TRACE(width);
        SDL_SetWindowSize(window(), width, height);
        Window::handleEvents();
        step();
        Drawing::draw();
        EXPECT_EQ(colourAt({.98f, .02f}), 0xff8000u);
        EXPECT_EQ(colourAt({.02f, .98f}), 0u);
        // Counted afresh for each size. The second click falls on the empty lower left, so only
        // the first may count.
        clicks = 0;
        click({.98f, .02f});
        click({.02f, .98f});
        EXPECT_EQ(clicks, 1);
    }
}

TEST_F(WindowTest, AWindowTooSquareOrTooWideGetsBars) {
    // Larger than the view in both directions, so a black pixel near the edge can only be a bar
    // and not ground that ended too early.
    Node& ground = Scenes::root().add("ground", {}, {9000, 9000});
    ground.attach<Plain>(Color::hex(0xff8000));
    Node& screen = Scenes::root().add("screen");
    screen.attach<Screen>();
    Node& corner = screen.add("corner", {}, {100, 100});
    corner.setAnchor({1, 1});
    corner.setPivot({1, 1});
    corner.attach<Plain>(Color::hex(0x0000ff));
    int clicks = 0;
    corner.attach<Button>().clicked.add([&] { ++clicks; });

    struct Case {
        int width, height;
        Vec2 bar, corner;
    };
    // Each pair of points encloses the edge of a bar. In the window of 800 by 1200 it must lie
    // between 288 and 312 pixels from the top, in the one of 1440 by 300 between 1065 and 1094
    // from the left.
    for (Case it : {Case{800, 1200, {.5f, .24f}, {.98f, .26f}}, {1440, 300, {.76f, .5f}, {.74f, .02f}}}) {
        SDL_SetWindowSize(window(), it.width, it.height);
        Window::handleEvents();
        step();
        Drawing::draw();
        EXPECT_EQ(colourAt(it.bar), 0u);
        EXPECT_EQ(colourAt({.5f, .5f}), 0xff8000u);
        EXPECT_EQ(colourAt(it.corner), 0x0000ffu);
        click(it.corner);
    }
    // One for each window, as the count runs on through the loop: a click finds its button only if
    // the bars are reckoned in.
    EXPECT_EQ(clicks, 2);
}

TEST_F(WindowTest, OnlyWhatChangedIsDrawnAgain) {
    Node& mover = Scenes::root().add("mover", {}, {60, 60});
    auto& look = mover.attach<Plain>(Color::hex(0xff8000));
    Drawing::draw();
    SDL_Surface* shown = SDL_GetWindowSurface(window());
    // Painted straight onto the surface behind the game's back. It lasts as long as nobody draws
    // that part again, which is how the test tells a partial drawing from a full one.
    const SDL_Rect scribble{0, 0, shown->w / 10, shown->h / 10};
    SDL_FillRect(shown, &scribble, SDL_MapRGB(shown->format, 1, 2, 3));

    // The origin is the middle of the view, so a quarter of its width moves the node from share .5
    // to .75. The place it left must be cleared too.
    mover.setPosition({Screen::visible().x / 4, 0});
    Drawing::draw();
    EXPECT_EQ(colourAt({.5f, .5f}), 0u);
    EXPECT_EQ(colourAt({.75f, .5f}), 0xff8000u);
    look.color = Color::hex(0x00ff00);
    Drawing::draw();
    EXPECT_EQ(colourAt({.75f, .5f}), 0x00ff00u);
    EXPECT_EQ(colourAt({.01f, .01f}), 0x010203u);

    // After this event the old content of the window can't be relied on, so the next drawing
    // covers everything, the scribble included.
    happen(SDL_WINDOWEVENT_EXPOSED);
    Drawing::draw();
    EXPECT_EQ(colourAt({.01f, .01f}), 0u);
}

// The darkness of a lesson lies in pieces around its light, which follows what it shows: where they meet no line
// flashes.
TEST_F(WindowTest, NoHairlinesAroundALight) {
    Node& screen = Scenes::root().add("screen");
    screen.attach<Screen>();
    screen.add("ground", {}, {2000, 2000}).attach<Plain>(Color{1, 1, 1, 1});
    auto& curtain = screen.add("curtain").attach<Curtain>(true);
    for (int width : {1360, 1448, 1629}) {
        SDL_SetWindowSize(window(), width, width * 9 / 16);
        Window::handleEvents();
        // One drawing and a wait come before the loop, so that no frame is judged while a picture
        // is still on its way.
        curtain.open({Rect::around({}, {230, 229})});
        Drawing::draw();
        Drawing::waitForPictures();
        std::string lines;
        for (int place = 0; place < 60; ++place) {
            // The light wanders from -50 to about 50 across and from 0 to about 53 up. The uneven
            // steps let its edges fall on ever different fractions of a pixel.
            const Vec2 middle{float(place) * 1.7f - 50, float(place) * .9f};
            curtain.open({Rect::around(middle, {230, 229})});
            for (int frame = 0; frame < 3; ++frame) {  // it moves, and rests
                step();
                Drawing::draw();
                const SDL_Surface& shown = *SDL_GetWindowSurface(window());
                const float pixels = Drawing::shape().pixelsPerUnit();
                // From units around the middle, y upwards, to pixels from the upper left, y
                // downwards.
                const int x = shown.w / 2 + int(middle.x * pixels), y = shown.h / 2 - int(middle.y * pixels);
                // One byte of a pixel is enough, since it is compared only with the same byte of
                // another pixel.
                auto brightness = [&](int atX, int atY) {
                    return static_cast<uint8_t*>(shown.pixels)[atY * shown.pitch + atX * 4];
                };
                // The window's corner lies far from the light and gives the plain darkness. Half
                // of the light's 230 units is 115, which leads to its edge.
                const int dark = brightness(5, 5), reach = int(115 * pixels);
                // Nine pixels across each of the four edges. With a darkness of 60, values from 57
                // to 105 pass: a darker one would be pieces overlapping, a brighter one a gap. The
                // place is noted, so a failure tells where the light stood.
                for (int away = reach - 4; away <= reach + 4; ++away)
                    for (int found : {brightness(x, y - away), brightness(x, y + away), brightness(x - away, y),
                                      brightness(x + away, y)})
                        if (found < dark - 3 || found > dark + 45) lines += std::to_string(place) + " ";
            }
        }
        EXPECT_EQ(lines, "") << width;
    }
}

// Without a GPU each picture costs the processor.
TEST_F(WindowTest, ARestingScreenIsSeldomDrawn) {
    struct Canvass : Plain {
        using Plain::Plain;
        int painted = 0;
        void paint(Painter& painter) override { ++painted, Plain::paint(painter); }
    };
    struct Clock : Component {
        Canvass& seen;
        explicit Clock(Canvass& seen) : seen(seen) {}
        int before = 0;
        void onFrame() override {
            // The first 150 frames are left out, so what is painted while the window starts
            // doesn't count. Of the 60 that follow, 31 may paint: every second one, and one to
            // spare.
            if (frameCount() == 150) before = seen.painted;
            if (frameCount() == 210) App::quit();
        }
    };
    Node& breathing = Scenes::root().add("breathing", {}, {100, 100});
    auto& look = breathing.attach<Canvass>(Color::hex(0xff8000));
    auto& clock = Scenes::root().add("clock").attach<Clock>(look);
    App::runWindow();
    EXPECT_LE(look.painted - clock.before, 31);

    // What goes on by a tenth of a pixel stays where it was drawn, until one could see that it has moved.
    breathing.setPosition({Screen::visible().x / 4, 0});
    for (int frame = 0; frame < 3; ++frame) step(), Drawing::draw();
    SDL_Surface* shown = SDL_GetWindowSurface(window());
    // Lies exactly where colourAt({.75f, .5f}) reads, in the middle of the node.
    const SDL_Rect scribble{shown->w / 4 * 3, shown->h / 2, 2, 2};
    auto drift = [&](float pixels) {
        breathing.setPosition(breathing.position() + Vec2{pixels / Drawing::shape().pixelsPerUnit(), 0});
        step();
        Drawing::draw();
    };
    drift(.1f);
    SDL_FillRect(shown, &scribble, SDL_MapRGB(shown->format, 1, 2, 3));
    // Now .2 pixels from where it was drawn, so the scribble must survive. Four more make .6, and
    // then the node has to be painted over it.
    drift(.1f);
    EXPECT_EQ(colourAt({.75f, .5f}), 0x010203u);
    for (int more = 0; more < 4; ++more) drift(.1f);
    EXPECT_EQ(colourAt({.75f, .5f}), 0xff8000u);
}

TEST_F(WindowTest, TheWheelScrollsTheListUnderTheMouseAndF11FillsTheScreen) {
    Node& screen = Scenes::root().add("screen");
    screen.attach<Screen>();
    Scroll& list = addScroll(screen, {}, {300, 300}, false);
    list.content->setSize({300, 400});
    auto turn = [](float notches) {
        SDL_Event event{.type = SDL_MOUSEWHEEL};
        event.wheel.preciseY = notches;
        happen(event);
    };
    // The wheel event carries no place, so the click before it is what puts the mouse outside the
    // list, and later over it.
    click({.02f, .02f});
    turn(-1);
    EXPECT_EQ(list.share().y, 0);
    click({.5f, .5f});
    // The content is 100 units taller than the list, and five notches towards the player must
    // bring it to its end.
    turn(-5);
    EXPECT_EQ(list.share().y, 1);

    press(SDLK_F11);
    EXPECT_TRUE(SDL_GetWindowFlags(window()) & SDL_WINDOW_FULLSCREEN);
}

TEST_F(WindowTest, KeysWriteAndLeadBack) {
    std::string typed;
    int backs = 0;
    Input::typed().add([&](const std::string& words) { typed += words; });
    Input::back().add([&] { ++backs; });
    SDL_Event words{.type = SDL_TEXTINPUT};
    std::strcpy(words.text.text, "Zoë");
    happen(words);
    // Deleting goes on while the key is held, so the repeat counts here, unlike that of Escape
    // below. The window passes keys on as characters and edits nothing itself: the name stays in
    // front of its two backspaces.
    press(SDLK_BACKSPACE);
    press(SDLK_BACKSPACE, true);
    press(SDLK_RETURN);
    EXPECT_EQ(typed, "Zoë\b\b\n");
    typed.clear();
    press(SDLK_LEFT);
    press(SDLK_HOME, false, KMOD_SHIFT);
    press(SDLK_a, false, KMOD_CTRL);
    press(SDLK_c, false, KMOD_CTRL);
    press(SDLK_DELETE);
    press(SDLK_TAB, false, KMOD_SHIFT);
    using namespace edit_key;
    // Each editing key arrives as a single character, and Shift or Ctrl chooses another one: Home
    // with Shift marks up to the start, Tab with Shift goes back.
    EXPECT_EQ(typed, (std::string{left, markHome, markAll, copy, erase, previous}));
    press(SDLK_ESCAPE);
    press(SDLK_ESCAPE, true);  // a key that is held down closes one panel, not all of them
    EXPECT_EQ(backs, 1);
}

TEST_F(WindowTest, TheClickThatActivatesTheWindowCounts) {
    Node& screen = Scenes::root().add("screen");
    screen.attach<Screen>();
    int clicks = 0;
    addButton(screen, "Play", "green", {}, {200, 80}).clicked.add([&] { ++clicks; });
    step();
    happen(SDL_WINDOWEVENT_FOCUS_LOST);
    happen(SDL_WINDOWEVENT_FOCUS_GAINED);
    click({.5f, .5f});
    EXPECT_EQ(clicks, 1);
    // Pushed events don't pass through the desktop, so the click above can't show whether SDL
    // would swallow the one that activates a window. Only the hint tells.
    EXPECT_TRUE(SDL_GetHintBoolean(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, SDL_FALSE)) << "the desktop would keep it";
}

TEST_F(WindowTest, WhatLiesOverTheGameKeepsItAwayWhileThePlayerComesAndGoes) {
    auto& game = Scenes::root().add("game").attach<Witness>();
    step();
    // Focus goes before the pause and comes back after the end of it, so a component is never
    // focused while paused.
    happen(SDL_WINDOWEVENT_FOCUS_LOST);
    happen(SDL_WINDOWEVENT_MINIMIZED);
    happen(SDL_WINDOWEVENT_RESTORED);
    happen(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_EQ(game.heard, "lost pause resume focus ");

    game.heard.clear();
    Ads::steer("ready");
    auto loading = Ads::load("unit", false);
    // Time for the ad to load, since its result is read right after.
    step(60);
    loading.result().ad->show();
    step(10);
    EXPECT_EQ(game.heard, "lost pause ");
    for (auto what : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED,
                      SDL_WINDOWEVENT_FOCUS_GAINED})
        happen(what);
    // The ad has already taken focus and paused the game, so the window's own coming and going
    // must add nothing. Only closing the ad, here by Escape, gives both back, and once.
    EXPECT_EQ(game.heard, "lost pause ");
    press(SDLK_ESCAPE);
    step(3);
    EXPECT_EQ(game.heard, "lost pause resume focus ");
}
