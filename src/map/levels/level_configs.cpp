/*
 * Keeps the level configs of one restaurant in memory and answers lookups from them; a level of
 * another restaurant is loaded at each request. It also works out whether every star is won, which
 * opens the bonus rounds.
 */
#include "map/levels/level_configs.h"

#include "core/state/journey.h"
#include "core/state/progress.h"
#include "map/views.h"

void TruckLevelConfigs::onWake() {
    if (CurrentTruckLevelData[0].empty()) LoadTruckLevelData(nearestPlayableRestaurant(currentRestaurant()));
}

void TruckLevelConfigs::LoadTruckLevelData(int restaurant) {
    if (restaurant == LoadedTruck && !CurrentTruckLevelData[0].empty()) return;
    LoadedTruck = restaurant;
    for (int subLevel = 1; subLevel <= 3; ++subLevel) {
        auto& levels = CurrentTruckLevelData[size_t(subLevel - 1)];
        levels.clear();
        // Lookups go by place, so a missing config must still fill its slot: with a start of 40,
        // level 43 is at index 2.
        for (int level = numbering().CurrentTruckStart(restaurant) + 1;
             level <= numbering().CurrentTruckLevelsEnd(restaurant); ++level)
            levels.push_back(LevelConfig::load(level, subLevel));
    }
}

std::shared_ptr<const LevelConfig> TruckLevelConfigs::GetLevelData(int level, int subLevel) const {
    if (subLevel < 1 || subLevel > 3) return nullptr;
    auto& levels = CurrentTruckLevelData[size_t(subLevel - 1)];
    int place = numbering().GetCalculatedLevelUnder40(level) - 1;
    if (place < 0) logError("there is no level " + std::to_string(level));
    // Checked before the index is used, or the level at the same place in the loaded restaurant
    // would be returned.
    if (place >= 0 && numbering().GetCurrentTruckByTruckLevel(level) != LoadedTruck)  // the map is still to follow
        return LevelConfig::load(level, subLevel);
    return place >= 0 && place < int(levels.size()) ? levels[size_t(place)] : nullptr;
}

// The bonus rounds are for those who have every star. An update may bring new ones.
void TruckLevelConfigs::CheckAllLevelCompletedStatus() {
    static int missingBefore = 0;
    const int missing = Journey::starsLeft();
    const bool all = missing == 0;
    // Stays set once it is. The first check can't set it, as missingBefore starts at 0.
    isLastStarNew |= all && missingBefore > 0;
    missingBefore = missing;
    IsAllLevelCompleted = all || GlobalVariable::_Cheat_bonusLevelActive;
    // Saves the true result, without the cheat.
    SetAllLevelCompletedPlayerPrefs(all);
}

void TruckLevelConfigs::SetAllLevelCompletedPlayerPrefs(bool completed) {
    if (StaticGameVariables::IsAllLevelCompleted() != completed) StaticGameVariables::SetIsAllLevelCompleted(completed);
}
