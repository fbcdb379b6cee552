#include "platform/app.h"

#include <SDL.h>
#include <malloc.h>

#include <set>

#include "platform/audio/audio.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/doors/save_problem.h"
#include "platform/internal/window.h"
#include "platform/scene/clip.h"
#include "platform/scene/clock.h"
#include "platform/scene/tween.h"

namespace engine {

static bool leaving = false;

static std::string playersFolder() {
    std::unique_ptr<char, void (*)(void*)> path(SDL_GetPrefPath("Brisolo", "Brisolo"), SDL_free);
    if (!path) throw SaveProblem("the player's own folder", false, SDL_GetError());
    return path.get();
}

static std::string setting(const char* name, const std::string& otherwise) {
    const char* value = std::getenv(name);
    return value && *value ? value : otherwise;
}

void App::open(const Options& options) {
    // Pictures come and go: their room is given back at once instead of being kept in pieces.
    mallopt(M_MMAP_THRESHOLD, 128 << 10);
    Preferences::open(options.saveFolder.empty() ? setting("BRISOLO_SAVE", playersFolder()) : options.saveFolder);
    if (!options.cloud.empty())
        Cloud::open(options.cloud, options.window);
    else if (options.window)
        Cloud::open(setting("BRISOLO_CLOUD", playersFolder() + "cloud.db"), true);
    if (options.window)
        Drawing::openWindow("Brisolo");
    else
        Drawing::openOffscreen(options.shape);
    if (!options.window) return;
    Audio::open();
    Device::connectMachine();
}

void App::step() {
    advanceClocks();
    Cloud::step();
    Routines::runPosted();
    Scenes::step([] {
        Tweens::step();
        Routines::step();
        Animators::step();
    });
    Audio::step();
    Preferences::commit();
}

void App::showWindow() {
    for (int frame = 0; frame < 2; ++frame) App::step();  // the first scene is there
    Drawing::draw();
    Drawing::waitForPictures();
    Drawing::draw();
    Window::show();
}

bool App::hearWindow() { return Window::handleEvents(); }

void App::runWindow() {
    showWindow();
    double behind = 0;  // seconds that the game still has to catch up with
    int drawnIn = 0;    // the frame
    uint64_t last = SDL_GetPerformanceCounter();
    while (!leaving && Window::handleEvents()) {
        if (Window::hidden()) {
            SDL_WaitEventTimeout(nullptr, 250);
            last = SDL_GetPerformanceCounter();
            continue;
        }
        uint64_t now = SDL_GetPerformanceCounter();
        behind += double(now - last) / double(SDL_GetPerformanceFrequency());
        last = now;
        // After a long halt the game goes on from where it was instead of rushing after the lost time.
        constexpr double most = 0.1;
        behind = std::min(behind, most);
        if (behind < frameSeconds) {  // nothing new to be seen, unless the player does something
            SDL_WaitEventTimeout(nullptr, std::max(1, int((frameSeconds - behind) * 1000)));
            continue;
        }
        for (; behind >= frameSeconds; behind -= frameSeconds) step();
        // Without a GPU each picture costs the processor: while the player only looks on, half of them do.
        if (!Window::canvas() && !Window::attended() && frameCount() < drawnIn + 2) continue;
        Drawing::draw();
        drawnIn = frameCount();
    }
}

void App::quit() { leaving = true; }

// True when it is the first to ask for it or the last to let go.
static bool changes(std::set<std::string, std::less<>>& asking, std::string_view who, bool asks) {
    bool before = asking.empty();
    if (asks)
        asking.emplace(who);
    else if (auto found = asking.find(who); found != asking.end())
        asking.erase(found);
    return asking.empty() != before;
}

static std::set<std::string, std::less<>> away, resting;
static void soundIfHeard() {
    auto silences = [](const std::string& who) { return who != App::heard; };
    Audio::pauseAll(std::ranges::any_of(away, silences) || std::ranges::any_of(resting, silences));
}

void App::focus(bool focused, std::string_view who) {
    const bool turns = changes(away, who, !focused);
    soundIfHeard();
    if (turns) Scenes::focus(focused);
}

void App::pause(bool paused, std::string_view who) {
    const bool turns = changes(resting, who, paused);
    soundIfHeard();
    if (!turns) return;
    Scenes::pause(paused);
    Preferences::commit();
}

void App::close() {
    Scenes::close();
    Cloud::close();
    Audio::close();
    Drawing::close();
    Preferences::close();
}

}  // namespace engine
