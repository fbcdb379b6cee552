/*
 * Keeps the food rush as one saved record and works everything else out from it: whether it runs
 * from StartTime, and which chests wait from the guests counted against the chest targets. A won
 * level arrives through the listener at the end, and its guests are added by reading the record,
 * changing it and saving it whole.
 */
#include "solo_events/food_rush/food_rush.h"

#include "core/save/save_keys.h"
#include "core/services/utilities.h"
#include "core/state/level_deeds.h"
#include "events/parts/records.h"
#include "level/game_controller.h"
#include "platform/json.h"
#include "platform/resources.h"
#include "shell/rewards/reward_pipeline.h"

using Rush = FoodRushEventStaticData;
JSON_FIELDS(FoodRushDatas, StartTime, TotalCustomerServed, ChestCollected, CurrentCounter)

const TargetGifts& Rush::chests() {
    // Read on the first call and kept. When it is empty IsEventIsRunning is false, and isUnderWay
    // then stops before it asks for the last chest.
    static const TargetGifts table = [] {
        TargetGifts read;
        Resources::use("events/food_rush/chests",
                       [&](const Json& file) { read = readTargetGifts(file.at("gifts"), 3); });
        return read;
    }();
    return table;
}

FoodRushDatas Rush::GetFoodRushDatas() {
    FoodRushDatas datas;
    const bool read = readRecord(DBKeys::FoodRushData, "FoodRush", false, [&](const std::string& text) {
        parseJson(text).get_to(datas);
        checkedMoment(datas.StartTime);
    });
    // A record that fails to read or has no positive start counts as none, and its half-read
    // values are dropped.
    return read && datas.StartTime > 0 ? datas : FoodRushDatas();
}

void Rush::beginIfDue() {
    // Once StartTime is saved this does nothing, so the rush does not begin a second time.
    if (GetFoodRushDatas().StartTime == 0 && !GameUtilities::IsTimeMisMatched())
        SaveToPlayerPref({.StartTime = GameUtilities::Now().ticks});
}

void Rush::SaveToPlayerPref(const FoodRushDatas& datas) { saveRecord(DBKeys::FoodRushData, jsonText(datas)); }

DateTime Rush::end() { return DateTime{GetFoodRushDatas().StartTime} + TimeSpan::hours(TotalTimeForEvent); }
bool Rush::IsEventIsRunning() { return !chests().empty() && GameUtilities::Now() < end(); }
bool Rush::isUnderWay() {
    return IsEventIsRunning() && GetFoodRushDatas().TotalCustomerServed < chests().back().target;
}

std::vector<int> Rush::claimableChests() {
    // The time plays no part here: a chest reached during the rush can still be claimed after it.
    const FoodRushDatas datas = GetFoodRushDatas();
    std::vector<int> waiting;
    for (size_t i = 0; i < chests().size(); ++i)
        if (datas.TotalCustomerServed >= chests()[i].target && !datas.ChestCollected[i]) waiting.push_back(int(i));
    return waiting;
}

// ------------------------------------------------------------------ In a level

int FoodRushEventHelper::earnedInLevel() {
    return Rush::isUnderWay() ? GameController::instance->totalCustomerServed : 0;
}

void FoodRushEventHelper::GameCompleted() {
    const int guests = earnedInLevel();
    if (guests == 0) return;
    // earnedInLevel has judged by the old total, so the win that passes the last target counts in
    // full: with a last target of 100, 95 and 12 guests are saved as 107.
    FoodRushDatas datas = Rush::GetFoodRushDatas();
    datas.TotalCustomerServed += guests;
    Rush::SaveToPlayerPref(datas);
    RewardSpriteController::AddTicket(RewardType::CustomerTarget);
}

static const Listening counting = levelDeeds().add([](EventGoalTarget deed, int) {
    if (deed == EventGoalTarget::LevelWin) FoodRushEventHelper::GameCompleted();
});
