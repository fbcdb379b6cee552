// Which levels belong to which restaurant. Levels are counted across all restaurants, restaurants from 1.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class TrucksLevelMaintain : public Component {
  public:
    static inline Ref<TrucksLevelMaintain> instance;
    // One entry a restaurant: the level before its first, and its last.
    std::vector<int> TruckLevelStart, TruckLevelLimit;
    std::vector<std::string> TruckNames;

    int TruckLength() const { return int(TruckLevelLimit.size()); }
    static int TrucksAvailableInLocal() { return 5; }  // they ship with the app
    // A restaurant beyond the table reads as the last one.
    int CurrentTruckStart(int restaurant) const { return TruckLevelStart.at(index(restaurant)); }
    int CurrentTruckLevelsEnd(int restaurant) const { return TruckLevelLimit.at(index(restaurant)); }
    int LastLevel() const { return CurrentTruckLevelsEnd(TruckLength()); }
    int GetCurrentTruckByTruckLevel(int level) const;

    void onWake() override;

  private:
    int index(int restaurant) const { return std::clamp(restaurant, 1, std::max(1, TruckLength())) - 1; }
};
