// The rounds that follow the last restaurant: how many the player has won, and the signal by which screens take on the
// bonus look.
#pragma once
#include "core/engine.h"
#include "core/save/secure_store.h"

struct BonusLevelStaticVariables {
    static constexpr const char* currentLevelKey = "BonusLevelScore";
    static inline Signal<bool> onBonusLevelDesignChange;
    static inline Signal<bool> onMapView;  // the map turns to the rounds' own view, or away from it

    static int GetCurrentScore() { return SPrefs::GetInt(currentLevelKey); }
    static int GetCurrentLevel() { return GetCurrentScore() + 1; }  // the round to play
    static void SetCurrentLevel(int score) { SPrefs::SetInt(currentLevelKey, score); }
    static void RaiseOnBonusLevelStatusUpdate(bool bonusLevel) { onBonusLevelDesignChange(bonusLevel); }
};
