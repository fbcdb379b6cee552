/*
 * Ties the testers' tools to the game: openTesterTools keeps the settings, has loaded scenes
 * furnished with the figures, and LevelScene also with the panel, and offers completeLevel to the
 * game as the way to win at once.
 */
#include "devtools/tester/tester_tools.h"

#include "core/services/tester_mode.h"
#include "devtools/tester/figures.h"
#include "devtools/tester/tester_panel.h"

static TesterSettings settings;
const TesterSettings& testerSettings() { return settings; }

static void furnish(const std::string& scene) {
    Scenes::root().build("Figures", buildFigures);
    if (scene == "LevelScene") Scenes::root().build("Tester panel", buildTesterPanel);
}

// False means that nothing was completed: there is no panel, it is inactive, or its switch is off.
static bool completeLevel() {
    auto& panel = TestModule::instance;
    if (!panel || !panel->node().active() || !TestModule::IsCompleteThisLevel) return false;
    panel->CompletedThisLevel();
    return true;
}

void openTesterTools(TesterSettings chosen) {
    settings = std::move(chosen);
    // A second call only replaces the settings; adding furnish twice would build everything twice.
    if (std::exchange(CheckQOR_STORE::hasTesterTools, true)) return;
    Scenes::loaded().add(furnish);
    testerCompletesLevel = completeLevel;
}
