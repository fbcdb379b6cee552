/*
 * Compares the open panels of one call with those of the last and counts how often each comes back
 * by itself. The count of touches only goes up, by the finger, the back key or countTouch, so the
 * same number at closing and at opening means that nobody did anything in between.
 */
#include "devtools/reopening.h"

#include <map>
#include <set>

#include "core/services/utilities.h"
#include "platform/ui/input.h"
#include "shell/popups/open_popups.h"

namespace {
struct Panel {
    int closedAfter = -1, times = 0;  // so many touches; in a row by itself
};
}  // namespace

static std::set<std::string> openPanels() {
    std::set<std::string> names;
    if (auto& popups = OpenPopupContainer::instance)
        for (auto& panel : popups->QueList)
            if (panel) names.insert(panel->name);
    return names;
}

static int touches = 0;
void countTouch() { ++touches; }

std::string reopening() {
    constexpr int tooOften = 4;
    static std::map<std::string, Panel> panels;
    static std::set<std::string> before;
    static bool wasDown = false;
    static const Listening backKey = Input::back().add(countTouch);
    (void)backKey;
    // The exchange stores the new state before the right side reads it, so a held finger counts
    // once.
    touches += !std::exchange(wasDown, Input::down()) && wasDown;
    const std::set<std::string> open = openPanels();
    if (open == before) return "";
    std::string trouble;
    for (auto& name : before)
        if (!open.contains(name)) panels[name].closedAfter = touches;
    for (auto& name : open) {
        if (before.contains(name)) continue;
        Panel& it = panels[name];
        // Closed at touch 7 and back at touch 7 adds one; back at touch 8 starts again from 0. The
        // fourth such return in a row is reported.
        it.times = it.closedAfter == touches ? it.times + 1 : 0;
        // A claim under a wrong clock is told so as often as it is tried.
        if (it.times >= tooOften && !GameUtilities::IsTimeMisMatched()) trouble = "#" + name + " opens again and again";
    }
    before = open;
    return trouble;
}
