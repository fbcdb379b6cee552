// What the team competitions want to know of levels. There are none yet.
#pragma once
#include "core/engine.h"
#include "team_events/spring_season/spring_score.h"

struct BonusLevelStaticVariables {
    static int GetCurrentScore() { return 0; }
    static int GetCurrentLevel() { return GetCurrentScore() + 1; }
    static void SetCurrentLevel(int) {}
    static void RaiseOnBonusLevelStatusUpdate(bool) {}
};

class LightningClash_LevelCompletePanel : public Component {
  public:
    static inline Ref<LightningClash_LevelCompletePanel> instance;
    virtual void UpdateScoreAtLevelComplete() = 0;
};
