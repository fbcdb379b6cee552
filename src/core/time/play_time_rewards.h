// The longest time the player has played in one go, in minutes; rewards for it come with the daily rewards.
#pragma once
#include "core/save/secure_store.h"

struct StaticPlayTimeRewardsData {
    static constexpr const char* LastPlayTimeInMinKey = "LastPlayTimeKey";
    static int GetLastPlayTimeInMin() { return SPrefs::GetInt(LastPlayTimeInMinKey); }
    static void SetLastPlayTime(int minutes) {
        if (minutes > GetLastPlayTimeInMin()) SPrefs::SetInt(LastPlayTimeInMinKey, minutes);
    }
};
