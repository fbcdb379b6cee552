// Short cuts to the rewards for a tester's panel. Each changes the save as if the player had got there.
#pragma once
#include "core/time/named_timers.h"
#include "rewards/achievements/achievement_record.h"
#include "rewards/daily_tasks.h"
#include "rewards/free/free_rewards_panel.h"
#include "rewards/free/mystery_box.h"
#include "rewards/wheel/wheels.h"

struct RewardTesterHooks {
    static void AddTestScore(const DailyTask& task, int TestScore = 10) {
        countForDailyTask(task.MyKey().c_str(), TestScore);
    }
    static void TestIncrease(const AchievemtCellData& achievement) {
        const int highest = achievement.achievementTargetDatas.back().AchievedTargetAmount;
        AchievementStaticClass::AddAmount(achievement.type, highest / 50 + 1, true);
    }
    static void TestIncreaseRewardStep(int day) {
        SPrefs::SetInt(DBKeys::DailyRewardStreak, std::max(day, SPrefs::GetInt(DBKeys::DailyRewardStreak)));
    }
    static void Cheat_WelcomeBackTimeToday() {
        SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate, std::to_string(DateTime::device().date().ticks));
    }
    // The next bought spin of each wheel wins its jackpot.
    static void TestData4Purchase() {
        for (SpinnerType wheel : PaidSpins::wheels)
            while (!PaidSpins::isJackpotSure(wheel)) PaidSpins::add(wheel, 1), PaidSpins::markTaken(wheel);
    }
    static void ResetTimer() { GlobalTimerScript::SetTimer(FreeCoinTab::timerKey, FreeCoinTab::timeInMinutes); }
    static void TestDeleteTimer() { SPrefs::DeleteKey(FreeCoinTab::timerKey); }
    static void IncreaseKey() { MyDB::Count(MysteryBoxStaticData::key); }
};
