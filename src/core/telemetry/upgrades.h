// Every upgrade bought, by restaurant, with its price and the balances before paying.
#pragma once
#include "core/telemetry/writer.h"

struct TestDocEntryUpgradeDoc {
    static void AddEntryForNewUpgrade(int restaurant);  // opens its record
    static void AddEntryForTo_UP_Items(int level, int itemLevel, const std::string& item, int diamondsSpent,
                                       int coinsSpent, int diamonds, int coins);
    static void SaveData(int restaurant);
};

struct UpgradeDataCollect {
    static void InitOfflineNewSavedData(int restaurant);
    static void SaveNewData(int restaurant);  // if the open record is that one's
    static void InitDictionaryNewInstance();  // none is open
    static TelemetryRecords GetTruck_UpgradeDataToWriteOnServer();
    static void ClearOnDeleteData();
};
