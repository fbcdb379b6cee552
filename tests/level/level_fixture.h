// A level as it runs in the game, with its real kitchen and panels, for a player who has reached level 12.
#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <functional>
#include <string>

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/event_restaurant.h"
#include "core/state/restaurant_numbering.h"
#include "level/game_controller.h"
#include "level/kitchen_spawner.h"
#include "platform/doors/preferences.h"
#include "platform/draw/draw.h"
#include "steps.h"

struct RunningLevel : testing::Test {
    explicit RunningLevel(const std::string& saveFolder = ":memory:") {
        seedRandom(7);  // guests walk in from either side
        Preferences::open(saveFolder);
        for (const char* service :
             {"FirstScreenObjects/Database", "Services/PlayState", "Services/Numbering", "Services/Progress"})
            copyTemplate(service, &Scenes::lasting());
        until([] { return GameDataSave::instance->IsAllDataLoaded; });
        for (const char* key : {DBKeys::LastHighestLevelUnlocked, DBKeys::LastHighestLevelCompleted})
            MyDB::SETDATA(key, 12);
        for (const char* seen : {"NewTruckPunjab", "NewTruckMumbai"}) SPrefs::SetString(seen, "Done");
    }

    // Goes on for at most so many seconds until this holds.
    static bool until(const std::function<bool()>& holds, int seconds = 60) {
        for (int frame = 0; frame < seconds * 60 && !holds(); ++frame) step();
        return holds();
    }
    static void wait(float seconds) { step(int(seconds * 60)); }
    static int saved(std::string_view key) { return SPrefs::GetInt(key); }

    // The map has taken a life for it.
    static void load(int level, int subLevel, bool key = false) {
        AlwaysAliveScript& play = *AlwaysAliveScript::instance;
        play.SetCurrentTruckIndex(TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(level));
        play.SetCurrentLevelInfo(
            {.level = level, .subLevel = subLevel, .containsKey = key, .buildEvent = EventRestaurant::hasLevel(level)});
        MyDB::SETDATA(DBKeys::LifeStorage, 4);
        auto loading = Scenes::load("Gameplay");
        ASSERT_TRUE(until([&] { return loading->done; }));
    }
    // What the running level asks for, to be changed.
    static LevelConfig& config() {
        auto own = std::make_shared<LevelConfig>(*GameController::instance->MyLevel);
        GameController::instance->MyLevel = own;
        return *own;
    }
    // Until the player may play.
    static void enter(int level, int subLevel, bool key = false) {
        load(level, subLevel, key);
        ASSERT_TRUE(until([] { return GameController::instance->isGameStarted; }));
    }
};
