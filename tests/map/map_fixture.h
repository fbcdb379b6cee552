// The level map as it runs in the game, for a new player with a few values changed.
#pragma once
#include <gtest/gtest.h>

#include <utility>
#include <vector>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/play_state.h"
#include "platform/doors/preferences.h"
#include "steps.h"

using Save = std::vector<std::pair<const char*, int>>;
inline int saved(const char* key) { return MyDB::GetIntData(key); }
inline void put(const Save& values) {
    for (auto& [key, value] : values) SPrefs::SetInt(key, value);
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
        Scenes::load("LevelScene");
        step(10);
    }
};
