// Wins in a row bring boosters for the next level. Not there yet.
#pragma once

struct BoosterRushEventStaticData {
    static void SetGameplayStatus(int /*1 while a level is played*/) {}
    static void IncreaseCounter() {}
};
