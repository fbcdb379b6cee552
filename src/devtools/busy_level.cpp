#include "devtools/busy_level.h"

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/state/play_state.h"
#include "devtools/cook.h"
#include "level/game_controller.h"
#include "platform/app.h"
#include "shell/launch/main_screen.h"
#include "shell/launch/scene_loader.h"

static constexpr int restaurant = 2, level = 79;  // coins against time, at two stoves and a machine

static void passUntil(const std::function<bool()>& holds, const std::function<void()>& step) {
    for (double end = realTime() + 60; !holds(); step())
        if (realTime() > end) throw std::runtime_error("the level doesn't open");
}

void openBusyLevel(const std::function<void()>& step) {
    App::open({.saveFolder = ":memory:"});
    MyDB::ResetDatabase();
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, restaurant);
    for (const char* key : {DBKeys::LastHighestLevelUnlocked, DBKeys::LastHighestLevelCompleted})
        MyDB::SETDATA(key, level);
    Scenes::load("MainScene");
    passUntil([] { return bool(mainScene::instance); }, step);
    for (auto& [item, upgrade] : GameDataSave::instance->GetUpgradeData(restaurant)->upgradesInfo) upgrade = 2;
    AlwaysAliveScript::instance->SetCurrentTruckIndex(restaurant);
    AlwaysAliveScript::instance->SetCurrentLevelInfo(level, false, 1, false, false, false, false, false, false);
    Sceneloader::instance->LoadGamePlay(Sceneloader::throughEmptyScene);
    passUntil([] { return GameController::instance && !Sceneloader::instance->isSceneLoading; }, step);
}

std::string playBusyLevel(int seconds, const std::function<void()>& step) {
    GameController& game = *GameController::instance;
    auto busy = std::make_shared<LevelConfig>(*game.MyLevel);
    busy->firstCustomerSpawnTime = busy->nextCustomerTime = .2f;
    busy->customerWaitTime = 1000;
    game.MyLevel = busy;
    game.TargetValue = 1e6;
    game.SetMainConstraint(seconds);
    return cook(.5f, step);
}
