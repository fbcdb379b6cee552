// The day's three tasks, one from each group of assets/rewards/daily_tasks.json, and how far each has come. The whole
// game counts for them; the panel in tasks/ pays. A task counts only while its key is in the save.
#pragma once
#include <string>
#include <vector>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/reward.h"

inline void countForDailyTask(const char* key, int amount) {
    if (SPrefs::HasKey(key)) MyDB::Count(key, amount);
}

struct DailyTask {
    enum TaskType : int {
        CandyBooster,
        Coin,
        ComboCoin,
        Diamond,
        Dish,
        Like,
        CustomerServe,
        Tips,
        KitchenUpgrade,
        AnyBooster,
        KeyCollect,
        TwoX,
        WatchAd
    };
    std::string name;  // by which the save knows it
    TaskType Task{};
    int taskGroup = 0, TargetValue = 0;
    int fromLevel = 0;  // not drawn before the player can do it
    RewardDataType reward;
    std::string title, moreInfoString, picture;  // text keys, the second with a place for the target

    std::string MyKey() const;
    int CurrentValue() const;  // at most the target
    bool isClaimed() const;
    bool IsTaskComPleted() const;  // and not claimed yet
};

struct DailyTasks {
    static constexpr int DailyTaskUnlockAfterLevel = 5, perDay = 3;
    static constexpr const char* chestKey = "TaskClaimCompleted";       // the day's chest is earned
    static constexpr const char* giftKey = "ClaimCompleted";            // and the gift that follows it is taken
    static constexpr const char* owedGiftKey = "DailyTaskGiftOwed";     // what it holds, once it has been seen
    static constexpr const char* giftDayKey = "DailyTaskGiftDay";       // of the last chest
    static constexpr const char* diamondSwapKey = "RefreshMeDiamonds";  // no swap has been paid for today

    std::vector<DailyTask> TaskPrefabs;
    std::vector<RewardDataType> chestRewards;
    static const DailyTasks& table();

    static bool IsUnlocked();
    static bool CheckForTodaysTasks();  // true when a new day has brought new ones
    static std::vector<const DailyTask*> today();
    static std::string day();   // of these tasks: "03/25/2026"
    static void synchronise();  // today's tasks have their counters, and those at their target their mark
    static int claimedToday();
    static bool isChestDue();
    static bool isGiftWaiting();  // also that of an earlier day
    static void markClaimed(const DailyTask& task);

    static std::vector<const DailyTask*> candidates(int group);  // for a swap: none of today's
    static const DailyTask* swap(
        const DailyTask& task);  // none, and nothing changes, without a candidate or once it is done
};
