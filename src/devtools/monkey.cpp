/*
 * Plays the game at random from a seed and reports the first trouble as text. Monkey rolls a
 * weighted action, carries it out through Input, finger, cook or outstay, and rolls again until
 * its time is up. Its own waiting goes through wait(), which advances the game by a frame and then
 * runs check(). A failed check throws std::runtime_error, which unwinds whatever action is under
 * way, and monkey() turns it into the returned string.
 */
#include "devtools/monkey.h"

#include <algorithm>
#include <random>
#include <stdexcept>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/state/play_state.h"
#include "devtools/complain.h"
#include "devtools/cook.h"
#include "devtools/finger.h"
#include "devtools/outstay.h"
#include "devtools/promises.h"
#include "devtools/seen_words.h"
#include "level/game_controller.h"
#include "platform/app.h"
#include "platform/doors/stand_in.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "shell/popups/open_popups.h"

namespace {

// Loading, an advertisement and a hand-out of rewards keep the finger waiting, but not for longer than this.
constexpr float patience = 30;

class Monkey {
  public:
    Monkey(uint32_t seed, std::function<void()> step) : chance_(seed), step_(std::move(step)) {}

    // The time is looked at only between actions, so the last one may run past the end. The
    // release is for tap(), which sometimes leaves the finger down.
    void play(float seconds) {
        for (const double end = realTime() + seconds; realTime() < end;) act();
        Input::release();
    }

    // Whatever it has left behind, there is a way back to a map or main screen that can be used.
    void goHome() {
        // After each try 60 frames pass before the screen is judged again, so 1500 tries are at
        // least 90,000 frames.
        for (int tries = 0; !atHome(); wait(60)) {
            if (++tries > 1500) throw std::runtime_error("there is no way back to the map; " + screen());
            if (percent(15))
                Input::pressBack();
            else if (percent(10))
                cookForAWhile();  // there is no way to leave the first level but to win it
            else
                tap(somethingToTouch());
        }
    }

  private:
    // From 0 to end - 1, so `end` has to be at least 1. The standard leaves the distribution's
    // algorithm open, so a seed may play differently with another standard library.
    int below(int end) { return std::uniform_int_distribution(0, end - 1)(chance_); }
    bool percent(int share) { return below(100) < share; }
    // The middle of the screen is the origin: a roll of 250 on a length of 800 gives (.25 - .5) *
    // 800 = -200. Braces evaluate from left to right, so x takes its roll before y.
    Vec2 anywhere() {
        auto along = [&](float length) { return (float(below(1001)) / 1000 - .5f) * length; };
        return {along(Screen::visible().x), along(Screen::visible().y)};
    }

    // --- What it does

    void act() {
        // The limits add up: below 55 is 55 %, 55 to 67 is 13 %, and so on. Changing one changes
        // what a known seed does.
        int what = below(100);
        if (what < 55)
            tapAndSee();
        else if (what < 68)
            tap(anywhere());
        else if (what < 80)
            drag();
        else if (what < 90)
            Input::pressBack();
        else if (what < 93)
            leave();
        else if (what < 95)
            somethingHappens();
        else if (what < 98)
            outstaySomething();
        else
            cookForAWhile();
        wait(percent(10) ? below(300) : below(40));
    }

    void tap(Vec2 at) {
        if (percent(97)) return finger::tap(at, [this] { wait(1); });
        Input::press(at);  // the next press finds the finger still down
        wait(below(8));
    }

    void tapAndSee() {
        // A tapped promise stays awaited until brokenPromise() settles it, so `step` has to call
        // that, or this wait goes on until a check throws.
        tap(somethingToTouch());
        while (awaitsPromise()) wait(1);
    }

    void drag() {
        Vec2 from = somethingToTouch(), to = anywhere();
        Input::press(from);
        // The last step lands exactly on `to`: four steps go to .25, .5, .75 and 1 of the way.
        for (int i = 1, steps = 1 + below(20); i <= steps; ++i) {
            wait(1);
            Input::move(lerp(from, to, float(i) / float(steps)));
        }
        Input::release();
    }

    // A glance at a notice, a while in another program, or days without the game.
    void leave() {
        constexpr int hour = 3600;
        App::focus(false);
        if (percent(60)) {
            App::pause(true);
            // The clock moves while the game is paused, so the time has already passed when it
            // resumes. The cast comes before the multiplication because 72 hours in microseconds
            // don't fit an int.
            steerDeviceClock(deviceMicroseconds() + int64_t(below(percent(5) ? 72 * hour : hour)) * 1'000'000);
            App::pause(false);
        } else {
            wait(below(60));
        }
        App::focus(true);
    }

    void somethingHappens() {
        static constexpr std::pair<const char*, const char*> events[] = {
            {"device", "offline"}, {"device", "online"}, {"device", "memory runs out"},
            {"ads", "none"},       {"ads", "ready"},     {"store", "fail"},
            {"store", "ask"}};
        auto [door, words] = events[below(int(std::size(events)))];
        steer(door, words);
    }

    // What stands open meanwhile has to stay true, and what it still promises is tried.
    void outstaySomething() {
        if (Scenes::current() != "LevelScene") return;
        // Never empty, as endsInSight() begins with the ends of two days; below() relies on it.
        const std::vector<int> ends = endsInSight();
        const int end = ends[size_t(below(int(ends.size())))];
        if (percent(50)) return complain(outstay(end, [this] { wait(1); }));
        seeItEnd(end, [this] { wait(1); });
        for (int taps = below(5); taps >= 0; --taps) tapAndSee();
    }

    // Random taps alone rarely win a level.
    void cookForAWhile() {
        // Thrown from the callback to get out of cook(). It isn't a std::runtime_error, so trouble
        // found by check() still passes through to monkey().
        struct Enough {};
        Ref<GameController> level = GameController::instance;
        if (!level) return;
        const double end = realTime() + below(90);
        try {
            cook(.4f, [&] {
                wait(1);
                if (!level || realTime() > end) throw Enough();
            });
        } catch (Enough) {}
    }

    // --- What it looks at

    static bool onScreen(Vec2 at) { return Rect::around({}, Screen::visible()).contains(at); }
    static Vec2 middle(const Drawing::Shown& it) {
        auto* area = it.graphic ? nullptr : it.node->get<TouchArea>();
        return it.place * (area ? area->rect() : it.node->rect()).middle();
    }

    std::vector<Vec2> touchable() const {
        std::vector<Vec2> places;
        for (auto& it : Drawing::shown())
            if (it.touchable && (!it.graphic || it.graphic->catchesTouch) && onScreen(middle(it)) &&
                Input::reached(middle(it)))
                places.push_back(middle(it));
        return places;
    }
    Vec2 somethingToTouch() {
        auto places = touchable();
        return places.empty() ? anywhere() : places[size_t(below(int(places.size())))];
    }

    static bool atHome() {
        auto& popups = OpenPopupContainer::instance;
        return Scenes::current() != "Gameplay" && Input::enabled() && !timeHeld() && popups && popups->QueList.empty();
    }

    static std::string screen() {
        std::string all = "in " + Scenes::current() + (Input::enabled() ? "" : ", touches are off") +
                          (timeHeld() ? ", time stands still" : "") + ", I see";
        for (auto& it : Drawing::shown())
            if (auto* label = dynamic_cast<Label*>(it.graphic); label && isInSight(it))
                all += " \"" + label->plain() + "\"";
        return all;
    }

    void wait(int frames) {
        for (; frames > 0; --frames) {
            step_();
            check();
        }
    }

    void check() {
        // Looks at every 30th frame only, so a state that comes and goes in between stays unseen.
        if (frameCount() % 30) return;
        for (const char* key :
             {DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds, DBKeys::LifeStorage, DBKeys::NoBurnBoosterStorage,
              DBKeys::TwoXBoosterStorage, DBKeys::InstaCookBoosterStorage, DBKeys::AutoServeBoosterStorage})
            if (SPrefs::HasKey(key) && SPrefs::GetInt(key) < 0)
                throw std::runtime_error(std::string(key) + " is below 0");
        int lives = SPrefs::GetInt(DBKeys::LifeStorage);
        // A pass's larger heart is known only from the map on, and the launch's sync may fill it before.
        if (Scenes::current() != "MainScene" && lives > std::max(lives_, StaticGameVariables::currentMaxHeartStorage()))
            throw std::runtime_error(std::to_string(lives) + " lives are more than the heart holds");
        // Kept in every scene, so a surplus may shrink but not grow: with room for 5 and 8 seen
        // last, 7 passes, and after that 8 fails.
        lives_ = lives;
        if (!touchable().empty()) lastTouchable_ = realTime();
        if (realTime() > lastTouchable_ + patience) throw std::runtime_error("nothing can be touched; " + screen());
    }

    std::mt19937 chance_;
    std::function<void()> step_;
    // Starts with the monkey, so a game that is still loading gets the full patience.
    double lastTouchable_ = realTime();
    int lives_ = SPrefs::GetInt(DBKeys::LifeStorage);  // a gift may have given more than the heart holds
};

}  // namespace

std::string monkey(float seconds, uint32_t seed, const std::function<void()>& step, bool endsAnywhere) {
    Monkey monkey(seed, step);
    try {
        monkey.play(seconds);
        if (!endsAnywhere) monkey.goHome();
    } catch (const std::runtime_error& trouble) { return trouble.what(); }
    return "";
}
