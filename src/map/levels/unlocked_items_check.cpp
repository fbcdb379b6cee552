/*
 * Decides whether a restaurant's cached items fit its levels, and answers through one of two
 * callbacks. IsUnlockedItemMissMatched answers at once for restaurants that are available locally
 * and for testers who bypass the check; otherwise it starts the routine check. That one loads the
 * items, lets idHolder read which items each dish needs, and has OrdersTooEarly compare them with
 * the orders of the levels. The result is saved under the restaurant's flag.
 */
#include "map/levels/unlocked_items_check.h"

#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/state/level_config.h"
#include "core/state/progress.h"
#include "map/downloads/restaurant_content.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/popups/overlays.h"

static std::string flagOf(int restaurant) { return std::to_string(restaurant) + DBKeys::TruckUnlockMissMatchedSuffix; }
// Calling an empty std::function throws, so a caller may leave out a callback.
static void call(const std::function<void()>& callback) {
    if (callback) callback();
}
static void setLoading(bool shown) {
    if (auto& loading = CommonLoadingObject::Instance) loading->SetLoading(shown);
}

// The &= can only switch the bypass off: it stays on if it was set beforehand and the player is a
// tester.
void CheckUnlockDataMissMatch::onWake() { wantToByPassCheck &= CheckQOR_STORE::IsTester(); }

void CheckUnlockDataMissMatch::IsUnlockedItemMissMatched(int restaurant, std::vector<ItemMaster> upgradeDatas,
                                                         std::function<void()> onMissMatched,
                                                         std::function<void()> onCorrect) {
    if (restaurant <= TrucksLevelMaintain::TrucksAvailableInLocal() || wantToByPassCheck) {
        call(onCorrect);
        return SPrefs::SetBool(flagOf(restaurant), false);
    }
    // The callbacks are replaced even while a check is running, so its answer goes to the latest
    // caller and the earlier callbacks are dropped.
    onMissMatched_ = std::move(onMissMatched);
    onCorrect_ = std::move(onCorrect);
    if (!checking_.running()) checking_ = run(check(restaurant, std::move(upgradeDatas)));
}

Routine CheckUnlockDataMissMatch::check(int restaurant, std::vector<ItemMaster> items) {
    setLoading(true);
    // The list is a parameter by value and lives in the routine's frame, so the reference in the
    // callback holds while the routine waits here.
    co_await AssetBundleDownloader::LoadFromCacheTruckUpgrades(restaurant,
                                                               [&items](const std::vector<ItemMaster>& own) {
                                                                   if (!own.empty()) items = own;
                                                               });
    // One that was damaged, and couldn't be fetched, is as good as one that doesn't match.
    const bool mismatched =
        !isRestaurantOnDevice(restaurant) || OrdersTooEarly(restaurant, idHolder(restaurant), items);
    co_await nextFrame();
    DebugClass::DebugNormalMessage(mismatched ? "|=>| UnlockCheck: missmatched" : "|=>| UnlockCheck: correct");
    setLoading(false);
    // Saved before the callback runs, so that whatever it starts already finds the new answer.
    SPrefs::SetBool(flagOf(restaurant), mismatched);
    call(mismatched ? onMissMatched_ : onCorrect_);
}

CheckUnlockDataMissMatch::IdHolder CheckUnlockDataMissMatch::idHolder(int restaurant) {
    IdHolder ids;
    Resources::use("art/restaurant" + std::to_string(restaurant) + "/kitchen", [&](const Json& kitchen) {
        for (const Json& dish : kitchen.at("dishes"))
            for (const Json& item : dish.at("items")) ids.emplace(dish.at("code"), item);
    });
    return ids;
}

// What unlocks at a level is there from the second sub-level of the one before.
bool CheckUnlockDataMissMatch::OrdersTooEarly(int restaurant, const IdHolder& ids,
                                              const std::vector<ItemMaster>& items) {
    // A dish counts as unlocked when the last of its items is: items for levels 3 and 8 give 8.
    // Items that aren't in the list are passed over, and a dish without an entry reads as 0, which
    // is not too early for any level from 1 on.
    std::map<std::string, int> unlockedAt;  // by a dish's code
    for (auto& [code, id] : ids)
        if (auto item = std::ranges::find(items, id, &ItemMaster::ItemID); item != items.end())
            unlockedAt[code] = std::max(unlockedAt[code], item->MinimumLevelRequiredForUpgrade);

    for (int level = numbering().CurrentTruckStart(restaurant) + 1;
         level <= numbering().CurrentTruckLevelsEnd(restaurant); ++level)
        for (int subLevel = 1; subLevel <= 3; ++subLevel) {
            auto config = LevelConfig::load(level, subLevel);
            if (!config) continue;
            // A dish that unlocks at 13 is too early in sub-level 1 of level 12 (13 > 12), but
            // allowed in its sub-levels 2 and 3 (13 > 13 is false).
            for (const Order& order : config->orders)
                for (const OrderItem& dish : order.orderItems)
                    if (unlockedAt[dish.code()] > (subLevel == 1 ? level : level + 1)) return true;
        }
    return false;
}
