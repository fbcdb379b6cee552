/*
 * Keeps one restaurant's list of upgrades open in memory, in `upgrades`. Opening loads the stored
 * list, so new purchases join the earlier ones, and they last only once SaveNewData has run. TC_No
 * ties the record to its restaurant, and both adding and saving check it.
 */
#include "core/telemetry/upgrades.h"

#include "core/state/play_state.h"
#include "core/telemetry/records.h"

namespace {

struct UP_ItemsNew {
    int LV_ = 0, UP_No = 0;
    std::string UP_Id;
    int UP_UsedCoins = 0, UP_UsedGems = 0, UP_TimeTotalCoins = 0, UP_TimeTotalGems = 0;
};
struct NewUpgradeDoc {
    int TC_No = 0;  // the restaurant; 0: no record is open
    std::vector<UP_ItemsNew> upgradeList;
};
JSON_FIELDS(UP_ItemsNew, LV_, UP_No, UP_Id, UP_UsedCoins, UP_UsedGems, UP_TimeTotalCoins, UP_TimeTotalGems)
JSON_FIELDS(NewUpgradeDoc, TC_No, upgradeList)

NewUpgradeDoc upgrades;

std::string upgradeKeyOf(int restaurant) { return "TC_Upgrade_" + std::to_string(restaurant); }

}  // namespace

void TestDocEntryUpgradeDoc::AddEntryForNewUpgrade(int restaurant) {
    UpgradeDataCollect::InitOfflineNewSavedData(restaurant);
}

void TestDocEntryUpgradeDoc::AddEntryForTo_UP_Items(int level, int itemLevel, const std::string& item,
                                                    int diamondsSpent, int coinsSpent, int diamonds, int coins) {
    // A purchase is dropped unless the open record belongs to the current restaurant. The
    // arguments name diamonds before coins but the fields hold coins first, hence the swapped
    // order.
    if (upgrades.TC_No == AlwaysAliveScript::instance->CurrentTruckIndex())
        upgrades.upgradeList.push_back({level, itemLevel, item, coinsSpent, diamondsSpent, coins, diamonds});
}

void TestDocEntryUpgradeDoc::SaveData(int restaurant) { UpgradeDataCollect::SaveNewData(restaurant); }

void UpgradeDataCollect::InitOfflineNewSavedData(int restaurant) {
    upgrades = collecting::stored<NewUpgradeDoc>(upgradeKeyOf(restaurant));
    // Set after loading, since a restaurant without a stored record yields 0.
    upgrades.TC_No = restaurant;
}

void UpgradeDataCollect::SaveNewData(int restaurant) {
    // A closed record has number 0, so without the first test a call for restaurant 0 would match
    // it.
    if (restaurant > 0 && upgrades.TC_No == restaurant) SPrefs::SetString(upgradeKeyOf(restaurant), jsonText(upgrades));
}

void UpgradeDataCollect::InitDictionaryNewInstance() { upgrades = {}; }

TelemetryRecords UpgradeDataCollect::GetTruck_UpgradeDataToWriteOnServer() {
    return collecting::storedOfRestaurants(upgradeKeyOf);
}

void UpgradeDataCollect::ClearOnDeleteData() {
    // The memory is emptied too, or a later save would bring the deleted upgrades back.
    InitDictionaryNewInstance();
    for (auto& [key, text] : GetTruck_UpgradeDataToWriteOnServer()) SPrefs::DeleteKey(key);
}
