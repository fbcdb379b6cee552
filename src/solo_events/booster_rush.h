// Wins in a row bring boosters for the next level. Not there yet.
#pragma once
#include <array>

enum class RewardType : int;

struct BoosterRushEventStaticData {
    static constexpr std::array targetValues{10, 25, 45};  // wins in a row, for a booster each
    static constexpr int BoostersRunTime = 25;             // seconds
    static int CurrentCounter() { return 0; }
    static void SetGameplayStatus(int /*1 while a level is played*/) {}
    static void IncreaseCounter() {}
    static bool CanApplyBooster(RewardType) { return false; }  // the event gives it away now
};
