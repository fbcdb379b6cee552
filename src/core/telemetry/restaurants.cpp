#include "core/telemetry/restaurants.h"

#include <algorithm>
#include <climits>

#include "core/save/save_store.h"
#include "core/state/boosters.h"
#include "core/state/progress.h"
#include "core/telemetry/records.h"

using namespace collecting;
using Entry = TestDocEntryTruckDoc;

namespace {

struct InAppClass {
    int Level = 0;
    std::string Bundle;
};
struct TruckStructure {
    int CurrentTruckIndex = 0, TotalGems = 0, TotalCoin = 0;
    int EarnedGems = 0, EarnedCoins = 0, SpendGems = 0, SpendCoins = 0;
    std::vector<InAppClass> InAppClickedInLevel, InAppBuyInLevel;
    Boosters TotalBoosters, EarnedBooster, SpendBooster;
};
JSON_FIELDS(InAppClass, Level, Bundle)
JSON_FIELDS(TruckStructure, CurrentTruckIndex, TotalGems, TotalCoin, EarnedGems, EarnedCoins, SpendGems, SpendCoins,
            InAppClickedInLevel, InAppBuyInLevel, TotalBoosters, EarnedBooster, SpendBooster)

TruckStructure record;

std::string keyOf(int restaurant) { return "TC_" + std::to_string(restaurant); }
std::string newestKey() { return keyOf(newestRestaurant()); }

}  // namespace

// Balances from the cloud may be of any size.
static void addTo(int& sum, int more) { sum = int(std::clamp<int64_t>(int64_t(sum) + more, INT_MIN, INT_MAX)); }

void Entry::AddEntryForBooster(BoosterEntryType bucket, RewardType booster, int count) {
    Boosters* buckets[] = {&record.SpendBooster, &record.EarnedBooster, &record.TotalBoosters};
    if (int* field = buckets[bucket]->countOf(booster)) addTo(*field, count);
}
void Entry::AddEntryForTotalCoins(int coins) { addTo(record.TotalCoin, coins); }
void Entry::AddEntryForTotalGems(int gems) { addTo(record.TotalGems, gems); }
void Entry::AddEntryForTruck(int restaurant) { record.CurrentTruckIndex = restaurant; }
void Entry::AddEntryForIAPClick(int level, const std::string& product) {
    record.InAppClickedInLevel.push_back({level, product});
}
void Entry::AddEntryForIAPBuy(int level, const std::string& product) {
    record.InAppBuyInLevel.push_back({level, product});
}

void Entry::OnBalanceChange(const BalanceChange& change) {
    if (change.key == DBKeys::GameTotalCoins)
        addTo(change.increased ? record.EarnedCoins : record.SpendCoins, change.amount);
    if (change.key == DBKeys::GameTotalDiamonds)
        addTo(change.increased ? record.EarnedGems : record.SpendGems, change.amount);
    for (const BoosterKind& booster : BoosterKind::all())
        if (change.key == booster.storageKey)
            AddEntryForBooster(change.increased ? EarnedBooster : SpendBooster, booster.reward, change.amount);
}

void TruckDataCollect::InitOfflineSavedData() { record = stored<TruckStructure>(newestKey()); }
void TruckDataCollect::ClearCollectedAndInit() { record = {}; }
void TruckDataCollect::SaveTruckData() { SPrefs::SetString(newestKey(), jsonText(record)); }

TelemetryRecords TruckDataCollect::storedRecords() { return storedOfRestaurants(keyOf); }

TelemetryRecords TruckDataCollect::GetTruckDataToWriteOnServer(TelemetryRecords stored) {
    for (auto& [key, text] : stored) key = keyOf(recordIn<TruckStructure>(text).CurrentTruckIndex);
    return stored;
}
