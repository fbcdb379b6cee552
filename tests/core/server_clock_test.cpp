/*
 * Tests the game's own time, which follows the device where that is trusted, takes the cloud's
 * time where it isn't, and notices when the game has slept. The tests rest on the difference
 * between two helpers: passUntil() lets time really go by, whereas setByHand() only alters the
 * date the device shows. A frame of step() lasts a sixtieth of a second, which explains the few
 * seconds in the expectations. The fixture notes wakings in told. Date texts and the check for a
 * newer version in the store are tested at the end.
 */
#include "core/time/server_clock.h"
#include "core/spare/store_version.h"

#include <gtest/gtest.h>

#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "platform/doors/cloud.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "shell/notices/time_guard.h"
#include "steps.h"

namespace {

const DateTime monday = DateTime::of(2026, 3, 2, 12);

// Gives microseconds, not seconds: a tick is 100 nanoseconds, so ten of them make one.
int64_t unixTime(DateTime time) { return (time - DateTime::fromUnix(0)).ticks / 10; }
void passUntil(DateTime time) { steerDeviceClock(unixTime(time)); }
// Counts from what the device shows now, so repeated calls add up.
void setByHand(TimeSpan ahead) { setDeviceDate(unixTime(DateTime::device() + ahead)); }

struct ServerClock : testing::Test {
    ServerClock() {
        Preferences::open(":memory:");
        passUntil(monday);
        // An absence of 0 is noted as a nap, another number as a day.
        wakings_.add(ServerTimeCheckController::wakes, [this](int absence) { told += absence ? "day " : "nap "; });
    }
    static ServerTimeCheckController& start() {
        auto& clock = Scenes::root().add("Clock").attach<ServerTimeCheckController>();
        step();
        return clock;
    }
    static double secondsPast(DateTime time) { return (GameUtilities::Now() - time).inSeconds(); }
    std::string told;

  private:
    Subscriptions wakings_;
};

}  // namespace

TEST_F(ServerClock, FollowsTheDeviceAlsoOnABusyMachine) {
    start();
    start();  // a second one is never used
    for (int second = 0; second < 900; ++second) {
        // With the 59 frames this makes one second of device time. A clock that merely counted
        // frames would end 900 / 60 = 15 seconds behind, far beyond the 1.1 allowed.
        step(59);
        passUntil(DateTime::device() + TimeSpan::seconds(1 / 60.));
    }
    EXPECT_NEAR(secondsPast(monday), 900, 1.1);
    EXPECT_EQ(told, "");
}

TEST_F(ServerClock, TakesTheCloudsTimeWhereTheDeviceIsNotTrusted) {
    Device::steer("time manual");
    setByHand(TimeSpan::hours(8));
    auto& clock = start();
    EXPECT_TRUE(GameUtilities::IsTimeMisMatched());
    step(60);
    // Until the cloud has answered, the device's time is used even though it is known to be wrong.
    EXPECT_NEAR(secondsPast(monday + TimeSpan::hours(8)), 1, 0.1);
    Device::steer("offline");
    clock.FetchServerTime();
    step(120);
    EXPECT_FALSE(clock.IsServerTimeFetchSuccess);
    Device::steer("online");
    clock.FetchServerTime();
    // A second question while the first is under way must not spoil the answer.
    clock.FetchServerTime();
    step(120);
    EXPECT_TRUE(clock.IsServerTimeFetchSuccess);
    // 60 + 120 + 120 frames are 5 seconds after noon; the eight hours set by hand are gone.
    EXPECT_NEAR(secondsPast(monday), 5, 1.2);
    EXPECT_TRUE(GameUtilities::IsTimeMisMatched());  // Android goes by its setting alone
}

TEST_F(ServerClock, AsksTheCloudAsSoonAsThatIsThere) {
    Device::steer("time manual");
    auto& clock = start();
    clock.node().attach<TimeCheck>();
    copyTemplate("Services/Cloud");
    // The test never calls FetchServerTime() itself, so the arrival of the cloud has to bring the
    // question about.
    step(60);
    EXPECT_TRUE(clock.IsServerTimeFetchSuccess);
}

TEST_F(ServerClock, AnIphoneIsTrustedWithinSevenHours) {
    Device::steer("iphone");
    auto& clock = start();
    clock.FetchServerTime();
    step(60);
    for (auto [ahead, mismatched] : {std::pair{6.99, false}, {7.01, true}, {-6.99, false}, {-7.01, true}}) {
        setByHand(TimeSpan::hours(ahead));
        EXPECT_EQ(GameUtilities::IsTimeMisMatched(), mismatched) << ahead;
        // Takes the shift back, since the next case must start from the right time.
        setByHand(TimeSpan::hours(-ahead));
    }
}

// A lid or a stopped process tells nobody that the game sleeps. An iPhone may wake up in a tunnel.
TEST_F(ServerClock, CatchesUpAfterANightWhoeverPutItToSleep) {
    for (const char* device : {"android", "iphone"}) {
        told.clear();
        passUntil(monday);
        Device::steer(device);
        auto& clock = start();
        clock.FetchServerTime();
        step(120);
        // Without a network the clock can't ask again and has to bridge both gaps by itself.
        Device::steer("offline");
        passUntil(monday + TimeSpan::hours(3));
        step(120);
        passUntil(monday + TimeSpan::hours(20));
        step(120);
        EXPECT_NEAR(secondsPast(monday + TimeSpan::hours(20)), 2, 0.2) << device;
        // Noon to three is a nap; the next 17 hours, which cross midnight, are a day.
        EXPECT_EQ(told, "nap day ") << device;
        Device::steer("online");
        // The next device has to begin with a controller that knows nothing of this one's night.
        clock.node().destroy();
        step();
    }
}

// In one go or minute by minute, awake or asleep, with or without a network.
TEST_F(ServerClock, NobodyTurnsAnIphonesClockByHand) {
    Device::steer("iphone");
    auto& clock = start();
    clock.FetchServerTime();
    step(120);
    told.clear();
    Device::steer("offline");
    // 600 turns of 50 seconds add up to 8 hours 20 minutes, past the seven hours an iPhone is
    // allowed, though each one is small.
    for (int minute = 0; minute < 600; ++minute) {
        setByHand(TimeSpan::seconds(50));
        step();
    }
    setByHand(TimeSpan::days(-3));
    // Only this hour really passes. With the 120 + 600 frames, the game must stand at 12 seconds
    // past one.
    passUntil(DateTime::device() + TimeSpan::hours(1));
    clock.onPause(false);
    EXPECT_NEAR(secondsPast(monday + TimeSpan::hours(1)), 12, 0.2);
    EXPECT_EQ(told, "nap ");
    EXPECT_TRUE(GameUtilities::IsTimeMisMatched());
}

// The answer is from the evening before.
TEST_F(ServerClock, AsksAgainWhenItHasSleptOverTheAnswer) {
    Device::steer("iphone");
    Cloud::steer("late 5");
    start().FetchServerTime();
    step(120);
    passUntil(monday + TimeSpan::hours(9));
    step(1200);
    // The tolerance has room for slow answers, but not for one that is nine hours old.
    EXPECT_NEAR(secondsPast(monday + TimeSpan::hours(9)), 20, 12);
}

TEST(DateTime, ReadsAndWrites) {
    EXPECT_EQ(DateTime::of(2024, 2, 29, 23, 5, 9).text(), "02/29/2024 23:05:09");
    EXPECT_EQ(DateTime::parse("2/9/2024 3:05:09"), DateTime::of(2024, 2, 9, 3, 5, 9));
    EXPECT_EQ(DateTime::parse("12/31/2024").dayOfYear(), 366);
    EXPECT_EQ(DateTime::of(1970, 1, 1).ticks, 621'355'968'000'000'000);
    // Impossible dates must throw and not roll over: 30 February doesn't become 1 March.
    for (auto wrong :
         {"", "soon", "13/01/2024", "02/30/2024", "1/1/2024 24:00:00", "1/1/2024 10", "1/1/2024 1:2:3x", "-1/1/2024"})
        EXPECT_THROW(DateTime::parse(wrong), std::invalid_argument) << wrong;
    // Times up to 26 hours apart count as equal: 93'600 seconds are exactly that, and one more is
    // too many.
    EXPECT_TRUE(GameUtilities::IsEqual(DateTime{0}, TimeSpan::seconds(93'600).ticks));
    EXPECT_FALSE(GameUtilities::IsEqual(TimeSpan::seconds(93'601).ticks, 0));
}

TEST_F(ServerClock, KnowsOfANewVersionInTheStore) {
    auto& clock = start();
    std::string told;
    for (auto [device, stored] : {std::pair{"api 34", ""}, {"api 33", "2.0"}, {"api 34", "2.0"}, {"api 34", "1.0.0"}}) {
        Device::steer(device);
        Cloud::set("UpdateVersionRoot/Version", {{"Android_Version", stored}, {"Ios_Version", "3"}});
        step(10);
        clock.run(StoreVersion::CheckUpdate([&](bool needed) { told += needed ? "yes " : "no "; }));
        step(20);
    }
    // Four checks but three answers, so a check can end without calling back.
    EXPECT_EQ(told, "no yes no ");

    Device::steer("version 1.1.0");
    clock.run(StoreVersion::WriteUpdateVersion());  // only a tester's build may: all players read that document
    step(20);
    auto version = Cloud::get("UpdateVersionRoot/Version");
    step(20);
    // Writing Android's version must leave the other field of the document as it was.
    EXPECT_EQ(version.result().document.text("Ios_Version"), "3");
    EXPECT_EQ(version.result().document.text("Android_Version"), CheckQOR_STORE::IsTester() ? "1.1.0" : "1.0.0");
}
