/*
 * Plays a running level: waits until the kitchen takes taps, then asks a CooksPlan for one tap
 * after another and carries them out with the finger. A running lesson goes before the plan. Time
 * moves on only through `step`, and a level that doesn't begin or end comes back as text, not as
 * an exception.
 */
#include "devtools/cook.h"

#include "devtools/finger.h"
#include "devtools/follow.h"
#include "kitchen/aids/cooks_plan.h"
#include "kitchen/kitchen_items.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"
#include "shell/widgets/pointing_hand.h"

void tapOn(const Node& thing, const std::function<void()>& step) { finger::tap(reachOnScreen(thing).middle(), step); }

std::string waitForKitchen(const std::function<void()>& step) {
    if (!GameController::instance) return "no level is running";
    for (const double start = realTime(); !FoodHintCanvasScript::isGameStarted; step()) {
        if (realTime() > start + 30) return "the level doesn't begin";
        auto& panel = FoodHintCanvasScript::instance;
        if (panel && panel->TapDetectObject->active()) finger::tap({}, step);  // the welcome has been read
    }
    return "";
}

std::string cook(float secondsPerTap, const std::function<void()>& step, const std::function<bool()>& enough) {
    if (std::string trouble = waitForKitchen(step); !trouble.empty()) return trouble;
    const double start = realTime(), longest = 20 * 60;
    auto waitUntil = [&](double time) {
        while (realTime() < time) step();
    };
    CooksPlan plan(Food_Container_For_Hint::instance->node());
    while (!isLevelOver() && !(enough && enough())) {
        if (realTime() > start + longest) return "the level doesn't end";
        if (goAlongWithLesson(step)) continue;
        // With .5 seconds per tap the next turn is due .25 to .75 seconds from here; the time that
        // the taps themselves take counts towards it.
        double next = realTime() + secondsPerTap * randomFloat(.5f, 1.5f);  // a hand isn't a clock
        if (auto tap = plan.next())
            for (int i = 0; i < tap->times; ++i) tapOn(*tap->thing, step);
        waitUntil(next);
    }
    return "";
}
