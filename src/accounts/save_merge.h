// What of the save goes to the cloud, and how the cloud's values come back into it. Mostly the greater value wins, so
// that no device's progress is lost; what was spent offline is first taken off the cloud's balance.
#pragma once
#include <string>
#include <vector>

#include "platform/json_fwd.h"

struct SaveMerge {
    static engine::Json AddDataIntoGlobalDataDict();
    static engine::Json restaurantFields(int restaurant);
    static std::string panelSnapshot();  // differs when a panel has changed anything worth a write

    static void merge(const engine::Json& fields);               // of any save document; a damaged field is skipped
    static bool CheckNoGreateValuesSet(const std::string& key);  // the cloud's value counts, also a lower one
    static void SetGreaterValueFromPair(const std::string& key, int cloudValue);
    static int FilterDeductedOfflineData(const std::string& key, int cloudValue);
    static void FilterTruckLevelKeysFromPair(const std::string& key, const std::string& record);
    static void FilterTruckUpgradeKeysFromPair(const std::string& key, const std::string& record);

    // Around a write of the balances. One that holds settles what was pending; after one that doesn't, what has been
    // spent since the last is pending like what is spent offline.
    struct Balance {
        std::string key;
        int amount, pending;
    };
    static std::vector<Balance> balancesNow();
    static void balancesSent(const std::vector<Balance>& balances, bool written);
};
