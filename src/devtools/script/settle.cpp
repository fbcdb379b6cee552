// The word 'settle', and 'bare' to go on from there: a player who only wants to get on takes what is free, closes the
// rest, and stops at the level's own panel.
#include "core/text_sound/localised_text.h"
#include "devtools/finger.h"
#include "devtools/script/player.h"
#include "devtools/script/screen.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_popup.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"

namespace script {

static constexpr double calm = 3, patience = 120;  // seconds
// What leads on and costs nothing, the most welcome first.
static constexpr const char* waysOn[] = {"Claim",    "Collect", "Tap to open", "Tap to continue",
                                         "Continue", "OK",      "Skip",        "Later"};

static bool onlyLevelPanelIsOpen(const OpenPopupContainer& popups) {
    auto& panel = NewLevelPanel::instance;
    return panel && popups.GetOpenPopupCount() == 1 && popups.GetCurrentToppopUp() == &panel->PopAnimInstance->node();
}

static bool isCalm() {
    auto& popups = OpenPopupContainer::instance;
    auto& queue = UiPanelOpener::Instance;
    if (Scenes::current() != "LevelScene" || !popups || !queue || !Input::enabled() || popups->IsOpenAnyOtherPopup)
        return false;
    // The queue's last entry keeps its turn when the restaurant that is shown has no level to open.
    const bool through = queue->IsAutoOpenDone() ||
                         queue->basePanelOpenConditionInterfaces.front().owner == AutoOpenLevelPanel::instance.get();
    return onlyLevelPanelIsOpen(*popups) || (popups->QueList.empty() && queue->isPanelOpenConditionChecked && through);
}

// A feature tags what reads "Claim" but takes an advertisement or money.
static bool hasPrice(const Node& node) { return node.tag == "AtAPrice" || (node.parent() && hasPrice(*node.parent())); }

static std::optional<Vec2> wayOn() {
    for (const char* way : waysOn)
        for (const Thing& thing : things('"' + words(way)))
            if (thing.node->need<Label>().plain() == words(way) && !hasPrice(*thing.node) && obstacle(thing).empty())
                return thing.at;
    return {};
}

static void settle(Player& player, const Line& line) {
    auto isAwaited = [&] { return line.words.size() > 1 && !things(line.words[1]).empty(); };
    const double giveUp = realTime() + patience;
    for (double busy = realTime(), acted = busy; realTime() < busy + calm; player.step(10)) {
        if (realTime() > giveUp) throw Failure("it doesn't come to rest; I see " + wordsOnScreen());
        if (isAwaited()) return;
        auto way = wayOn();
        if (!way && isCalm()) {
            acted = realTime();
            continue;
        }
        busy = realTime();
        if (way) {
            player.step(finger::glance);
            if ((way = wayOn())) player.tap(*way);
        } else if (realTime() < acted + 1.5) {
            continue;  // its button may still be on the way
        } else if (auto& popups = OpenPopupContainer::instance;
                   popups && !popups->QueList.empty() && !onlyLevelPanelIsOpen(*popups)) {
            Input::pressBack();
        } else if (auto crosses = things("#Close");
                   !crosses.empty() && obstacle(crosses.back()).empty() && !(popups && onlyLevelPanelIsOpen(*popups))) {
            player.tap(crosses.back().at);
        }
        acted = realTime();
    }
    if (line.words.size() > 1) throw Failure("it hasn't opened by itself; I see " + wordsOnScreen());
}

// The level's own panel goes, too.
static void bare(Player& player, const Line&) {
    auto& popups = OpenPopupContainer::instance;
    for (int tries = 0; popups && popups->IsActiveAnyPopup(); ++tries) {
        if (tries > 20) throw Failure("it doesn't close; I see " + wordsOnScreen());
        Input::pressBack();
        player.step(60);
    }
}

static const Word settleWords[] = {{"settle", settle}, {"bare", bare}};

}  // namespace script
