/*
 * Tests the food rush, a three-hour event that counts served guests towards three chests. Its
 * whole state is one saved record with the start, the guests and the collected chests. Most tests
 * write that record directly, then let a level end or the panel open and look at what was saved.
 * Chests stay claimable after the end, while guests no longer count.
 */
#include "solo_events/food_rush/food_rush.h"

#include "level/game_controller.h"
#include "rewards/rewards_fixture.h"
#include "shell/rewards/reward_pipeline.h"
#include "solo_events/food_rush/rush_panel.h"
#include "solo_events/spare/event_parts.h"

namespace {

using Rush = FoodRushEventStaticData;

struct FoodRush : RewardsMap {
    // Saves a rush that started the given number of hours ago, so a test can stand at any point of
    // it without moving the clock.
    static void begun(double hoursAgo, int guests, std::array<bool, 3> collected = {}) {
        Rush::SaveToPlayerPref({(DateTime::device() - TimeSpan::hours(hoursAgo)).ticks, guests, collected});
    }
    static FoodRushEventController& panel() { return *FoodRushEventController::instance; }
};

}  // namespace

TEST_F(FoodRush, ADamagedRecordBeginsARushNow) {
    // Besides broken JSON there are readable records with impossible starts: adding three hours to
    // the largest number would overflow. The last one also lists one chest instead of three, and
    // its 70 guests must not make a chest claimable in the new rush.
    for (const char* text : {"", "{", "[]", R"({"StartTime": 0})", R"({"StartTime": 9223372036854775807})",
                             R"({"StartTime": 5, "TotalCustomerServed": 70, "ChestCollected": [true]})"}) {
        SPrefs::SetString("FoodRushData", text);
        EXPECT_FALSE(Rush::IsEventIsRunning());
        Rush::beginIfDue();
        EXPECT_EQ(Rush::GetFoodRushDatas().StartTime, DateTime::device().ticks) << text;
        EXPECT_FALSE(Rush::IsRewradAvailableToCollect()) << text;
    }
}

// One level before the button appears there must be no record either, or the three hours would run
// out unseen.
TEST_F(FoodRush, ItsThreeHoursBeginWithItsButton) {
    open({{"LastHighestLevelUnlocked", 4}});
    EXPECT_FALSE(Scenes::find("FoodRushEvent"));
    EXPECT_FALSE(SPrefs::HasKey("FoodRushData"));
    open({{"LastHighestLevelUnlocked", 5}});
    EXPECT_TRUE(Scenes::find("FoodRushEvent"));
    EXPECT_TRUE(Rush::IsEventIsRunning());
}

TEST_F(FoodRush, OnlyItsThreeHoursCount) {
    GameController level;
    GameController::instance = level;
    level.totalCustomerServed = 9;
    struct Case {
        double hours;
        int total;
    };
    // Just inside the three hours the 9 guests are added: 41 + 9 = 50, which is enough for the
    // first chest. Just after them the total stays at 41 and no chest is reached.
    for (auto [hours, total] : {Case{2.99, 50}, {3.001, 41}}) {
        begun(hours, 41);
        FoodRushEventHelper::GameCompleted();
        EXPECT_EQ(Rush::GetFoodRushDatas().TotalCustomerServed, total);
        EXPECT_EQ(Rush::IsRewradAvailableToCollect(), total == 50);
    }
}

TEST_F(FoodRush, AChestPaysOnceAndThePanelClosesThoughItsShowNeverEnds) {
    begun(1, 300);
    open();
    button("FoodRushEvent").click();
    const int coins = saved("GameTotalCoins");
    // Chest 1 is asked for twice but pays once, so 400 coins cover one payment each for chests 1
    // and 2.
    for (int chest : {1, 1, 2}) panel().GiveRewardForSpecificChest(chest);
    EXPECT_EQ(saved("GameTotalCoins"), coins + 400);
    // Stopping the reward show means its end is never reported. The panel must not depend on that
    // report to close, and chest 0 must remain claimable.
    RewardSpriteController::instance->stopRoutines();
    panel().CloseEventPanel();
    EXPECT_FALSE(panel().IsPanelOpen());
    EXPECT_EQ(Rush::claimableChests(), std::vector{0});
}

TEST_F(FoodRush, UnderAWrongClockTheCrossOnlyCloses) {
    // The rush ended two hours ago with 50 guests, so one chest is left to collect.
    begun(5, 50);
    open();
    button("FoodRushEvent").click();
    ASSERT_TRUE(panel().IsPanelOpen()) << "after its end, for the chest";
    Device::steer("time manual");
    // Closing may normally settle what is due. With the time set by hand it must pay nothing and
    // keep the chest for later.
    panel().mainPanel->ClosePopup();
    EXPECT_FALSE(panel().IsPanelOpen());
    EXPECT_TRUE(Rush::IsRewradAvailableToCollect());
}

// The lesson has to be still running after two seconds, since only a tap on the event's button may
// complete it. That same tap must also open the panel, and the lesson must not be able to start
// again.
TEST_F(FoodRush, ItsLessonStepWaitsForATapOnItsButton) {
    copyTemplate("FirstScreenObjects/CommonPanelHandler", &Scenes::lasting());
    open();
    auto& lesson = Scenes::root().add("Lesson").attach<Tutorial>();
    lesson.prefsKey = "Lesson_FoodRush";
    lesson.isConditionOverride = true;
    lesson.steps = {lesson.node().attach<FoodRushBtnTutorial>()};
    put({{"LastHighestLevelUnlocked", 5}});
    FoodRushBtnTutorial::CheckForTutorial(lesson);
    TutorialManager::instance->StartTutorial();
    wait(2);
    picture("food_rush_lesson");
    ASSERT_TRUE(lesson.isRunning());
    button("FoodRushEvent").click();
    wait(1);
    EXPECT_FALSE(lesson.isRunning() || lesson.CanStart());
    EXPECT_TRUE(panel().IsPanelOpen());
}
