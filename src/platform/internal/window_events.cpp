/*
 * Turns SDL's events into calls to the game's own classes. handleEvents() empties the queue: the
 * mouse goes to Input in the interface's units, keys go through keyPressed(), changes of the
 * window through windowChanged(). Written words come as text events of their own, so the keys
 * handled here are those that edit or command. The time of the last deed is noted on the way, for
 * attended().
 */
#include <SDL.h>

#include "platform/app.h"
#include "platform/doors/device.h"
#include "platform/internal/window.h"
#include "platform/ui/edit_keys.h"
#include "platform/ui/input.h"

namespace engine {

// The window counts in points from its upper left corner, of which a pixel may be a part.
static Vec2 onScreen(int x, int y, Uint32 windowId) {
    // SDL leaves these alone if there is no such window, and the division below still works.
    int width = 1, height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(windowId), &width, &height);
    // Shares of the window from its middle, with y turned upward: in a window of 1280 by 720 the
    // point (320, 180) becomes (-.25, .25).
    Vec2 share{float(x) / width - .5f, .5f - float(y) / height};
    return share * Screen::withBars();
}

// What a key does to the words that are being written, 0 for nothing.
static char editKey(const SDL_Keysym& key) {
    using namespace edit_key;
    const bool shift = key.mod & KMOD_SHIFT;
    // Other keys go on to the switch below, so Ctrl with an arrow does what the arrow does alone.
    if (key.mod & (KMOD_CTRL | KMOD_GUI)) switch (key.sym) {
            case SDLK_a: return markAll;
            case SDLK_c: return copy;
            case SDLK_x: return cut;
            default: break;
        }
    switch (key.sym) {
        case SDLK_LEFT: return shift ? markLeft : left;
        case SDLK_RIGHT: return shift ? markRight : right;
        case SDLK_HOME: return shift ? markHome : home;
        case SDLK_END: return shift ? markEnd : end;
        case SDLK_BACKSPACE: return backspace;
        case SDLK_DELETE: return erase;
        case SDLK_TAB: return shift ? previous : next;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return done;
        default: return 0;
    }
}

static void keyPressed(const SDL_KeyboardEvent& key) {
    const bool command = key.keysym.mod & (KMOD_CTRL | KMOD_GUI), shift = key.keysym.mod & KMOD_SHIFT;
    switch (key.keysym.sym) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            // A key held down sends repeats; without this test one long press would go back
            // several times.
            if (!key.repeat) Input::pressBack();
            break;
        case SDLK_F11:
            if (!key.repeat) Window::toggleFullScreen();
            break;
        default:
            // Asked before editKey(), which knows nothing of pasting. Repeats count here, so a
            // held backspace goes on deleting.
            if ((key.keysym.sym == SDLK_v && command) || (key.keysym.sym == SDLK_INSERT && shift))
                Input::paste();
            else if (const char edit = editKey(key.keysym))
                Input::type({edit});
    }
}

static void windowChanged(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED: App::focus(true); break;
        case SDL_WINDOWEVENT_FOCUS_LOST: App::focus(false); break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN: App::pause(true); break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN: App::pause(false); break;
        // The system has lost what the window showed, so drawing just the changes wouldn't restore
        // it.
        case SDL_WINDOWEVENT_EXPOSED: Drawing::drawAllAnew(); break;
        // SDL sends this for a size set by the program, too, as when full screen is toggled; its
        // RESIZED event doesn't cover that.
        case SDL_WINDOWEVENT_SIZE_CHANGED: Drawing::fitWindow(); break;
        default: break;
    }
}

static Uint64 lastDeed = 0;  // of the player, in SDL's milliseconds
// True in SDL's first two seconds as well, since `lastDeed` starts at 0.
bool Window::attended() { return SDL_GetTicks64() < lastDeed + 2000; }

// A finger on a touch screen comes as the mouse's left button, too: the first one only, as the game wants it.
bool Window::handleEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        // Rests on the order of SDL's event numbers: keys, text, mouse, controllers and touch lie
        // in this range, window events and quitting before it.
        if (event.type >= SDL_KEYDOWN && event.type < SDL_CLIPBOARDUPDATE) lastDeed = SDL_GetTicks64();
        switch (event.type) {
            // What is still in the queue stays there.
            case SDL_QUIT: return false;
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT)
                    Input::press(onScreen(event.button.x, event.button.y, event.button.windowID));
                break;
            case SDL_MOUSEMOTION: Input::move(onScreen(event.motion.x, event.motion.y, event.motion.windowID)); break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) Input::release();
                break;
            // Both directions become one number: a wheel turned up by 1 gives -1, one tilted right
            // by 1 gives 1.
            case SDL_MOUSEWHEEL: Input::wheel(event.wheel.preciseX - event.wheel.preciseY); break;
            case SDL_KEYDOWN: keyPressed(event.key); break;
            case SDL_TEXTINPUT: Input::type(event.text.text); break;
            case SDL_WINDOWEVENT: windowChanged(event.window); break;
            case SDL_APP_LOWMEMORY: Device::memoryRunsOut()(); break;
            default: break;
        }
    }
    return true;
}

}  // namespace engine
