// The level map as it runs in the game, for a new player with a few values changed.
#pragma once
#include <gtest/gtest.h>

#include <utility>
#include <vector>

#include "accounts/runs.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/state/progress.h"
#include "platform/doors/preferences.h"
#include "steps.h"

using Save = std::vector<std::pair<const char*, int>>;
inline int saved(const char* key) { return SPrefs::GetInt(key); }
inline void put(const Save& values) {
    for (auto& [key, value] : values) SPrefs::SetInt(key, value);
}

// Every star of the game, and so every key.
inline void winJourney() {
    const int last = numbering().LastLevel();
    put({{"LastTruckUnlocked", numbering().TruckLength()},
         {"LastHighestLevelUnlocked", last},
         {"BoxKeyCounter", last},
         {"TotalKeysToCollect", last},
         {"AllTruckCompleted", 1}});
    for (int restaurant = 1; restaurant <= numbering().TruckLength(); ++restaurant)
        for (auto& [level, stars] : GameDataSave::instance->GetTruckData(restaurant)->levelsInfo) stars = 3;
}

struct RunningMap : testing::Test {
    RunningMap() {
        Preferences::open(":memory:");
        MyDB::ResetDatabase();
        for (const char* service : {"Services/Numbering", "Services/PlayState", "Services/Progress"})
            copyTemplate(service);
    }
    void open(const Save& values = {}) {
        put(values);
        AlwaysAliveScript::instance->InitKeysDatabase();
        Runs::goOn();  // as on every way to the map
        Scenes::load("LevelScene");
        step(10);
    }
};
