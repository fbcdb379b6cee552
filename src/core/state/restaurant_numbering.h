// Which levels belong to which restaurant. Levels are counted across all restaurants, restaurants from 1.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

class TrucksLevelMaintain : public First<TrucksLevelMaintain> {
  public:
    // One entry a restaurant: the level before its first, its last one, its name (a text key) and its picture.
    std::vector<int> TruckLevelStart, TruckLevelLimit;
    std::vector<std::string> TruckNames, TruckTabSprites;

    int TruckLength() const { return int(TruckLevelLimit.size()); }
    static int TrucksAvailableInLocal() { return 5; }  // they ship with the app
    // A restaurant beyond the table reads as the last one.
    int CurrentTruckStart(int restaurant) const { return TruckLevelStart.at(index(restaurant)); }
    int CurrentTruckLevelsEnd(int restaurant) const { return TruckLevelLimit.at(index(restaurant)); }
    const std::string& CurrentTruckName(int restaurant) const { return TruckNames.at(index(restaurant)); }
    const std::string& GetTruckTabSprite(int restaurant) const;  // also the last one's for 0 and below
    int LastLevel() const { return CurrentTruckLevelsEnd(TruckLength()); }
    int GetCurrentTruckByTruckLevel(int level) const;
    int GetCalculatedLevelUnder40(int level) const;  // its place within its restaurant, from 1
    // Lets every restaurant's content be checked again before its next level.
    void DeleteAllMissMatchedPref() const;

    // For a new save, which is written before the table is in place.
    static int FirstTruckLevelsEnd();

    void onWake() override;

  private:
    int index(int restaurant) const { return std::clamp(restaurant, 1, std::max(1, TruckLength())) - 1; }
};
