// How far the player is, as everybody asks it.
#pragma once
#include <algorithm>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/play_state.h"
#include "core/state/restaurant_numbering.h"

inline int highestLevel() { return SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked); }
inline int newestRestaurant() { return SPrefs::GetInt(DBKeys::LastTruckUnlocked); }
// The one that is shown and played. In the first two seconds of the program it isn't set yet.
inline int currentRestaurant() {
    int current = AlwaysAliveScript::instance ? AlwaysAliveScript::instance->CurrentTruckIndex() : 0;
    return current > 0 ? current : std::max(1, newestRestaurant());
}
inline const TrucksLevelMaintain& numbering() { return *TrucksLevelMaintain::instance; }

// Puts the player before this level, in its restaurant. What they have won there is noted elsewhere.
inline void goOnAt(int level) {
    const int restaurant = numbering().GetCurrentTruckByTruckLevel(level);
    MyDB::SETDATA(DBKeys::TotalKeysToCollect, numbering().CurrentTruckLevelsEnd(restaurant));
    MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, level);
    MyDB::SETDATA(DBKeys::LastHighestLevelCompleted, level - 1);
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, restaurant);
    AlwaysAliveScript::instance->ChanceCurrentTruckIndex(restaurant);
}
