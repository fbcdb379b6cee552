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

constexpr int64_t hour = 3'600'000'000;
const DateTime monday = DateTime::of(2026, 3, 2, 12);

struct ServerClock : testing::Test {
    ServerClock() {
        Preferences::open(":memory:");
        setDevice(monday);
    }
    static void setDevice(DateTime time) { steerDeviceClock((time - DateTime::fromUnix(0)).ticks / 10); }
    static ServerTimeCheckController& start() {
        auto& clock = Scenes::root().add("Clock").attach<ServerTimeCheckController>();
        step();
        return clock;
    }
    static double secondsPast(DateTime time) { return (GameUtilities::Now() - time).inSeconds(); }
};

}  // namespace

TEST_F(ServerClock, FollowsTheDeviceAlsoOnABusyMachine) {
    start();
    start();  // a second one is never used
    for (int second = 0; second < 900; ++second) {
        step(59);
        setDevice(DateTime::device() + TimeSpan::seconds(1 / 60.));
    }
    EXPECT_NEAR(secondsPast(monday), 900, 1.1);
}

TEST_F(ServerClock, TakesTheCloudsTimeWhereTheDeviceIsNotTrusted) {
    Device::steer("time manual");
    Cloud::clockAhead = -8 * hour;
    auto& clock = start();
    EXPECT_TRUE(GameUtilities::IsTimeMisMatched());
    step(60);
    EXPECT_NEAR(secondsPast(monday), 1, 0.1);
    Device::steer("offline");
    clock.FetchServerTime();
    step(120);
    EXPECT_FALSE(clock.IsServerTimeFetchSuccess);
    Device::steer("online");
    clock.FetchServerTime();
    clock.FetchServerTime();
    step(120);
    EXPECT_TRUE(clock.IsServerTimeFetchSuccess);
    EXPECT_NEAR(secondsPast(monday - TimeSpan::hours(8)), 5, 1.2);
    EXPECT_TRUE(GameUtilities::IsTimeMisMatched());  // Android goes by its setting alone
}

TEST_F(ServerClock, AsksTheCloudAsSoonAsThatIsThere) {
    Device::steer("time manual");
    auto& clock = start();
    clock.node().attach<TimeCheck>();
    copyTemplate("Services/Cloud");
    step(60);
    EXPECT_TRUE(clock.IsServerTimeFetchSuccess);
}

TEST_F(ServerClock, AnIphoneIsTrustedWithinSevenHours) {
    Device::steer("iphone");
    for (auto [ahead, mismatched] : {std::pair{6.99, false}, {7.01, true}, {-6.99, false}, {-7.01, true}}) {
        Cloud::clockAhead = int64_t(ahead * hour);
        auto& clock = start();
        EXPECT_FALSE(GameUtilities::IsTimeMisMatched());
        clock.FetchServerTime();
        step(60);
        EXPECT_EQ(GameUtilities::IsTimeMisMatched(), mismatched) << ahead;
        clock.node().destroy();
        step(70);
    }
}

// A lid or a stopped process tells nobody that the game sleeps.
TEST_F(ServerClock, CatchesUpAfterANightWhoeverPutItToSleep) {
    int counted = 0;
    Subscriptions absences;
    absences.add(ServerTimeCheckController::timeIsKnown, [&] { ++counted; });
    auto restUntil = [](DateTime time) {
        setDevice(time);
        step(120);
    };
    auto& clock = start();
    restUntil(monday + TimeSpan::seconds(30));  // a busy machine
    EXPECT_EQ(counted, 0);
    restUntil(monday + TimeSpan::hours(20));
    EXPECT_NEAR(secondsPast(monday + TimeSpan::hours(20)), 2, 1.1);
    EXPECT_EQ(counted, 1);

    Device::steer("iphone");  // and turned by hand meanwhile: an hour has passed, the device says a day
    clock.FetchServerTime();
    step(120);
    Cloud::clockAhead = -23 * hour;
    restUntil(monday + TimeSpan::hours(44));
    EXPECT_NEAR(secondsPast(monday + TimeSpan::hours(21)), 2, 1.2);
    EXPECT_TRUE(GameUtilities::IsTimeMisMatched());
    EXPECT_EQ(counted, 2);

    Device::steer("offline");  // as at a start the device's time will do until the cloud is there
    restUntil(monday + TimeSpan::hours(68));
    EXPECT_NEAR(secondsPast(monday + TimeSpan::hours(68)), 2, 1.2);
    Device::steer("online");
    step(360);
    EXPECT_NEAR(secondsPast(monday + TimeSpan::hours(45)), 8, 1.2);
}

TEST(DateTime, ReadsAndWrites) {
    EXPECT_EQ(DateTime::of(2024, 2, 29, 23, 5, 9).text(), "02/29/2024 23:05:09");
    EXPECT_EQ(DateTime::parse("2/9/2024 3:05:09"), DateTime::of(2024, 2, 9, 3, 5, 9));
    EXPECT_EQ(DateTime::parse("12/31/2024").dayOfYear(), 366);
    EXPECT_EQ(DateTime::of(1970, 1, 1).ticks, 621'355'968'000'000'000);
    for (auto wrong :
         {"", "soon", "13/01/2024", "02/30/2024", "1/1/2024 24:00:00", "1/1/2024 10", "1/1/2024 1:2:3x", "-1/1/2024"})
        EXPECT_THROW(DateTime::parse(wrong), std::invalid_argument) << wrong;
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
    EXPECT_EQ(told, "no yes no ");

    Device::steer("version 1.1.0");
    clock.run(StoreVersion::WriteUpdateVersion());  // only a tester's build may: all players read that document
    step(20);
    auto version = Cloud::get("UpdateVersionRoot/Version");
    step(20);
    EXPECT_EQ(version.result().document.text("Ios_Version"), "3");
    EXPECT_EQ(version.result().document.text("Android_Version"), CheckQOR_STORE::IsTester() ? "1.1.0" : "1.0.0");
}
