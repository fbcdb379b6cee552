// The booster rush's row of wins. Of the levels that begin while the event runs, each that is won adds one, and one
// that isn't ends it; a long row brings boosters for free at the start of every level. Between its runs the row is
// kept.
#pragma once
#include <array>

#include "core/state/reward.h"

struct BoosterRushEventStaticData {
    static constexpr std::array targetValues{10, 25, 45};  // wins in a row, for each of these:
    static constexpr std::array boosters{RewardType::NoBurn, RewardType::InstaCook, RewardType::AutoServeBooster};
    static constexpr int BoostersRunTime = 25;  // seconds
    static constexpr const char* KeyBoosterRushCurrentCounter = "BoosterRushCurrentCounter";
    static constexpr const char* KeyGameplayStart = "BoosterRushGameplayKey";
    static constexpr const char* rowAtStake = "BoosterRushAtStake";  // in that level

    static bool IsBoosterRushUnlocked();  // and it runs today
    static int CurrentCounter();
    static void IncreaseCounter();
    static void ResetCounter();
    static void SetGameplayStatus(int playing);       // 1 from a level's start until it is won
    static bool IsGamplayRunning();                   // not if the row has gone on since, on another device
    static bool CanApplyBooster(RewardType booster);  // the event gives it away now
};
