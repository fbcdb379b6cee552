/*
 * Keeps the event's progress in saved records and derives the rest from them. A win moves the
 * level on and adds a moon; moons spent then decide which gifts are reached. Readers clamp what
 * they find, so a damaged number can't lead outside the levels or gifts. SetEventStatus starts and
 * ends the event, and the moment of ending is what isResting counts from. The kitchen's upgrades
 * follow from the level alone.
 */
#include "solo_events/build_up/progress.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/event_restaurant.h"
#include "core/time/saved_moment.h"
#include "events/parts/prizes.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "solo_events/parts/gifts.h"

using Progress = BuildupEventStaticVariables;

int Progress::GetCurrentLevel() {
    // With forty levels, 41 means that all are won. A record of 0 reads as 1, and one of 99 as 41.
    return std::clamp(SPrefs::GetInt(totalLevelKey, 1), 1, EventRestaurant::levelCount + 1);
}
void Progress::SetCurrentLevel(int level) { SPrefs::SetInt(totalLevelKey, level); }
bool Progress::hasLevelLeft() { return isRunning() && GetCurrentLevel() <= EventRestaurant::levelCount; }
int Progress::GetTotalMoons() { return std::max(0, SPrefs::GetInt(totalMoonKey)); }
void Progress::SetTotalMoons(int moons) { SPrefs::SetInt(totalMoonKey, moons); }
// The last gift wipes the record, so a record that holds it is damaged.
int Progress::UserLastCollectdGift() {
    return std::clamp(SPrefs::GetInt(totalGiftCollected), 0, BuildupGifts::last - 1);
}
void Progress::SetLastGiftCollectedScore(int gift) { SPrefs::SetInt(totalGiftCollected, gift); }

void Progress::countWin() {
    // A win at level 5 with 3 moons leaves level 6 and 4 moons.
    SetCurrentLevel(GetCurrentLevel() + 1);
    SetTotalMoons(GetTotalMoons() + 1);
    MoonCollectedOnLevelComplete = true;
}

// The levels bring exactly what the garden costs: with one moon lost to a damaged record the event could never end.
void Progress::restoreLostMoons(int spent) {
    // At level 13 there have been 12 wins; with 9 moons spent, 3 are due. A record of 1 is raised
    // to 3, while one of 5 stays, as moons are never taken away here.
    if (const int due = GetCurrentLevel() - 1 - spent; due > GetTotalMoons()) SetTotalMoons(due);
}

bool Progress::isRunning() { return SPrefs::GetString(DBKeys::IsCurretlyRunningBuildupEvent) == "Yes"; }

bool Progress::isResting() {
    return !isRunning() && GameUtilities::Now() < DateTime{savedTicks(finishedKey)} + TimeSpan::days(restingDays);
}

void Progress::SetEventStatus(bool running) {
    SPrefs::SetString(DBKeys::IsCurretlyRunningBuildupEvent, running ? "Yes" : "No");
    // This writes out the level 1 that GetCurrentLevel assumes when there is no record.
    if (running) SetCurrentLevel(GetCurrentLevel());  // so that wins on two devices add up from the same one
    if (!running) SPrefs::SetString(finishedKey, std::to_string(GameUtilities::Now().ticks));
}

void Progress::ResetData() {
    // The running status and the moment of finishing stay, so a reset doesn't cut the rest short.
    for (const char* key : {totalLevelKey, totalMoonKey, totalGiftCollected}) SPrefs::DeleteKey(key);
    for (const char* piece : pieces) SPrefs::DeleteKey(keyOf(piece));
}

// ------------------------------------------------------------------ Gifts

int BuildupGifts::reachedWith(int moonsSpent) {
    // Counts the targets that are no higher than the moons spent: 9 gives 0, 10 gives 1, 25 gives
    // 2 and 40 gives 4.
    return int(std::ranges::upper_bound(GiftTarget, moonsSpent) - GiftTarget.begin());
}

float BuildupGifts::barShare(int moonsSpent) { return shareOfWay(moonsSpent, GiftTarget); }

std::vector<RewardDataType> BuildupGifts::GetRewardDatas(int gift) {
    const Prizes gifts = readPrizes("BuildUpArea");
    if (gifts.empty()) return {};
    // Gifts count from 1 and the list from 0. A number outside the list gets the first gift's
    // prizes.
    return gifts[gift >= 1 && gift <= std::ssize(gifts) ? size_t(gift - 1) : 0];
}

// ------------------------------------------------------------------ The kitchen

JSON_FIELDS(BuildupEventTruckDataScriptable::ItemUpgrades, ItemID, UnlockSecond, UnlockThird)

BuildupEventTruckDataScriptable BuildupEventTruckDataScriptable::load() {
    BuildupEventTruckDataScriptable data;
    if (!Resources::use(EventRestaurant::path(Progress::ResourcePathTruckUnlockData),
                        [&](const Json& file) { file.at("Upgrades").get_to(data.Upgrades); }))
        throw std::runtime_error("the upgrades of the event's kitchen are missing or damaged");
    return data;
}

UpgradeData BuildupEventTruckDataScriptable::GetBuildEventTruckUpgradeData(int eventLevel) const {
    UpgradeData upgrades;
    // The later unlock is tested first, since a level that has passed it has passed the earlier
    // one too. With unlocks at 5 and 12, level 4 gives 0, level 5 gives 1 and level 12 gives 2.
    for (const ItemUpgrades& item : Upgrades)
        upgrades.AddNewItem(item.ItemID, eventLevel >= item.UnlockThird ? 2 : eventLevel >= item.UnlockSecond ? 1 : 0);
    return upgrades;
}
