// What the player has reached in each restaurant: completed sub-levels of its levels, and upgrades of its kitchen.
// Records are loaded at launch, one a frame, and written as JSON on every change.
#pragma once
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"

// A restaurant's levels, by their global numbers, with their completed sub-levels (0 to 3).
struct TruckData {
    std::map<int, int> levelsInfo;

    void CreateNewLevels(int restaurant);
    void SaveLevel(int level);
    int GetLevelStatus(int level);  // -1 when the record is empty
    int GetLevelCount() const { return int(levelsInfo.size()); }
    int GetTotalSubLevelsCompleted() const;
    bool AreAllLevelCompleted() const;
};

// A restaurant's kitchen items with their upgrade levels, and those that are unlocked, in that order.
struct UpgradeData {
    std::map<std::string, int, std::less<>> upgradesInfo;
    std::vector<std::string> unlockedUpgrades;

    int GetUpgradeStatus(std::string_view item) const;  // -1 when unknown
    void UpgradeItem(std::string_view item);
    void AddNewItem(std::string item, int level = 0);
    bool IsUpgradeUnlocked(std::string_view item) const;
    void AddUpgradeInUnlocked(std::string item);
};

enum class DataType { Level, Upgrade };

class GameDataSave : public First<GameDataSave> {
  public:
    static constexpr const char* LevelKey = "TruckLevels_";
    static constexpr const char* UpgradeKey = "TruckUpgrades_";

    static inline std::set<int>
        changed;  // restaurants whose records the cloud hasn't heard of; it takes them from here

    bool IsAllDataLoaded = false;
    std::map<int, TruckData> GameTrucksData;  // by restaurant, from 1
    std::map<int, UpgradeData> GameUpgradesData;

    void SetLocalSavedData(DataType type, int restaurant, const std::string& json);
    std::string GetLocalSavedData(DataType type, int restaurant) const;
    void LoadData();  // anew; IsAllDataLoaded tells when it is done

    void SaveLevel(int level);
    void SaveLevel(int restaurant, int level);
    TruckData* GetTruckData(int restaurant);
    bool CheckDictonaryContainsTruck(int restaurant);
    void SaveTruckData(int restaurant, const TruckData& data);

    UpgradeData* GetUpgradeData(int restaurant);  // none while a downloaded restaurant's items aren't there yet
    bool CheckDictonaryContainsUpgrades(int restaurant);
    void CreateUpgrades(int restaurant, const std::vector<std::string>& items);  // unless there is a record
    int GetItemStatus(int restaurant, std::string_view item);
    void SaveItemUpgrade(int restaurant, std::string_view item);
    void SaveUnlockedItems(int restaurant, const UpgradeData& data) { SaveUpgradeData(restaurant, data); }
    void SaveUpgradeData(int restaurant, const UpgradeData& data);
    bool IsUpgradeUnlocked(int restaurant, std::string_view item);

    void ResetDatas();

    void onWake() override;
    void onStart() override;

  private:
    Routine load();

    RoutineHandle loading_;
    Subscriptions listening_;
};
