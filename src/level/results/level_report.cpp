/*
 * Reports a level to analytics: its start, its loss, its win and its second chances. The functions
 * gather their figures from the level and the save, and send them through tell, which puts the
 * place in front. Most of them only read, but a win also writes to the save, to remember what has
 * been reported already.
 */
#include "level/results/level_report.h"

#include <array>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/state/play_state.h"
#include "core/state/reward.h"
#include "level/customers/combo.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "shell/notices/connectivity.h"

// Every event begins with the restaurant, the level within it and the sub-level.
template <class... Fields, class... Values>
static void tell(void (AnalyticsEvents::*event)(int, int, int, Fields...), Values... values) {
    // Fields come from the event and Values from the call, each deduced on its own, so an argument
    // may convert to the type that the event wants. Without analytics nothing is sent, and the
    // caller needn't check.
    auto place = AlwaysAliveScript::instance->GetCurrentTruck_Level_SublevelValues();
    if (auto& analytics = AnalyticsEvents::Instance)
        ((*analytics).*event)(place.restaurant, place.level, place.subLevel, values...);
}

// For a newcomer's first ten levels: which step of the way into the game this one is.
static void reportStep(const std::array<int, 10>& steps) {
    auto place = AlwaysAliveScript::instance->GetCurrentTruck_Level_SublevelValues();
    // Level 3 takes steps[2]. Beyond level 10, or below 1, there is no entry in the table, so the
    // check also guards the index.
    if (place.level >= 1 && place.level <= 10)
        FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(steps[size_t(place.level - 1)]);
}

void reportLevelEntry() {
    tell(&AnalyticsEvents::LogEvent_LevelEntry);
    // Sent in addition to the usual event, so an extra shift is counted in both. Loss and win do
    // the same.
    if (AlwaysAliveScript::instance->IsExtraShiftLevel) tell(&AnalyticsEvents::LogEvent_ExtraShiftLevelEntry);
    // Later sub-levels of the same level don't report the step of its entry again.
    if (AlwaysAliveScript::instance->GetCurrentTruck_Level_SublevelValues().subLevel <= 1)
        reportStep({1, 7, 10, 13, 15, 19, 22, 26, 31, 34});
}

void reportLevelFailed() {
    tell(&AnalyticsEvents::LogEvent_LevelFailed);
    if (AlwaysAliveScript::instance->IsExtraShiftLevel) tell(&AnalyticsEvents::LogEvent_ExtraShiftLevelFailed);
}

// ------------------------------------------------------------------ A win

static void reportBoosters(const GameController& level) {
    const auto& serving = *CustomerFoodServeHandle::instance;
    // The first pair is spelled out because it gives the list its type; the others are built to
    // match, with plain int counts. Four counts come from the level, two from the serving. A
    // booster that wasn't used sends nothing.
    for (auto [booster, uses] : {std::pair{RewardType::TwoXCoin, int(level.TwoXBooster)},
                                 {RewardType::InstaCook, int(level.InstaCookBooster)},
                                 {RewardType::NoBurn, int(level.NoBurnBooster)},
                                 {RewardType::AutoServeBooster, int(level.AutoServeBooster)},
                                 {RewardType::InstaServe, serving.useOfInstaServeBooster},
                                 {RewardType::MagicBooster, serving.useOfMagicServeBooster}})
        if (uses > 0) tell(&AnalyticsEvents::LogEvent_BoosterUsed, booster, uses);
}

// What was spent on the kitchen since the last win.
static void reportSpending(const char* total, const char* told, void (AnalyticsEvents::*event)(int, int, int, int)) {
    // With a total of 500 and 300 already told, 200 is sent and told goes up by 200. A next win
    // without new spending finds 0 and sends nothing.
    int spent = SPrefs::GetInt(total) - SPrefs::GetInt(told);
    if (spent <= 0) return;
    tell(event, spent);
    // Counted after the sending: if that throws, told stays behind and the next win reports the
    // whole difference.
    MyDB::Count(told, spent);
}

// Runs as a single step of GameCompleteManager::tell. An exception here drops the events after it,
// but not the steps that follow.
void reportLevelWin() {
    const GameController& level = *GameController::instance;
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    auto place = play.GetCurrentTruck_Level_SublevelValues();
    // These numbers interlock with those of reportLevelEntry: level 1 is entered as 1 and won as
    // 4, level 2 as 7 and 8, level 3 as 10 and 12.
    if (place.restaurant == 1) reportStep({4, 8, 12, 14, 17, 20, 24, 28, 32, 35});
    tell(&AnalyticsEvents::LogEvent_LevelWin);
    if (play.IsExtraShiftLevel) tell(&AnalyticsEvents::LogEvent_ExtraShiftLevelWin);
    tell(&AnalyticsEvents::LogEvent_LevelWinBuckets);
    bool isSecondRestaurant = place.restaurant == 2 && place.level == 1;
    // Meant to go out once. The key is written only after the event, so a win without internet
    // leaves it unset, and a later win of this level can still send it.
    if (isSecondRestaurant && !InternetConnection::IsInternetOff() && !SPrefs::HasKey(DBKeys::AdWordEvent)) {
        tell(&AnalyticsEvents::LogEvent_AdWord_LevelWin);
        SPrefs::SetBool(DBKeys::AdWordEvent, true);
    }
    tell(&AnalyticsEvents::LogEvent_TargetLevelWin, int(level.TargetValue), level.GetCurrentAchievedValue());
    tell(&AnalyticsEvents::LogEvent_CoinAchieved, level.GetTotalCoinsAchievedAsPerTarget());
    tell(&AnalyticsEvents::LogEvent_ComboAchieved, ComboHandler::instance->TotalComboCoins);
    reportBoosters(level);
    reportSpending(DBKeys::TotalCoinSpentOnUpgrade, "currentUpgradeCoinKey",
                   &AnalyticsEvents::LogEvent_UpgradeCoinsLevelWin);
    reportSpending(DBKeys::TotalGemsSpentOnUpgrade, "currentUpgradeGemKey",
                   &AnalyticsEvents::LogEvent_UpgradeGemsLevelWin);
    // Full minutes: 119 seconds count as 1, and 59 as 0.
    tell(&AnalyticsEvents::LogEvent_LevelTime, int(level.gameTime) / 60);
    // The same event twice; the last argument tells the stored lives (false) from the unlimited
    // play time (true).
    tell(&AnalyticsEvents::LogEvent_HeartCount, SPrefs::GetInt(DBKeys::LifeStorage), false);
    tell(&AnalyticsEvents::LogEvent_HeartCount, SPrefs::GetInt(DBKeys::UnlimitedPlayTime), true);
}

// ------------------------------------------------------------------ Extra chances

void reportSecondChanceOpen(int count) { tell(&AnalyticsEvents::LogEvent_SecondChanceOpen, count); }

// The kind of extra chance chosen last picks the event. The last figure changes its meaning with
// it: the level's target for time and customers, but the special rule for a constraint.
void reportSecondChance(SecondChanceCallMethod method) {
    using enum ExtraChanceScript::ExtraChanceType;
    const LevelConfig& level = *GameController::instance->MyLevel;
    auto how = nameOf(method);
    switch (ExtraChanceScript::instance->currentTypeSelected) {
        case Time: return tell(&AnalyticsEvents::LogEvent_SecondChanceTime, how, int(level.levelTarget));
        case Customer: return tell(&AnalyticsEvents::LogEvent_SecondChanceCustomer, how, int(level.levelTarget));
        case Constraint:
            return tell(&AnalyticsEvents::LogEvent_SecondChanceConstraint, how, int(level.specialConstraint));
    }
}
