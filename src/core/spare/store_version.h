// Tells whether the store has a newer version of the game. Nobody asks.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

struct StoreVersion {
    static inline std::string NewVerion;
    static inline bool IsUpdateChecked = false;
    static bool IsAndroid14();
    static bool IsNeedUpdate();
    static Routine CheckUpdate(std::function<void(bool)> answer);
    static Routine WriteUpdateVersion();
};
