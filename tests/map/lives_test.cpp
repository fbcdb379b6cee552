// Lives: how many have come back while the game was closed, and that nothing paid for is lost. On the real map.
#include "map/lives/lives.h"

#include "core/state/questions.h"
#include "core/time/server_clock.h"
#include "core/time/stored_countdown.h"
#include "map/lives/full_lives.h"
#include "map/map_fixture.h"
#include "map/spare/daily_gift.h"
#include "platform/doors/device.h"
#include "platform/doors/store.h"
#include "platform/text/text.h"
#include "shell/popups/popup.h"
#include "shop/purchases.h"

namespace {

// A fixed moment that the device clock is set to before each test, so that minutes can be compared
// with exact numbers.
const DateTime noon = DateTime::of(2026, 3, 2, 12);

struct Lives : RunningMap {
    Lives() { setDevice(noon); }
    // A tick is a tenth of a microsecond, and the clock is steered in microseconds since 1970;
    // hence the division by 10.
    static void setDevice(DateTime time) { steerDeviceClock((time - DateTime::fromUnix(0)).ticks / 10); }
    // The map opens now with so many lives and a countdown that ended or ends at `end`.
    void openWith(int lives, DateTime end, DateTime start) {
        // The countdown is written before the map opens, because the lives that came back
        // meanwhile are worked out on opening.
        SPrefs::SetString("LifeTimer", end.text());
        SPrefs::SetString("LifeTimer_StartTime", start.text());
        open({{"LifeStorage", lives}});
    }
    static HeartRefillTimer& lives() { return *HeartRefillTimer::instance; }
    static double minutesLeft() {
        return (DateTime::parse(SPrefs::GetString("LifeTimer")) - DateTime::device()).inMinutes();
    }
};

}  // namespace

TEST_F(Lives, StartFullAndWithoutACountdown) {
    open();
    EXPECT_EQ(lives().TextOnHeart->text() + lives().TimerTextInTab->text(), "5Full");
    EXPECT_EQ(SPrefs::GetString("LifeTimer"), "");
}

TEST_F(Lives, HaveComeBackAfterAWhile) {
    // A life takes 15 minutes. With 2 lives and a countdown that ended 16 minutes ago, one came
    // with its end and one 15 minutes later: 4. With 1 life and 40 minutes it is one and two more:
    // again 4. However long ago, it stops at 5, and a negative number is a countdown that still
    // runs.
    struct {
        int lives;
        double endedMinutesAgo;
        int now;
        double nextIn;  // 0: full lives have no countdown, which would pay for the next one that is taken
    } cases[] = {{2, 16, 4, 2}, {1, 40, 4, 11}, {0, .1, 1, 1}, {4, 3, 5, 0},
                 {3, 15, 5, 0}, {0, 1e5, 5, 0}, {0, -7, 0, 7}};
    for (auto& it : cases) {
        // The clock moves on with the frames of each case, so it is set back before the next.
        setDevice(noon);
        DateTime end = noon - TimeSpan::minutes(it.endedMinutesAgo);
        openWith(it.lives, end, end - TimeSpan::minutes(15));
        EXPECT_EQ(saved("LifeStorage"), it.now) << it.endedMinutesAgo;
        EXPECT_NEAR(SPrefs::HasKey("LifeTimer") ? minutesLeft() : 0, it.nextIn, .1) << it.endedMinutesAgo;
    }
}

// A countdown that was written with a clock ahead of the real time, on the next day.
TEST_F(Lives, AClockSetBackTakesNone) {
    // This is two o'clock of the next day. Taken at its word, the countdown would last more than
    // 14 hours from noon. Instead one life is given and a new one of 15 minutes starts.
    DateTime ahead = noon + TimeSpan::hours(14);
    openWith(3, ahead + TimeSpan::minutes(15), ahead);
    EXPECT_EQ(saved("LifeStorage"), 4);
    EXPECT_NEAR(minutesLeft(), 15, .1);
    openWith(4, ahead + TimeSpan::minutes(15), ahead);
    EXPECT_FALSE(SPrefs::HasKey("LifeTimer")) << "full hearts wait for nothing";
}

TEST_F(Lives, ACountdownThatCantBeReadIsOver) {
    // A text that is no time must not leave the player waiting for good: it counts as long over,
    // so all five lives are there.
    SPrefs::SetString("LifeTimer", "soon");
    open({{"LifeStorage", 1}});
    EXPECT_EQ(saved("LifeStorage"), 5);
    EXPECT_FALSE(SPrefs::HasKey("LifeTimer"));
}

TEST_F(Lives, MoreThanTheHeartHoldsStay) {
    open();
    // The hook is shared by the whole process, so the old one is kept and put back below;
    // otherwise later tests would run with 8 lives.
    const auto most = std::exchange(Questions::mostLives, [] { return 8; });
    lives().SetMaxLife(true);
    EXPECT_EQ(saved("LifeStorage"), 8);
    Questions::mostLives = most;
    lives().SetMaxLife(false);
    lives().SetLife(7);
    lives().GiveAdWatchReward();
    step(60);
    EXPECT_EQ(saved("LifeStorage"), 9) << "nobody watches a film for nothing";
    // The save holds 9, but the heart shows no more than 5 and counts as full.
    EXPECT_EQ(lives().TextOnHeart->text() + lives().TimerTextInTab->text(), "5Full");
}

TEST_F(Lives, AnAdvertisementBringsOne) {
    openWith(3, noon + TimeSpan::minutes(9), noon - TimeSpan::minutes(6));
    lives().GiveAdWatchReward();
    EXPECT_EQ(saved("LifeStorage"), 4);
    EXPECT_NEAR(minutesLeft(), 9, .1) << "the next one is still on its way";
    // The second film fills the heart from 4 to 5, so the countdown goes although it had 9 minutes
    // left.
    lives().GiveAdWatchReward();
    EXPECT_FALSE(SPrefs::HasKey("LifeTimer"));
    step(60);
    EXPECT_EQ(lives().TextOnHeart->text(), "5");
}

TEST_F(Lives, AClockThatIsNotTrustedGivesNone) {
    Device::steer("time manual");
    // By these times the countdown ended three hours ago, enough to fill the heart if the clock
    // were believed.
    openWith(1, noon - TimeSpan::hours(3), noon - TimeSpan::hours(4));
    EXPECT_EQ(saved("LifeStorage"), 1);
    SPrefs::DeleteKey("LifeTimer");
    lives().StartConditions();
    EXPECT_EQ(saved("LifeStorage"), 1);
    Device::steer("time automatic");
    // Once the time is automatic again and the controller has been woken, a whole countdown of 15
    // minutes begins.
    ServerTimeCheckController::wakes(ServerTimeCheckController::nap);
    EXPECT_NEAR(minutesLeft(), 15, .1);
}

TEST_F(Lives, TheNextOneComesWhileTheMapIsOpen) {
    openWith(3, noon + TimeSpan::seconds(20), noon - TimeSpan::minutes(14));
    // The countdown has 20 seconds left, and these are 22 at 60 frames a second.
    step(22 * 60);
    EXPECT_EQ(saved("LifeStorage"), 4);
    EXPECT_GT(minutesLeft(), 14);
    // Moves the clock and not the frames: 15 minutes would be 54,000 steps.
    setDevice(DateTime::device() + TimeSpan::minutes(15));
    step(2 * 60);
    EXPECT_EQ(saved("LifeStorage"), 5);
    EXPECT_EQ(lives().TimerTextInTab->text(), "Full");
    // Taken from full lives, one costs a whole countdown.
    SPrefs::SetInt("LifeStorage", 4);
    lives().StartConditions();
    EXPECT_EQ(saved("LifeStorage"), 4);
    EXPECT_NEAR(minutesLeft(), 15, .1);
}

TEST_F(Lives, DiamondsFillThemOnce) {
    open({{"LifeStorage", 1}, {"GameTotalDiamonds", 0}});
    const int price = lives().GemAmoutForLife;
    // One diamond short of the price: neither lives nor diamonds may change.
    SPrefs::SetInt("GameTotalDiamonds", price - 1);
    lives().AddLifesWithGems();
    EXPECT_EQ(saved("LifeStorage"), 1);
    SPrefs::SetInt("GameTotalDiamonds", price);
    lives().AddLifesWithGems();
    EXPECT_EQ(saved("LifeStorage"), 5);
    EXPECT_EQ(saved("GameTotalDiamonds"), 0);
    // What was spent is also noted under this key, as a positive number.
    EXPECT_EQ(saved("GameTotalDiamondsOfflinePrefix"), price);
    // The heart is full by now, so a further press must cost nothing.
    SPrefs::SetInt("GameTotalDiamonds", 60);
    lives().AddLifesWithGems();
    EXPECT_EQ(saved("GameTotalDiamonds"), 60);
}

TEST_F(Lives, APackageIsBankedWhateverTheClockSays) {
    Device::steer("time manual");
    open({{"GameTotalDiamonds", 0}, {"NoBurnBoosterStorage", 0}, {"LifeStorage", 1}});
    Store::steer("succeed");
    // Three packages in one purchase: 300 diamonds and 9 boosters are 100 and 3 from each.
    Store::steer("quantity 3");
    buy(HeartRefillTimer::packageProduct, lives());
    step(60);
    EXPECT_EQ(saved("GameTotalDiamonds"), 300);
    EXPECT_EQ(saved("NoBurnBoosterStorage"), 9);
    EXPECT_EQ(saved("UnlimitedPlayTime"), 1);
}

TEST_F(Lives, UnlimitedOnesEnd) {
    open({{"UnlimitedPlayTime", 1}, {"LifeStorage", 2}});
    EXPECT_FALSE(SPrefs::HasKey("UnlimitedPlayTime")) << "no countdown stands behind it";
    // The 1 is a minute: three seconds later the tab shows 57s, and after 60 more the unlimited
    // time has ended and the 2 lives from before are back.
    MyDB::SaveRewardData(RewardType::InfiniteHeartTime, 1);
    EXPECT_TRUE(SPrefs::HasKey("UnlimitedPlayTime"));
    step(3 * 60);
    EXPECT_EQ(lives().TimerTextInTab->text(), "57s");
    // While lives are unlimited there is nothing to refill, so the panel stays shut.
    lives().OpenMainHeartPanel();
    EXPECT_FALSE(lives().MainHeartPanel->isPopupOn);
    step(60 * 60);
    EXPECT_FALSE(SPrefs::HasKey("UnlimitedPlayTime"));
    EXPECT_EQ(lives().TextOnHeart->text(), "2");
    EXPECT_TRUE(lives().TimerTextInTab->text().starts_with("1")) << lives().TimerTextInTab->text();
}

TEST_F(Lives, TheGiftComesOnceADay) {
    open({{"LastHighestLevelCompleted", 2}});
    auto& gift = copyTemplate("Map/DailyGift", Scenes::find("PopTargetCanvas"))->need<Free1HrUnlimitedTime>();
    EXPECT_FALSE(gift.CheckForDailyInfiniteHeart());
    // Three completed levels are the threshold; with 2 the gift was refused above.
    SPrefs::SetInt("LastHighestLevelCompleted", 3);
    Device::steer("time manual");
    EXPECT_FALSE(gift.CheckForDailyInfiniteHeart()) << "it couldn't be banked";
    Device::steer("time automatic");
    EXPECT_TRUE(gift.CheckForDailyInfiniteHeart());
    EXPECT_FALSE(gift.CheckForDailyInfiniteHeart());
    gift.OpenDailyInfinitePanel();
    step(60);
    // Closed twice but paid once: four seconds later the tab begins with 29, from one gift of 30
    // minutes. Two would leave 59.
    gift.CloseDailyInfiteLife(true);
    gift.CloseDailyInfiteLife(true);
    step(4 * 60);
    EXPECT_EQ(lives().TimerTextInTab->text().substr(0, 2), "29");
    EXPECT_FALSE(gift.PopOpenCloseAnimInstance->isPopupOn);
}
