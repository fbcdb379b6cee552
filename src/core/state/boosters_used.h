// Which boosters a level has used. They are worth springs in the spring season, and count for achievements always.
#pragma once
#include "core/save/save_keys.h"
#include "core/state/reward.h"

struct SpringBoosterCountCollecter {
    static inline int TotatSpringCount = 0, BoosterUsed = 0;  // of those that are used within the level
    static inline bool IsInstaServeUsed = false, IsMagicBoosterUsed = false;

    static void AddScore(int springs);
    static void SetBoosterActiveDeactive(SelectBoosterKey booster, bool selected);
    static void ResetScore();
    static int GetScore();  // 0 unless the player takes part in a season that runs
    static bool IsBoosterUsedInGamePlay(RewardType booster);
    static int IsAnyBoosterUsed();  // how many were chosen before the level, and not free for a time
};
