// The keys that the levels of the current restaurant hold.
#pragma once

struct KeysOfActiveTruck {
    static void ActivateLevelKeyOnLevelComplete(int /*restaurant*/, int /*level*/) {}
    static void Load() {}  // comes with the map
};
