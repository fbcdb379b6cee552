// The ways between the scenes: none may end before an empty screen.
#include "shell/launch/scene_loader.h"

#include <gtest/gtest.h>

#include "core/state/game_events.h"
#include "level/kitchen_spawner.h"
#include "map/views.h"
#include "platform/doors/preferences.h"
#include "platform/draw/draw.h"
#include "shell/notices/toast.h"
#include "steps.h"

namespace {

bool kitchenComes = true, kitchenFails = false;
int mapsOpened = 0;

struct SceneLoading : testing::Test {
    SceneLoading() {
        Preferences::open(":memory:");
        // Making a SceneDefinition is enough to register the scene under its name; the object
        // itself needn't be kept.
        SceneDefinition("MainScene", [](Node& scene) { copyTemplate("FirstScreenObjects/SceneLoader", &scene); });
        SceneDefinition("LevelScene", [](Node& scene) {
            copyTemplate("UI/CommonCanvas", &scene);
            copyTemplate("UI/Toast", &scene);
            auto& views = scene.add("Views").attach<LevelsAndTruckViewController>();
            LevelsAndTruckViewController::instance = views;
            views.TempLevelSelection = views.node();
        });
        SceneDefinition("Gameplay", [](Node& scene) {
            auto& spawner = scene.add("Kitchen").attach<FoodTrucksSpawner>();
            FoodTrucksSpawner::instance = spawner;
            // Switched off so that it cooks up nothing itself: the loader sees just the two flags
            // set here.
            spawner.setEnabled(false);
            spawner.PrefabGenerated = kitchenComes;
            spawner.Failed = kitchenFails;
        });
        GameDelegates::onSceneLoaderDeActivate.add([] { ++mapsOpened; });
        Scenes::load("MainScene");
        step(3);
    }
    Sceneloader& loader() { return *Sceneloader::instance; }
    // Waits for 15 quiet steps in a row, and a busy one starts the count again, so a short gap
    // between two loads doesn't pass for the end. After 3600 steps it gives up and the checks
    // below fail.
    void finish() {  // nothing has loaded for a while
        for (int calm = 0, i = 0; calm < 15 && i < 3600; ++i, step())
            calm = loader().isSceneLoading || loader().IsLoadingShown() ? 0 : calm + 1;
        EXPECT_FALSE(loader().isSceneLoading);
        EXPECT_FALSE(loader().IsLoadingShown());
    }
};

}  // namespace

TEST_F(SceneLoading, LeadsToTheLevelAndBackToTheMap) {
    loader().LoadGamePlay(Sceneloader::throughEmptyScene);
    step(15);
    EXPECT_TRUE(loader().isSceneLoading && loader().IsLoadingShown());
    finish();
    EXPECT_EQ(Scenes::current(), "Gameplay");
    // The way back begins with time held, as from a paused level. The loader has to work
    // regardless and must have released the time at the end.
    holdTime("pause");
    loader().LoadLevelScene(Sceneloader::throughEmptyScene);
    finish();
    EXPECT_EQ(Scenes::current(), "LevelScene");
    EXPECT_EQ(mapsOpened, 1);
    EXPECT_FALSE(timeHeld());
}

TEST_F(SceneLoading, TheOldSceneStaysUntilTheCurtainIsClosed) {
    loader().LoadGamePlay(Sceneloader::throughEmptyScene);
    while (loader().curtain->alpha < 1) {
        EXPECT_EQ(Scenes::current(), "MainScene");
        step();
    }
    finish();
    step(15);
    EXPECT_FALSE(loader().curtain->node().active());
}

TEST_F(SceneLoading, TheLastWishHolds) {
    loader().LoadGamePlay(Sceneloader::throughEmptyScene);
    step(10);
    // A second request for the level is ignored while the first runs, but one for the map replaces
    // the goal. Further down two requests come without a step between them, and the later one
    // wins.
    loader().LoadGamePlay(0);  // while one runs: nothing
    loader().LoadLevelScene(Sceneloader::throughEmptyScene);
    finish();
    EXPECT_EQ(Scenes::current(), "LevelScene");
    loader().LoadLevelScene(Sceneloader::throughEmptyScene);
    loader().LoadGamePlay(Sceneloader::throughEmptyScene);
    finish();
    EXPECT_EQ(Scenes::current(), "Gameplay");
}

TEST_F(SceneLoading, ALevelWithoutKitchenLeadsBackToTheMap) {
    kitchenComes = false;
    // In the second round neither flag is ever set, so the loader has to give up by itself, within
    // the 3600 steps that finish() allows.
    for (bool fails : {true, false}) {  // or says nothing for ever
        kitchenFails = fails;
        loader().LoadGamePlay(Sceneloader::throughEmptyScene);
        finish();
        EXPECT_EQ(Scenes::current(), "LevelScene");
        EXPECT_TRUE(ToastMessageController::THIS->toastMessage->IsActive()) << "and the player is told";
    }
}

TEST_F(SceneLoading, FakesAScreenWhileSomethingElseLoads) {
    std::string order;
    // The string is a parameter because a coroutine keeps its parameters in its own frame, while
    // captures stay behind in the lambda object.
    auto load = [](std::string& order) -> Routine {
        co_await seconds(2);
        order += "loaded ";
    };
    loader().FakeLoadingScreen(load(order), [&] { order += "completed"; });
    finish();
    EXPECT_EQ(order, "loaded completed");
    auto fail = [] { throw std::runtime_error("broken"); };
    // An empty change and one that throws must both still take the loading screen away, here also
    // without a callback for the end.
    for (auto& change : {std::function<void()>(), std::function<void()>(fail)}) {
        loader().FakeLoadingScreen(change, nullptr);
        finish();
    }
}
