// The build-up event's rules, its camera, and the reward box.
#include <gtest/gtest.h>

#include "core/save/secure_store.h"
#include "core/state/event_restaurant.h"
#include "core/time/server_clock.h"
#include "map/map_camera.h"
#include "platform/doors/preferences.h"
#include "solo_events/build_up/progress.h"
#include "solo_events/spare/calls.h"
#include "solo_events/spare/reward_box.h"
#include "steps.h"

// Ten moons make a gift and forty fill the bar: 15 moons give gift 1 and 15 / 40 = .375. Above
// forty both values stay at their maximum.
TEST(BuildUp, MoonsSpentTellGiftAndBar) {
    const struct {
        int spent, gift;
        float bar;
    } cases[] = {{0, 0, 0}, {9, 0, .225f}, {10, 1, .25f}, {15, 1, .375f}, {22, 2, .55f}, {40, 4, 1}, {45, 4, 1}};
    for (auto [spent, gift, bar] : cases) {
        EXPECT_EQ(BuildupGifts::reachedWith(spent), gift) << spent;
        EXPECT_FLOAT_EQ(BuildupGifts::barShare(spent), bar) << spent;
    }
}

TEST(BuildUp, GiftsHoldOnlyWhatIsBanked) {
    for (int gift = 1; gift <= BuildupGifts::last; ++gift) {
        const auto rewards = BuildupGifts::GetRewardDatas(gift);
        EXPECT_GE(rewards.size(), 3u);
        for (const RewardDataType& reward : rewards) {
            EXPECT_NE(reward.rewardType, RewardType::CollectionCards);
            EXPECT_NE(reward.rewardType, RewardType::WildCardTokens);
        }
    }
    // A number beyond the usual gifts must still yield rewards: 7 gives the same as 1.
    EXPECT_EQ(BuildupGifts::GetRewardDatas(7), BuildupGifts::GetRewardDatas(1));
}

TEST(BuildUp, UpgradesComeWithTheLevels) {
    // Each entry names an item, the level of its first upgrade and the level of its second. The
    // highest upgrade whose level is reached counts, even if the first one comes later: the pan is
    // at 2 from level 8 on, although its first upgrade waits for level 12.
    const BuildupEventTruckDataScriptable kitchen{{{"oven", 5, 10}, {"pan", 12, 8}}};
    const struct {
        int level, oven, pan;
    } cases[] = {{4, 0, 0}, {5, 1, 0}, {8, 1, 2}, {10, 2, 2}};
    for (auto [level, oven, pan] : cases) {
        const UpgradeData upgrades = kitchen.GetBuildEventTruckUpgradeData(level);
        EXPECT_EQ(upgrades.GetUpgradeStatus("oven"), oven) << level;
        EXPECT_EQ(upgrades.GetUpgradeStatus("pan"), pan) << level;
    }
}

TEST(BuildUp, AllItsLevelsCanBePlayed) {
    using Progress = BuildupEventStaticVariables;
    // Preferences kept in memory start empty, so no counter from another test or an earlier run is
    // met.
    Preferences::open(":memory:");
    Progress::SetEventStatus(true);
    // The win is counted after the check, so the question is put with 0 wins up to one less than
    // the level count. After the last win it must turn false.
    for (int won = 0; won < EventRestaurant::levelCount; ++won, Progress::countWin())
        EXPECT_TRUE(Progress::hasLevelLeft()) << won;
    EXPECT_FALSE(Progress::hasLevelLeft());
}

TEST(BuildUp, DamagedCountersStillLeadToALevel) {
    using Progress = BuildupEventStaticVariables;
    Preferences::open(":memory:");
    // Negative counters are read as the lowest valid value, level 1 and 0 moons. A finishing date
    // that cannot be read must not count as a rest, or the event would stay shut.
    Progress::SetCurrentLevel(-3);
    Progress::SetTotalMoons(-3);
    SPrefs::SetString(Progress::finishedKey, "soon");
    EXPECT_EQ(Progress::GetCurrentLevel(), 1);
    EXPECT_EQ(Progress::GetTotalMoons(), 0);
    EXPECT_FALSE(Progress::isResting());
}

TEST(BuildUp, DamagedCountersStillLeadToTheEnd) {
    using Progress = BuildupEventStaticVariables;
    Preferences::open(":memory:");
    // Level 41 stands for forty wins, and taking 33 from them leaves the 7 moons expected below.
    Progress::SetCurrentLevel(41);
    Progress::restoreLostMoons(33);
    EXPECT_EQ(Progress::GetTotalMoons(), 7);
    // A score beyond the forty moons must be read as less than the final gift, or that gift could
    // no longer be collected. A negative one is read as no gift collected.
    Progress::SetLastGiftCollectedScore(99);
    EXPECT_LT(Progress::UserLastCollectdGift(), BuildupGifts::reachedWith(40));
    Progress::SetLastGiftCollectedScore(-1);
    EXPECT_EQ(Progress::UserLastCollectdGift(), BuildupGifts::reachedWith(0));
}

// ------------------------------------------------------------------ The camera

namespace {

// A map screen drawn offscreen with a camera that may move from -300 to 300. Tests call open
// first, because it creates the camera that the drags act on.
struct Panning : testing::Test {
    Ref<MapCamera> camera;

    void open(ScreenShape shape) {
        Drawing::openOffscreen(shape);
        Node& screen = Scenes::root().add("Screen");
        screen.attach<Screen>();
        screen.attach<TouchArea>();
        camera = screen.attach<MapCamera>();
        camera->place = screen.add("Place");
        camera->SetCameraBounds(-300, 300);
        step(2);
    }
    // Moves the finger by the same distance each frame, holds it still for the rest frames and
    // lets go. The 120 frames afterwards give the glide time to run out, so tests read a settled
    // position.
    static void drag(float aFrame, int frames, int rest) {
        Input::press({});
        for (int frame = 1; frame <= frames; ++frame) {
            Input::move({aFrame * float(frame), 0});
            step();
        }
        step(rest);
        Input::release();
        step(120);
    }
};

}  // namespace

TEST_F(Panning, FollowsTheFingerAndGlidesOn) {
    open({1136, 640});
    // Ten frames of 10 to the left move the camera 100 to the right. The three still frames take
    // the speed away, so there is no glide and the value is exact.
    drag(-10, 10, 3);
    EXPECT_FLOAT_EQ(camera->GetCameraPosition(), 100);
    EXPECT_FALSE(camera->CheckSingleTouch());
    // The drag itself brings the camera from 100 back to 0; the other 90 come from the glide, as
    // the finger is still moving when it lets go.
    drag(10, 10, 0);
    EXPECT_NEAR(camera->GetCameraPosition(), -90, 1);  // 10 + 9 + 8.1 ... until a step is below 1
    // 500 more to the left would end far outside, so the camera must stop at its bound.
    drag(50, 10, 0);
    EXPECT_FLOAT_EQ(camera->GetCameraPosition(), -300);

    camera->TurnOnBlockerForCamera();
    drag(-10, 10, 0);
    EXPECT_FLOAT_EQ(camera->GetCameraPosition(), -300);
}

TEST_F(Panning, ReachesFurtherOnATabletButDoesNotFocusThere) {
    // On this squarer screen the drag of 500 stops at 360 instead of 300. Focusing on a button far
    // outside at -900 keeps to the plain bound of -300 all the same. The 40 steps outlast the half
    // second of the movement.
    open({1024, 768});
    drag(-50, 10, 0);
    EXPECT_FLOAT_EQ(camera->GetCameraPosition(), 360);
    camera->FocusCameraToButton(camera->place->add("Far", {-900, 0}), {}, .5f);
    step(40);
    EXPECT_FLOAT_EQ(camera->GetCameraPosition(), -300);
}

// ------------------------------------------------------------------ The reward box

TEST(RewardBox, TakesTwoTapsInTheirTimeAndGivesTheScreenBack) {
    using enum EventRewardBoxManager::ScreenButton;
    Preferences::open(":memory:");
    Drawing::openOffscreen({1136, 640});
    auto& box = copyTemplate("MiniEvents/RewardBox")->need<EventRewardBoxManager>();
    // Waits, then presses and releases in separate frames, so that the box sees a whole tap.
    auto tapAfter = [](int frames) {
        step(frames);
        Input::press({});
        step();
        Input::release();
        step();
    };
    TestCall(box);
    tapAfter(150);
    // A claim right after the first tap comes too early and must change nothing. The box reaches
    // TapToClaim further on, and the tap after the picture is the one that claims.
    box.ClaimReward();
    EXPECT_EQ(box.screenButtonStatus, None);
    tapAfter(40);
    tapAfter(150);
    EXPECT_EQ(box.screenButtonStatus, TapToClaim);
    // Two rewards stand evenly about the middle, and the unused third place is switched off.
    EXPECT_EQ(box.eventRewards[0]->node().position(), Vec2(-115, 0));
    EXPECT_EQ(box.eventRewards[1]->node().position(), Vec2(115, 0));
    EXPECT_FALSE(box.eventRewards[2]->node().active());
    step(40);
    picture("reward_box");
    tapAfter(0);
    step(100);
    // Nothing may be left in the middle of the screen to catch touches once the box is done.
    EXPECT_EQ(Input::reached({}), nullptr);

    // The same box is filled again, which shows that the first round left nothing behind. With
    // four rewards the places are set out differently.
    box.SetRewardInformation(RewardBoxType::None, std::vector<RewardInfo>(4, {RewardType::Coin, 5}));
    tapAfter(190);
    step(150);
    EXPECT_EQ(box.eventRewards[2]->node().position(), Vec2(150, 0));
}

// Starts on a Sunday at ten, with the week ending at midnight. Moving the date by one day passes
// that midnight, so the end becomes the Monday after. For isOver, one added day reaches the Monday
// and is not enough; two are.
TEST(HarvestWeek, ATesterMovesIt) {
    const DateTime sunday = DateTime::of(2026, 3, 1, 10), monday = DateTime::of(2026, 3, 2);
    steerDeviceClock(sunday.unixSeconds() * 1'000'000);
    ServerTimeCheckController::serverTime = sunday;
    EXPECT_EQ(HarvestWeekTester{}.currentEndDate(), monday);
    EXPECT_EQ(HarvestWeekTester{.cheatAddday = 1}.currentEndDate(), monday + TimeSpan::days(7));
    EXPECT_FALSE(HarvestWeekTester{.TestAddDays = 1}.isOver(monday));
    EXPECT_TRUE(HarvestWeekTester{.TestAddDays = 2}.isOver(monday));
}
