/*
 * Gathers the economy of one restaurant in a single record in memory, `truck`, fed by balance
 * changes and by direct reports of totals and orders. At the start it is loaded from the newest
 * restaurant's key. SaveTruckData must come before ClearCollectedAndInit, which empties the memory
 * for the next restaurant. What has been stored is then listed, and its keys renamed for the
 * cloud.
 */
#include "core/telemetry/restaurants.h"

#include <algorithm>
#include <climits>

#include "core/save/save_store.h"
#include "core/state/boosters.h"
#include "core/state/progress.h"
#include "core/telemetry/records.h"

using namespace collecting;
using TruckEntry = TestDocEntryTruckDoc;

namespace {

struct InAppClass {
    int Level = 0;
    std::string Bundle;
};
// CurrentTruckIndex stays 0 until AddEntryForTruck is called, whichever key the record is stored
// under.
struct TruckStructure {
    int CurrentTruckIndex = 0, TotalGems = 0, TotalCoin = 0;
    int EarnedGems = 0, EarnedCoins = 0, SpendGems = 0, SpendCoins = 0;
    std::vector<InAppClass> InAppClickedInLevel, InAppBuyInLevel;
    Boosters TotalBoosters, EarnedBooster, SpendBooster;
};
JSON_FIELDS(InAppClass, Level, Bundle)
JSON_FIELDS(TruckStructure, CurrentTruckIndex, TotalGems, TotalCoin, EarnedGems, EarnedCoins, SpendGems, SpendCoins,
            InAppClickedInLevel, InAppBuyInLevel, TotalBoosters, EarnedBooster, SpendBooster)

TruckStructure truck;

std::string keyOf(int restaurant) { return "TC_" + std::to_string(restaurant); }
std::string newestKey() { return keyOf(newestRestaurant()); }

}  // namespace

// Balances from the cloud may be of any size.
static void addTo(int& sum, int more) { sum = int(std::clamp<int64_t>(int64_t(sum) + more, INT_MIN, INT_MAX)); }

// The bucket is the index into the array, so the array must keep the order of BoosterEntryType. A
// reward without a counter is passed over.
void TruckEntry::AddEntryForBooster(BoosterEntryType bucket, RewardType booster, int count) {
    Boosters* buckets[] = {&truck.SpendBooster, &truck.EarnedBooster, &truck.TotalBoosters};
    if (int* field = buckets[bucket]->countOf(booster)) addTo(*field, count);
}
// Adds to the total instead of setting it, so a second report in one record would count twice.
void TruckEntry::AddEntryForTotalCoins(int coins) { addTo(truck.TotalCoin, coins); }
void TruckEntry::AddEntryForTotalGems(int gems) { addTo(truck.TotalGems, gems); }
void TruckEntry::AddEntryForTruck(int restaurant) { truck.CurrentTruckIndex = restaurant; }
void TruckEntry::AddEntryForIAPClick(int level, const std::string& product) {
    truck.InAppClickedInLevel.push_back({level, product});
}
void TruckEntry::AddEntryForIAPBuy(int level, const std::string& product) {
    truck.InAppBuyInLevel.push_back({level, product});
}

// The direction comes from `increased` alone: 50 coins spent add 50 to SpendCoins. Keys that match
// nothing here are ignored.
void TruckEntry::OnBalanceChange(const BalanceChange& change) {
    if (change.key == DBKeys::GameTotalCoins)
        addTo(change.increased ? truck.EarnedCoins : truck.SpendCoins, change.amount);
    if (change.key == DBKeys::GameTotalDiamonds)
        addTo(change.increased ? truck.EarnedGems : truck.SpendGems, change.amount);
    for (const BoosterKind& booster : BoosterKind::all())
        if (change.key == booster.storageKey)
            AddEntryForBooster(change.increased ? EarnedBooster : SpendBooster, booster.reward, change.amount);
}

void TruckDataCollect::InitOfflineSavedData() { truck = stored<TruckStructure>(newestKey()); }
void TruckDataCollect::ClearCollectedAndInit() { truck = {}; }
void TruckDataCollect::SaveTruckData() { SPrefs::SetString(newestKey(), jsonText(truck)); }

TelemetryRecords TruckDataCollect::storedRecords() { return storedOfRestaurants(keyOf); }

// Works on its own copy, as the caller still needs the local keys for deletion. A record stored
// under "TC_5" whose index is 4 is sent as "TC_4", and a damaged one reads as index 0.
TelemetryRecords TruckDataCollect::GetTruckDataToWriteOnServer(TelemetryRecords stored) {
    for (auto& [key, text] : stored) key = keyOf(recordIn<TruckStructure>(text).CurrentTruckIndex);
    return stored;
}
