// The economy around the restaurant that the player is working through: what was earned, spent and ordered, and what
// was left at its end. Most of it comes from the save's changes of balance.
#pragma once
#include "core/telemetry/writer.h"

struct BalanceChange;
enum class RewardType : int;

struct TestDocEntryTruckDoc {
    enum BoosterEntryType { SpendBooster, EarnedBooster, TotalBoosterIHave };
    static void AddEntryForBooster(BoosterEntryType bucket, RewardType booster, int count);
    static void AddEntryForTotalCoins(int coins);
    static void AddEntryForTotalGems(int gems);
    static void AddEntryForTruck(int restaurant);
    static void AddEntryForIAPClick(int level, const std::string& product);
    static void AddEntryForIAPBuy(int level, const std::string& product);
    static void OnBalanceChange(const BalanceChange& change);
};

struct TruckDataCollect {
    static void InitOfflineSavedData();
    static void ClearCollectedAndInit();
    static void SaveTruckData();  // under the newest restaurant
    static TelemetryRecords storedRecords();
    // Named by the restaurant that each tells of: "TC_0" for one that wasn't completed.
    static TelemetryRecords GetTruckDataToWriteOnServer(TelemetryRecords stored);
};
