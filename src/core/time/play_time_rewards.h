// How far the play clock of a run of the game has come, in minutes. The rewards for play time read it at the next
// start, pay what was left unclaimed, and forget it.
#pragma once
#include "core/save/secure_store.h"

struct StaticPlayTimeRewardsData {
    static constexpr const char* LastPlayTimeInMinKey = "LastPlayTimeKey";
    static inline bool IsInitialized = false;  // the run before has been dealt with
    static inline int playTimeUnlockTime = 0;  // seconds of play at which the clock began

    static int GetLastPlayTimeInMin() { return SPrefs::GetInt(LastPlayTimeInMinKey); }
    static void SetLastPlayTime(int minutes) {
        if (minutes > GetLastPlayTimeInMin()) SPrefs::SetInt(LastPlayTimeInMinKey, minutes);
    }
};
