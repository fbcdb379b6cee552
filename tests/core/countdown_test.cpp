#include <gtest/gtest.h>

#include "core/save/secure_store.h"
#include "core/spare/calls.h"
#include "core/spare/screen_countdown.h"
#include "core/time/named_timers.h"
#include "core/time/play_time.h"
#include "core/time/saved_moment.h"
#include "core/time/stored_countdown.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/text/text.h"
#include "platform/ui/input.h"
#include "steps.h"

namespace {

const DateTime noon = DateTime::of(2026, 3, 2, 12);

struct Countdown : testing::Test {
    std::string told;
    Countdown() {
        Preferences::open(":memory:");
        setDevice(noon);
    }
    static void setDevice(DateTime time) { steerDeviceClock((time - DateTime::fromUnix(0)).ticks / 10); }
    EventButtonTimer& lives() {
        Node& node = Scenes::root().build("Lives", [&](Node& n) {
            auto& timer = n.attach<EventButtonTimer>();
            timer.storageID = TimerKeys::LifeTimer;
            timer.showMS = true;
            timer.clockText = n.attach<Label>();
            timer.ActionToDoOnComplete.add([this] { told += "done "; });
        });
        return node.need<EventButtonTimer>();
    }
};

}  // namespace

TEST_F(Countdown, CountsTheStoredEndDown) {
    auto& timer = lives();
    timer.ArmTimer(3, 0, 0, 0);
    timer.SetTimer();
    timer.RunTimer();
    EXPECT_EQ(timer.clockText->text(), "00:03");
    step(90);
    EXPECT_EQ(timer.clockText->text(), "00:02");
    EXPECT_TRUE(timer.IsActivated());
    Device::steer("time manual");
    step(600);
    EXPECT_EQ(timer.clockText->text() + told, "00:02");  // it stands still while the clock can't be trusted
    EXPECT_FALSE(timer.IsActivated());
    Device::steer("time automatic");
    step(60);
    EXPECT_EQ(told, "done ");
    EXPECT_TRUE(timer.IsTimerNull());
}

TEST_F(Countdown, NeverRunsFarAhead) {
    auto& timer = lives();
    auto minutesLeft = [&] { return (savedMoment("LifeTimer").value() - noon).inMinutes(); };
    SPrefs::SetString("LifeTimer", (noon + TimeSpan::minutes(100)).text());
    timer.RunTimer();
    EXPECT_FALSE(SPrefs::HasKey("LifeTimer_StartTime"));  // left as it was
    SPrefs::SetString("LifeTimer", (noon + TimeSpan::minutes(300)).text());
    EventButtonTimer::UpdateTimer("LifeTimer");
    EXPECT_EQ(minutesLeft(), 100);
    EXPECT_TRUE(SPrefs::HasKey("LifeTimer_StartTime"));
}

TEST_F(Countdown, AClockTurnedBackADayEndsItButNotAnotherDevicesThatIsAMinuteBehind) {
    auto& timer = lives();
    AddInExistingTimer(timer, 0, 10, 0, 0);
    timer.RunTimer();
    setDevice(noon - TimeSpan::minutes(1));
    step(61);
    EXPECT_EQ(told, "");
    setDevice(noon - TimeSpan::days(1));
    step(61);
    EXPECT_EQ(told, "done ");

    setDevice(noon);
    AddInExistingTimer(timer, 0, 10, 0, 0);
    setDevice(noon - TimeSpan::days(1));
    told.clear();
    timer.RunTimer();
    EXPECT_EQ(told, "done ");
}

TEST_F(Countdown, Texts) {
    EventButtonTimer timer;
    timer.SeperatorSign = " ";
    timer.dayIndicator = "d", timer.hourIndicator = "h", timer.minuteIndicator = "m", timer.secondsIndicator = "s";
    struct {
        double seconds;
        const char *plain, *hms, *screen;
    } cases[] = {{93600, "1d 2h", "26 00 00", "01d 02h"},
                 {86400, "1d 0h", "24 00 00", "01d 00h"},
                 {3600, "1h 0m", "01 00 00", "01h 00m"},
                 {3545, "59m 5s", "00 59 05", "59m 05s"},
                 {0, "0m 0s", "00 00 00", "00m 00s"}};
    for (auto& it : cases) {
        timer.showHMS = false;
        EXPECT_EQ(timer.GetFormatedDisplayString(TimeSpan::seconds(it.seconds)), it.plain);
        timer.showHMS = true;
        EXPECT_EQ(timer.GetFormatedDisplayString(TimeSpan::seconds(it.seconds)), it.hms);
        BaseTimer screen;
        screen.remainingTimeSpan = TimeSpan::seconds(it.seconds);
        EXPECT_EQ(screen.GetRemainingTimeString(), it.screen);
    }
}

TEST_F(Countdown, OnTheScreenOnly) {
    auto& host = Scenes::root().add("Host").attach<EventButtonTimer>();
    BaseTimer timer(host, TimeSpan::seconds(3));
    timer.RegisterTimerCall([&](const std::string& text) { told += text + " "; });
    timer.RegisterTimerOverCall([&] { told += "over"; });
    step(180);
    EXPECT_EQ(told, "00m 02s 00m 01s 00m 00s ");
    step(60);
    EXPECT_EQ(told, "00m 02s 00m 01s 00m 00s over");

    BaseTimer past(host, TimeSpan::seconds(-1));
    past.RegisterTimerOverCall([&] { told += "wrong"; });
    auto doomed = std::make_unique<BaseTimer>(host, TimeSpan::seconds(5));
    doomed->RegisterTimerCall([&] { doomed.reset(); });  // its owner goes with the first second
    step(300);
    EXPECT_EQ(told, "00m 02s 00m 01s 00m 00s over");
    EXPECT_FALSE(doomed);
}

TEST_F(Countdown, Named) {
    GlobalTimerScript::SetTimer("spin", 5);
    setDevice(noon + TimeSpan::seconds(150));
    EXPECT_FALSE(GlobalTimerScript::GetTimer("spin").expired);
    EXPECT_EQ(GlobalTimerScript::GetTimer("spin").left, TimeSpan::seconds(150));
    EXPECT_EQ(GetTimerText("spin") + GetTimerText("none"), "02:30 00");
    EXPECT_EQ(GetStartTime("spin"), noon);
    setDevice(noon + TimeSpan::minutes(6));
    EXPECT_TRUE(GlobalTimerScript::GetTimer("spin").expired);
    Device::steer("time manual");
    EXPECT_FALSE(GlobalTimerScript::GetTimer("spin").expired);
    GlobalTimerScript::SetTimer("spin", noon + TimeSpan::days(1));  // refused
    EXPECT_EQ(GlobalTimerScript::GetRemainningTime("spin"), TimeSpan::minutes(-1));
    setDevice(noon - TimeSpan::days(1));
    EXPECT_FALSE(GlobalTimerScript::GetTimer("spin").expired) << "this clock may be right again tomorrow";
    Device::steer("time automatic");
    EXPECT_EQ(GlobalTimerScript::GetRemainningTime("spin"), TimeSpan());
    EXPECT_TRUE(GlobalTimerScript::GetTimer("spin").expired);
    EXPECT_FALSE(SPrefs::HasKey("spin") || SPrefs::HasKey("spin_StartTime"));
    for (const char* wrong : {"soon", "99999999999999999999"}) {
        SPrefs::SetString("spin", wrong);
        EXPECT_TRUE(GlobalTimerScript::GetTimer("spin").expired);
        EXPECT_FALSE(SPrefs::HasKey("spin"));
    }
    setDevice(noon - TimeSpan::seconds(30));
    EXPECT_EQ(GetTimer24(), TimeSpan::seconds(12 * 3600 + 90));
}

TEST_F(Countdown, DaysWeeksAndMonths) {
    const DateTime sunday = DateTime::of(2026, 3, 1);
    struct {
        DateTime now, moment;
        bool day, week, month;
    } cases[] = {{noon, noon.date(), true, true, true},
                 {noon, sunday, false, true, true},
                 {noon, sunday - TimeSpan::seconds(1), false, false, false},
                 {noon, sunday + TimeSpan::days(7), false, true, true},
                 {noon, {}, false, false, false},
                 {sunday + TimeSpan::hours(10), sunday + TimeSpan::hours(9), true, false, true},
                 {sunday + TimeSpan::hours(10), sunday - TimeSpan::days(6), false, true, false}};
    for (auto& it : cases) {
        setDevice(it.now);
        EXPECT_EQ(CheckIsCurrentDay(it.moment.ticks), it.day) << it.now.text() << " " << it.moment.text();
        EXPECT_EQ(CheckIsCurrentWeek(it.moment.ticks), it.week) << it.now.text() << " " << it.moment.text();
        EXPECT_EQ(CheckIsCurrentMonth(it.moment.ticks), it.month) << it.now.text() << " " << it.moment.text();
    }
    std::string open;
    for (int day = 0; day < 7; ++day) {
        setDevice(sunday + TimeSpan::days(day));
        open += std::to_string(CheckIsActiveDay(5, 0)) + std::to_string(CheckIsActiveDay(1, 2)) + " ";
    }
    EXPECT_EQ(open, "10 01 01 00 00 10 10 ");

    const ValueBucketList ages{{{0, 9}, {10, 19}, {30, 39}}};
    EXPECT_EQ(ages.GetBucketList(10) * 10 + ages.GetBucketList(25), 23);
    EXPECT_EQ(GetTimeMinMaxIndex(13, 14), std::pair(10, 14));
    EXPECT_EQ(GetBracketFormatsFor("TIAPBuys-", {{3, "few"}, {12, "many"}}), "{TIAPBuys-(3-few),(12-many)},");
    EXPECT_EQ(FileterStringForUnWantedSymbols("{a-1,},{b-2},,"), "{a-1},{b-2}");
}

TEST_F(Countdown, OnlyPlayingCounts) {
    Scenes::root().add("Record").attach<GameTimeRecord>();
    step(63 * 60);
    int played = GameTimeRecord::TimeSinceStart;
    EXPECT_NEAR(played, 60, 1);  // a minute after the first three seconds
    step(100 * 60);
    EXPECT_NEAR(GameTimeRecord::TimeSinceStart, played, 1);
    Input::press({0, 0});
    step();
    Input::release();
    step(10 * 60);
    EXPECT_NEAR(GameTimeRecord::TimeSinceStart, played + 10, 2);

    for (auto [seconds, shortest, longest] : {std::tuple{55, 55, 55}, {40, 40, 55}, {70, 40, 70}}) {
        GameTimeRecord::SetUserMinLevelPlayedTime(seconds);
        GameTimeRecord::SetUserMaxLevelPlayedTime(seconds);
        EXPECT_EQ(GameTimeRecord::MinPlayTimeValue, shortest);
        EXPECT_EQ(GameTimeRecord::MaxPlayTimeValue, longest);
    }
    EXPECT_EQ(GlobalVariable::BotScoreIncreaseBaseTimer(), 55);
}
