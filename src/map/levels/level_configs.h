// The levels of the restaurant that is shown, read once, and whether the player has finished all of the game.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "core/engine.h"
#include "core/state/level_config.h"

class TruckLevelConfigs : public First<TruckLevelConfigs> {
  public:
    // By sub-level, then by level within the restaurant; none where the level is missing.
    std::array<std::vector<std::shared_ptr<const LevelConfig>>, 3> CurrentTruckLevelData;
    int LoadedTruck = 0;
    bool IsAllLevelCompleted = false;
    static inline bool isLastStarNew = false;  // won since the map before, and the player has yet to be told

    void LoadTruckLevelData(int restaurant);
    std::shared_ptr<const LevelConfig> GetLevelData(int level, int subLevel) const;
    void CheckAllLevelCompletedStatus();
    void SetAllLevelCompletedPlayerPrefs(bool completed);

    void onWake() override;
    void onStart() override { CheckAllLevelCompletedStatus(); }
};
