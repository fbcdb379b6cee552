// Wins in a row bring boosters for the next level. Not there yet.
#pragma once

enum class RewardType : int;

struct BoosterRushEventStaticData {
    static void SetGameplayStatus(int /*1 while a level is played*/) {}
    static void IncreaseCounter() {}
    static bool CanApplyBooster(RewardType) { return false; }  // the event gives it away now
};
