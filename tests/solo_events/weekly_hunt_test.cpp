/*
 * Feeds coins into the weekly hunt and checks the day's progress, its gifts and the panel that
 * pays them. The tests either ask HuntDay directly or reopen the game with altered preferences,
 * which shows how saved values are taken up. Progress, collected marks and the active hunt are
 * saved state, so a test that plays several cases must reset them itself.
 */
#include "solo_events/weekly_hunt/weekly_hunt.h"

#include "rewards/rewards_fixture.h"
#include "solo_events/weekly_hunt/hunt_day.h"
#include "solo_events/weekly_hunt/hunt_panel.h"

namespace {

struct WeeklyHunt : RewardsMap {  // on a Monday: 1500, 3000 and 4500 coins
    static void earn(int coins) { MyHuntCollectInGameplay::CollectHunt(ChestHuntType::CoinHunt, coins); }
    static WeaklyChallengesController& panel() { return *WeaklyChallengesController::Instance; }
};

}  // namespace

TEST_F(WeeklyHunt, TheTrailAndTheButtonFollowTheProgress) {
    struct Case {
        int coins;
        float share;
        bool collect;
    };
    // Between the marks the share is coins / 4500: 900 gives .2 and 1800 gives .4. Exactly on a
    // mark it lies a little further, .344 instead of .333 and .703 instead of .667. The button is
    // offered on a mark, not between two.
    for (auto [coins, share, collect] :
         {Case{900, .2f, false}, {1500, .344f, true}, {1800, .4f, false}, {3000, .703f, true}, {9000, 1, true}}) {
        HuntDay::begin(DateTime::device());
        // All cases share one day, so without this 900 and 1500 would add up.
        SPrefs::SetInt(DBKeys::WeaklyHuntCurrentProgress, 0);
        earn(coins);
        // Dishes are not what a Monday asks for and must not change the progress.
        MyHuntCollectInGameplay::CollectHunt(ChestHuntType::DishHunt, 7);
        EXPECT_FLOAT_EQ(HuntDay::GetProgressNew(), share);
        EXPECT_EQ(HuntDay::progress(), std::min(coins, 4500));
        EXPECT_EQ(HuntDay::offersCollectButton(), collect) << coins;
    }
}

TEST_F(WeeklyHunt, TheSameDayOfAnotherMonthIsANewDay) {
    // This date is a Monday too, so the weekday alone can't tell the two days apart.
    HuntDay::begin(DateTime::of(2026, 2, 2));
    HuntDay::markCollected(0);
    open({{"WeaklyHuntCurrentProgress", 2000}});
    EXPECT_EQ(HuntDay::progress(), 0);
    EXPECT_FALSE(HuntDay::isCollected(0));
}

TEST_F(WeeklyHunt, ADamagedMarkOfTheDayTakesNothing) {
    open();
    earn(800);
    for (const char* key : {"DayTimerKeyForHunt", "ActiveHuntID"}) {
        open({{key, INT_MAX}});
        EXPECT_EQ(HuntDay::progress(), 800) << key;
        EXPECT_NE(HuntDay::ActiveHuntID(), HuntDay::locked);
    }
    open({{"HuntKeyGiftCollectedInfos2", INT_MIN}});
    EXPECT_FALSE(HuntDay::offersCollectButton());
    // After the damaged values, a real change of day must still clear the progress.
    passDays(1);
    open();
    EXPECT_EQ(HuntDay::progress(), 0);
}

TEST_F(WeeklyHunt, NothingCountsWhileItIsLocked) {
    open({{"LastHighestLevelUnlocked", 19}});
    earn(2000);
    EXPECT_EQ(saved("ActiveHuntID"), -1);
    EXPECT_EQ(HuntDay::progress(), 0);
}

TEST_F(WeeklyHunt, ClosingPaysAWaitingGiftOnceButNotUnderAWrongClock) {
    open();
    // Past the first mark at 1500 but short of 3000, so one gift waits.
    earn(1800);
    panel().OpenWeeklyHuntPanel();
    const int coins = saved("GameTotalCoins");
    Device::steer("time manual");
    panel().GiveGiftOnClaimClick();
    panel().CloseWeeklyHuntPanel();
    EXPECT_FALSE(panel().IsPanelOpen());
    EXPECT_FALSE(HuntDay::isCollected(0));

    Device::steer("time automatic");
    panel().OpenWeeklyHuntPanel();
    // This close pays the gift and leaves the panel open; the claim that follows adds nothing to
    // the 100 coins.
    panel().CloseWeeklyHuntPanel();
    panel().GiveGiftOnClaimClick();
    EXPECT_TRUE(panel().IsPanelOpen());
    EXPECT_EQ(saved("GameTotalCoins"), coins + 100);
}

TEST_F(WeeklyHunt, LeftOverRewardsAreReadOrDropped) {
    // A raw string keeps its backslashes, so the stored text has one before each quote and must
    // still be read.
    SPrefs::SetString("WeeklyHuntPreviousRewardKey", R"([{\"rewardType\": 1, \"Amount\": 3}])");
    EXPECT_EQ(HuntDay::previousRewards(), (Rewards{{RewardType::Diamond, 3}}));
    SPrefs::SetString("WeeklyHuntPreviousRewardKey", "[{");
    EXPECT_TRUE(HuntDay::previousRewards().empty());
}
