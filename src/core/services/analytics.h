// What players do, told to the analytics services: how levels go, and a newcomer's way into the game. Nothing is told
// from testers' devices.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"

enum class RewardType : int;

// Sends the name with its fields behind it, "LS_T_01". Blank fields are passed over.
class AnalyticsManager : public First<AnalyticsManager> {
  public:
    void OnLogEvent(std::string_view eventName, const std::vector<std::string>& fields);
    void onWake() override;
};

// Features call these at their moments. Only a level's start, win and fail are told.
class AnalyticsEvents : public First<AnalyticsEvents> {
  public:
    Ref<AnalyticsManager> firebaseManager;

    // The restaurant, the level within it, its sub-level.
    void LogEvent_LevelEntry(int restaurant, int level, int subLevel);
    void LogEvent_LevelWin(int restaurant, int level, int subLevel);
    void LogEvent_LevelFailed(int restaurant, int level, int subLevel);
    void LogEvent_User_Played_Min(int minutes);

    void LogEvent_AdWord_LevelWin(int, int, int) {}
    void LogEvent_ExtraShiftLevelEntry(int, int, int) {}
    void LogEvent_ExtraShiftLevelWin(int, int, int) {}
    void LogEvent_ExtraShiftLevelFailed(int, int, int) {}
    void LogEvent_LevelWinBuckets(int, int, int) {}
    void LogEvent_UpgradeCoinsLevelWin(int, int, int, int /*coins*/) {}
    void LogEvent_UpgradeGemsLevelWin(int, int, int, int /*diamonds*/) {}
    void LogEvent_TargetLevelWin(int, int, int, int /*target*/, int /*achieved*/) {}
    void LogEvent_CoinAchieved(int, int, int, int /*achieved*/) {}
    void LogEvent_ComboAchieved(int, int, int, int /*achieved*/) {}
    void LogEvent_LevelTime(int, int, int, int /*minutes*/) {}
    void LogEvent_HeartCount(int, int, int, int /*lives*/, bool /*unlimited*/) {}
    void LogEvent_BoosterUsed(int, int, int, RewardType, int /*amount*/) {}
    void LogEvent_SecondChanceConstraint(int, int, int, std::string_view /*how*/, int /*constraint*/) {}
    void LogEvent_SecondChanceTime(int, int, int, std::string_view /*how*/, int /*target*/) {}
    void LogEvent_SecondChanceCustomer(int, int, int, std::string_view /*how*/, int /*target*/) {}
    void LogEvent_SecondChanceOpen(int, int, int, int /*count*/) {}
    void LogEvent_UpgradeItem(int /*restaurant*/, std::string_view /*item*/, int /*level*/) {}
    void LogEvent_UserType(std::string_view) {}
    void LogEvent_Screen(std::string_view) {}
    void LogEvent_Tutorial(std::string_view) {}
    void LogEvent_InappPurchase(std::string_view) {}
    void LogEvent_BucketEvent(std::string_view) {}
    void LogEvent_EventPanelOpen(std::string_view /*event*/) {}
    void LogEvent_EventPanelClose(std::string_view /*event*/) {}
    void LogEvent_EventPanelTimeBucket(std::string_view /*event*/, int /*seconds*/) {}
    void LogEvent_EventPanelRewardClaim(std::string_view /*event*/, std::string_view /*reward*/) {}
};

// A newcomer's way into the game, step by step. Each step is told once, the first time that it is reached online.
class FirebaseAnalyticsStepCalls : public First<FirebaseAnalyticsStepCalls> {
  public:
    static void DoFirebaseEntryForStep(int step);
    static void DoFirebaseEntryForStep(int step, int subStep);
    static bool IsStepMatchAlreadyCompleted(std::string_view stepKey);

  private:
    static void LogEventNow(const std::string& stepKey);
};
