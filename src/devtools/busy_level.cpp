/*
 * Takes the game from an empty save in memory to a crowded level in three calls. openBusyGame()
 * opens the app and unlocks the restaurants, openBusyLevel() raises the upgrades and loads a
 * level, and playBusyLevel() swaps in a busier config and lets cook() play. The order matters: the
 * last call dereferences the GameController that the second has waited for.
 */
#include "devtools/busy_level.h"

#include <stdexcept>

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"
#include "devtools/cook.h"
#include "kitchen/lessons/lesson_files.h"
#include "level/game_controller.h"
#include "opening/main_screen.h"
#include "platform/app.h"
#include "platform/background.h"
#include "shell/launch/scene_loader.h"

// The condition is tested before each step, so nothing is stepped when it holds already. The limit
// of 60 seconds starts anew with every call.
static void passUntil(const std::function<bool()>& holds, const std::function<void()>& step) {
    for (double end = realTime() + 60; !holds(); step())
        if (realTime() > end) throw std::runtime_error("the next scene doesn't come");
}

static int lastLevelOf(int restaurant) { return TrucksLevelMaintain::instance->CurrentTruckLevelsEnd(restaurant); }

void openBusyGame(const std::function<void()>& step) {
    waitForBackground = true;  // reading ahead on other threads would be measured, too
    App::open({.saveFolder = ":memory:"});
    MyDB::ResetDatabase();
    lessons::markAllPlayed();
    MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, 2);  // no newcomer
    Scenes::load("MainScene");
    passUntil([] { return bool(mainScene::instance); }, step);
    // The number of restaurants comes from a manager that is asked once the main scene stands. So
    // the highest level is written twice: 2 before loading, the real one here.
    const int restaurants = TrucksLevelMaintain::instance->TruckLength();
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, restaurants);
    MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, lastLevelOf(restaurants));
}

void openBusyLevel(int restaurant, const std::function<void()>& step) {
    // Where a restaurant's levels end at 40, this is 39.
    const int level = lastLevelOf(restaurant) - 1;  // coins against time
    for (auto& [item, upgrade] : GameDataSave::instance->GetUpgradeData(restaurant)->upgradesInfo) upgrade = 2;
    AlwaysAliveScript::instance->SetCurrentTruckIndex(restaurant);
    AlwaysAliveScript::instance->SetCurrentLevelInfo({.level = level, .subLevel = 1});
    Sceneloader::instance->LoadGamePlay(Sceneloader::throughEmptyScene);
    passUntil([] { return Scenes::current() == "supportScene"; }, step);
    passUntil([] { return GameController::instance && !Sceneloader::instance->isSceneLoading; }, step);
}

void playBusyLevel(int seconds, const std::function<void()>& step) {
    GameController& game = *GameController::instance;
    // A copy is altered, so whoever else holds the old config keeps its values.
    auto busy = std::make_shared<LevelConfig>(*game.MyLevel);
    busy->firstCustomerSpawnTime = busy->nextCustomerTime = .2f;
    busy->customerWaitTime = 1000;
    game.MyLevel = busy;
    game.TargetValue = 1e6;
    game.SetMainConstraint(seconds);
    if (std::string trouble = cook(.5f, step); !trouble.empty()) throw std::runtime_error(trouble);
}
