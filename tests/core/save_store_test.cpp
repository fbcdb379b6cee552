/*
 * Tests MyDB, which keeps balances, rewards and timers in SPrefs and announces changes of whole
 * numbers. The fixture starts with empty preferences in memory and the clock at noon, and listens
 * to the balance event; a test then calls MyDB and compares told() with the changes it expects. As
 * told() also empties the list, each comparison covers only what happened since the one before.
 * Timers are stored as the text of their end, so the tests move the device clock instead of
 * waiting.
 */
#include "core/save/save_store.h"

#include <gtest/gtest.h>

#include "core/save/secure_store.h"
#include "core/services/cloud_start.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/reward.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"

namespace {

constexpr int64_t noonMicroseconds = 1'772'452'800'000'000;  // 2 March 2026, 12:00

struct SaveStore : testing::Test {
    std::vector<std::string> changes;
    SaveStore() {
        Preferences::open(":memory:");
        steerDeviceClock(noonMicroseconds);
        MyDB::OnGameBalanceChanceEvent.add([this](const BalanceChange& change) {
            // Reading the stored value during the event shows whether listeners are told while the
            // old one is still in place.
            changes.push_back((change.increased ? "+" : "-") + std::to_string(change.amount) + " " + change.key +
                              " from " + std::to_string(SPrefs::GetInt(change.key)));
        });
    }
    std::string told() {
        std::string all;
        for (auto& change : std::exchange(changes, {})) all += change + "; ";
        return all;
    }
    // Negative once the end has passed. The stored text has to be a date, since parse() throws on
    // others.
    static double minutesLeft(const char* timer) {
        return (DateTime::parse(SPrefs::GetString(timer)) - GameUtilities::Now()).inMinutes();
    }
};

}  // namespace

TEST_F(SaveStore, TellsOfIntsBeforeItWritesThem) {
    SPrefs::SetInt("n", 7);
    MyDB::SETDATA("n", 10);
    MyDB::SETDATA("n", 4);
    // Writing the same number still raises the event, as a decrease by 0.
    MyDB::SETDATA("n", 4);
    EXPECT_EQ(told(), "+3 n from 7; -6 n from 10; -0 n from 4; ");
    // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    MyDB::SETDATA("n", 2.5);
    EXPECT_EQ(SPrefs::GetInt("n"), 2);
    MyDB::SETDATA("n", 3.5);
    EXPECT_EQ(SPrefs::GetInt("n"), 4);
    told();
    MyDB::SETDATA("s", 12, GetTypeClass::StringType);
    MyDB::SETDATA("f", 0.25, GetTypeClass::FloatType);
    // told() adds nothing to the 12, because strings and floats are written without the event.
    EXPECT_EQ(SPrefs::GetString("s") + told(), "12");
    EXPECT_EQ(SPrefs::GetFloat("f"), 0.25f);
}

TEST_F(SaveStore, FirstRunDefaults) {
    Scenes::root().build("Database", [](Node& n) { n.attach<MyDB>(); });
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalDiamonds), 50);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LifeStorage), 5);
    EXPECT_EQ(SPrefs::GetFloat(DBKeys::MusicVolume), 1);
    MyDB::SETDATA(DBKeys::GameTotalCoins, 3);
    Scenes::root().build("Database", [](Node& n) { n.attach<MyDB>(); });  // a second one changes nothing
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 3);
    // Deleting the user's data brings the defaults back without another MyDB being attached.
    GameDelegates::RaiseOnDeleteUserDataInvoke();
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800);
}

TEST_F(SaveStore, BanksRewards) {
    MyDB::SaveRewardData(RewardType::Diamond, 30);  // signed out
    // A reward earned while signed out is booked twice: in the total and, with a minus, under the
    // key's OfflinePrefix name.
    EXPECT_EQ(told(), "+30 GameTotalDiamonds from 0; -30 GameTotalDiamondsOfflinePrefix from 0; ");
    SignInState::IsLoggedIn = FirebaseCommonInitilizer::IsFirebaseInitialized = true;
    MyDB::SaveRewardData(RewardType::Diamond, 5);
    EXPECT_EQ(told(), "+5 GameTotalDiamonds from 30; ");
    EXPECT_EQ(MyDB::GetRewardData(RewardType::Diamond), 35);
    Device::steer("offline");
    MyDB::SaveRewardData(RewardType::AutoServeBooster, 1);
    EXPECT_EQ(told(), "+1 AutoServeBoosterStorage from 0; -1 AutoServeBoosterStorageOfflinePrefix from 0; ");

    // A card counts only while its event runs, so nothing is banked before the flag below is set.
    MyDB::SaveRewardData(RewardType::GoldCard, 1);
    MyDB::SaveRewardData(RewardType::BadFood, 1);
    EXPECT_EQ(told(), "");
    SPrefs::SetString(DBKeys::IsCurretlyRunningEventChefDelivery, "Yes");
    MyDB::SaveRewardData(RewardType::GoldCard, 1);
    EXPECT_EQ(told(), "+1 ChefDeliveryCard2 from 0; ");

    Device::steer("time manual");  // a clock that can't be trusted
    MyDB::SaveRewardData(RewardType::Coin, 50);
    MyDB::SaveRewardData(RewardType::InfiniteHeartTime, 50);
    EXPECT_EQ(told(), "");
    EXPECT_FALSE(SPrefs::HasKey("UnlimitedPlayTimeTimer"));
}

TEST_F(SaveStore, TimersRunAtMostAHundredMinutes) {
    // The time left and the time added are summed and cut at 100: 90 + 30 gives 100, 20 + 30 gives
    // 50. An end in the past counts as nothing left, so -5 and 10 give 10, not 5.
    struct {
        int left, added;
        double expected;
    } cases[] = {{0, 180, 100}, {90, 30, 100}, {20, 30, 50}, {0, 100, 100}, {-5, 10, 10}};
    for (auto [left, added, expected] : cases) {
        SPrefs::SetString("t", left ? (GameUtilities::Now() + TimeSpan::minutes(left)).text() : "");
        MyDB::AddInTimer("t", added, false);
        EXPECT_EQ(minutesLeft("t"), expected) << left << " + " << added;
    }
    // Text that isn't a date counts as expired, and adding to it starts the timer afresh from now.
    SPrefs::SetString("t", "soon");
    EXPECT_TRUE(MyDB::IsTimerExpired("t"));
    MyDB::AddInTimer("t", 7, false);
    EXPECT_EQ(minutesLeft("t"), 7);
}

TEST_F(SaveStore, TimersExpire) {
    EXPECT_TRUE(MyDB::IsTimerExpired("never written"));
    MyDB::AddInTimer("t", 10, false);
    EXPECT_FALSE(MyDB::IsTimerExpired("t"));
    steerDeviceClock(noonMicroseconds + 600'000'000);  // its very end
    EXPECT_TRUE(MyDB::IsTimerExpired("t"));
    // An hour back leaves 70 minutes on the ten-minute timer. A day back leaves 1450, and that
    // counts as expired.
    steerDeviceClock(noonMicroseconds - 3'600'000'000);  // an hour back is forgiven, a day isn't
    EXPECT_FALSE(MyDB::IsTimerExpired("t"));
    steerDeviceClock(noonMicroseconds - 24 * 3'600'000'000);
    EXPECT_TRUE(MyDB::IsTimerExpired("t"));
}

TEST_F(SaveStore, UnlimitedLivesInWords) {
    EXPECT_EQ(MyDB::GetInfLifeTime(), "");
    // Minutes are rounded with halves to the even: 750 seconds are 12.5 and give 12, 810 are 13.5
    // and give 14.
    for (auto [seconds, words] : {std::pair{750, " 12 min"}, {810, " 14 min"}, {0, ""}}) {
        SPrefs::SetString("UnlimitedPlayTimeTimer", (GameUtilities::Now() + TimeSpan::seconds(seconds)).text());
        EXPECT_EQ(MyDB::GetInfLifeTime(), words);
    }
}
