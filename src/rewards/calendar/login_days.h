// The run of 100 days on which the player comes back: one reward a day from assets/rewards/login_days.json. A missed
// day begins the run anew, and its first days then pay from a second, smaller table.
#pragma once
#include <vector>

#include "core/state/reward_lists.h"

enum class TabStatus { Default, ReadyToClaim, Claimed };

struct DailyRewardInitilizer {
    static constexpr int MaxRewardDays = 100, week = 7;
    static inline Signal<int> OnRewardClaimEvent;  // with the day's index

    static void DateValidation();  // nothing under a wrong clock
    static bool CanCollectRewardToday();
    static bool isTodayRewardClaimed();  // also under a wrong clock
    static bool isOpen() { return CanCollectRewardToday() && !isTodayRewardClaimed(); }
    static int currentRewardIndex();  // 0 is the first day
    static TabStatus statusOf(int index);
    static const Rewards& rewardsOf(int index);
    static void markClaimed(bool doubled, int index = currentRewardIndex());  // today, or the day before

    static int streak();     // the highest day ever claimed
    static int milestone();  // the next day that ends a week
    static const Rewards& milestoneRewards();
};
