// Every claim of the rewards, through its own panel and button: tapped twice, cut off at any frame, under a wrong
// clock.
#include "core/enum_names.h"
#include "core/state/boosters.h"
#include "core/time/play_time.h"
#include "rewards/achievements/achievements_popup.h"
#include "rewards/calendar/calendar_panel.h"
#include "rewards/candy/candy_store.h"
#include "rewards/free/free_rewards_panel.h"
#include "rewards/free/mystery_box.h"
#include "rewards/gifts/gift_of_the_day.h"
#include "rewards/gifts/welcome_back.h"
#include "rewards/play_time/play_time_panel.h"
#include "rewards/tasks/task_panel.h"
#include "rewards/wheel/wheel_panel.h"
#include "rewards_fixture.h"

namespace {

// One way to be paid. prepare brings about a claim that waits, button is the name of what pays it,
// and isMarked tells whether it is recorded as paid. panel is null where the button lies on the
// popup canvas itself.
struct Case {
    const char* name;
    // A function and not a pointer to the panel, since the table is filled before any map, and so
    // any panel, exists.
    RewardPanel* (*panel)();
    const char* button;
    void (*prepare)();  // on the running map
    bool (*isMarked)();
};
// gtest finds this by its name and shows the case by it instead of its bytes.
void PrintTo(const Case& it, std::ostream* out) { *out << it.name; }

template <class Panel>
RewardPanel* the() {
    return Panel::instance.get();
}
void nothing() {}

const Case cases[] = {
    {"Task", the<DailyTaskMaster>, "ClaimTask", [] { MyDB::Count(DailyTasks::today()[0]->MyKey(), 9999); },
     [] { return DailyTasks::today()[0]->isClaimed(); }},
    {"Achievement", the<AchievementPopupController>, "ClaimEarnTips",
     [] { AchievementStaticClass::AddAmount(Achievements::EarnTips, 130, true); },
     [] { return SPrefs::GetString("AchievementDataKey").find("true") != std::string::npos; }},
    {"Calendar", the<DailyRewardHandler>, "CollectDay", nothing,
     [] { return SPrefs::HasKey(DBKeys::DailyRewardClaimedDay); }},
    {"WelcomeBack", the<WelcomeBackController>, "ClaimWelcome",
     [] { SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate, "02/20/2026 00:00:00"); },
     [] { return saved(DBKeys::lastWelcomeBackRewardDay) > 0; }},
    {"Candy", the<CandyStore>, "CollectCandy", nothing, [] { return !SPrefs::HasKey(DBKeys::CandyClaimReady); }},
    {"Wheel", the<SpinnerEventHandler>, "Spin", nothing,
     [] { return SPrefs::HasKey(DBKeys::SpinnerTimerLastClaimDate); }},
    {"PlayTime", the<PlayTimeRewardController>, "ClaimPlayTime", [] { GameTimeRecord::TimeSinceStart = 16 * 60; },
     [] { return SPrefs::HasKey("PlayTimeReward_0"); }},
    {"FreeCoins", the<FreeRewardPanelHandler>, "CollectFreeCoins", nothing,
     [] { return SPrefs::HasKey(FreeCoinTab::timerKey); }},
    {"MysteryBox", the<MysteryBoxHandler>, "ClaimMysteryBox", [] { put({{MysteryBoxStaticData::key, 3}}); },
     [] { return MysteryBoxStaticData::GetKeyCount() == 0; }},
    {"GiftOfTheDay", nullptr, "CollectGiftOfTheDay",
     [] { addGiftOfTheDay(*OpenPopupContainer::instance->PopTargetCanvas, {}, {160, 300}); },
     [] { return SPrefs::HasKey(DBKeys::DayStringBoosterReward); }}};

// All that the player owns, as the save has it.
std::string belongings() {
    // One string for coins, diamonds, timers, boosters and rewards still owed, so that a single
    // comparison notices any change among them.
    std::string all = std::to_string(saved(DBKeys::GameTotalCoins)) + " " +
                      std::to_string(saved(DBKeys::GameTotalDiamonds)) + " " +
                      SPrefs::GetString("UnlimitedPlayTimeTimer") + SPrefs::GetString("OwedRewards");
    for (const BoosterKind& booster : BoosterKind::all()) {
        all += " " + std::to_string(saved(booster.storageKey));
        if (booster.timer) all += SPrefs::GetString(nameOf(*booster.timer));
    }
    return all;
}

struct Claims : RewardsMap, testing::WithParamInterface<Case> {
    Claims() {
        // The map has to run first: open() steps two seconds and closes what came up by itself,
        // which would otherwise meet the prepared claim.
        open();
        GetParam().prepare();
    }
};

}  // namespace

// A kill keeps what the save held at the end of some frame. So in no frame may the mark and the reward stand alone.
TEST_P(Claims, PayOnceAndTogetherWithTheirMark) {
    const Case& it = GetParam();
    if (it.panel) it.panel()->OpenPanel();
    wait(1);
    const std::string before = belongings();
    // Becomes empty when its button is destroyed, as the loop below relies on.
    Ref<Button> claimButton = button(it.button);

    // Under a clock set by hand a click must neither mark nor pay.
    Device::steer("time manual");
    claimButton->click();
    EXPECT_FALSE(it.isMarked());
    EXPECT_EQ(belongings(), before);
    Device::steer("time automatic");
    Scenes::focus(true);

    claimButton->click();
    // Read before a frame has passed: mark and reward must be in the save by the end of the click
    // itself.
    const std::string after = belongings();
    EXPECT_NE(after, before);
    // Eleven seconds, in which whatever is still shown may change nothing in the save. The clicks
    // of the first half second must not pay again.
    for (int frame = 0; frame < 11 * 60; ++frame, step()) {
        if (claimButton && frame < 30) claimButton->click();
        ASSERT_TRUE(it.isMarked()) << "in frame " << frame;
        ASSERT_EQ(belongings(), after) << "in frame " << frame;
    }
    EXPECT_TRUE(Input::enabled());
    EXPECT_EQ(errorsLogged(), 0);
}

TEST_P(Claims, GiveTheQueueItsTurnBackOnce) {
    SPrefs::SetBool(AchievementPopupController::claimHintKey, true);  // which would hold the back key
    if (!GetParam().panel) return;
    RewardPanel& panel = *GetParam().panel();
    int turns = 0;
    Device::steer("time manual");
    // The callback is the queue's turn, and closing must hand it back once even if the clock is
    // wrong and nothing can be claimed.
    panel.InitialPanelOpenCall([&] { ++turns; });
    wait(1);
    panel.ClosePanel();
    wait(1);
    EXPECT_EQ(turns, 1) << "under a wrong clock";
    Device::steer("time automatic");
    Scenes::focus(true);

    panel.InitialPanelOpenCall([&] { ++turns; });
    wait(1);
    EXPECT_TRUE(panel.IsPanelOpen());
    // Twelve presses, 0.6 seconds apart, leave about seven seconds for it.
    for (int press = 0; press < 12; ++press, wait(.6f)) Input::pressBack();  // some claim what waits, and close later
    EXPECT_FALSE(panel.IsPanelOpen());
    // One from each opening: the repeated presses must not give it back again.
    EXPECT_EQ(turns, 2);
}

INSTANTIATE_TEST_SUITE_P(Rewards, Claims, testing::ValuesIn(cases), [](auto& info) { return info.param.name; });
