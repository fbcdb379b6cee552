#include "core/state/play_state.h"

#include <gtest/gtest.h>

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/spare/calls.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/reward.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"
#include "steps.h"

namespace {

struct PlayState : testing::Test {
    PlayState() {
        Preferences::open(":memory:");
        SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 6);
        SPrefs::SetInt(DBKeys::LastTruckUnlocked, 2);
        Scenes::root().build("Numbering", [](Node& n) {
            auto& numbering = n.attach<TrucksLevelMaintain>();
            numbering.TruckLevelStart = {0, 4, 8};
            numbering.TruckLevelLimit = {4, 8, 12};
        });
    }
    AlwaysAliveScript& state = Scenes::root().add("PlayState").attach<AlwaysAliveScript>();
};

}  // namespace

TEST_F(PlayState, StaysWithinTheGame) {
    step(130);
    EXPECT_EQ(state.CurrentTruckIndex(), 2);
    state.SetThiscurrentLevel(7);
    EXPECT_EQ(state.GetCurrentTruck_Level_SublevelValues(), (AlwaysAliveScript::Place{2, 3, 0}));
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked), 6);
    state.SetThiscurrentLevel(13);
    EXPECT_EQ(state.ThiscurrentLevel(), 12);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked), 12);
    int told = 0;
    AlwaysAliveScript::TruckIndexChanged.add([&](int restaurant) { told = restaurant; });
    state.ChanceCurrentTruckIndex(5);
    EXPECT_EQ(state.CurrentTruckIndex(), 3);
    EXPECT_EQ(told, 5);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastTruckUnlocked), 3);
}

TEST_F(PlayState, TheNextPlay) {
    state.SetCurrentLevelInfo({.level = 5,
                               .subLevel = 3,
                               .containsKey = true,
                               .noBurn = true,
                               .autoServe = true,
                               .extraShift = true,
                               .buildEvent = true});
    EXPECT_EQ(state.GetCurrentLevel(), (AlwaysAliveScript::Play{5, 3}));
    EXPECT_EQ(GetDiamondsValue(state), 2);
    state.ResetCurrentLevelInfo();
    EXPECT_EQ(state.GetCurrentLevel(), (AlwaysAliveScript::Play{6, 0}));
    EXPECT_TRUE(state.AnyBoosterIsActivated() && state.ThisAutoServeBooster && state.IsBuildEvent);
    EXPECT_FALSE(state.ThisNoBurn || state.ThisContainsKey || state.IsExtraShiftLevel);

    EXPECT_FALSE(state.HasLife());
    SPrefs::SetInt(DBKeys::UnlimitedPlayTime, 1);
    EXPECT_TRUE(state.HasLife());
}

TEST_F(PlayState, WhoIsSignedIn) {
    using enum StaticGameVariables::SignInPlatform;
    SPrefs::SetString("Facebook", "id");
    SPrefs::SetString("Google", " ");
    EXPECT_FALSE(StaticGameVariables::CheckIsLoggedInId(Facebook));
    SPrefs::SetInt(DBKeys::IsNewFormat, 1);
    EXPECT_TRUE(StaticGameVariables::CheckIsLoggedInId(Facebook));
    EXPECT_FALSE(StaticGameVariables::CheckIsLoggedInId(Google));
    SPrefs::DeleteKey("Google");
    EXPECT_FALSE(StaticGameVariables::CheckIsLoggedInId(Facebook));
}

TEST_F(PlayState, DeviceLanguage) {
    for (auto [language, id] : {std::pair{"fr-CA", 1}, {"ja-JP", 13}, {"de-DE", 2}, {"be-BY", 0}, {"pl", 31}}) {
        Device::steer("language " + std::string(language));
        EXPECT_EQ(StaticMethods::GetApplicationCurrentLanguage_ID(), id) << language;
    }
}

TEST(Utilities, SmallConversions) {
    EXPECT_EQ(GameUtilities::HexToColor("#FF8000"), (Color{1, 128 / 255.f, 0, 1}));
    EXPECT_EQ(GameUtilities::HexToColor("0x00000080").a, 128 / 255.f);
    EXPECT_EQ(ColorToHex({1, 128 / 255.f, 0, 0}), "FF8000");
    for (auto [name, shown] : {std::pair{" ", "UserName"},
                               {"Ann", "Ann"},
                               {"abcdefghijklm", "abcdefghijkl"},
                               {"éééééééééééééé", "éééééééééééé"}})
        EXPECT_EQ(GameUtilities::GetPlayerLoginName(name), shown);
    EXPECT_EQ(GameUtilities::GetRemoteConfigRewardAmount(RewardConfigType::RemoteConfigType2, 500), 3);
    EXPECT_EQ(GameUtilities::GetRemoteConfigRewardAmount(RewardConfigType::Default, 500), 500);
    EXPECT_EQ(GameUtilities::GetQuadraticCurvePoint({0, 0}, {5, 9}, {2, 1}, 1.7f), (Vec2{2, 1}));
    EXPECT_EQ(GameUtilities::GetQuadraticCurvePoint({0, 0}, {5, 9}, {2, 1}, 0.5f), (Vec2{3, 4.75f}));
    EXPECT_EQ(GameUtilities::RoundToDigits(2.5f, 0), 2);
    EXPECT_EQ(GameUtilities::RoundToDigits(3.5f, 0), 4);
    EXPECT_EQ(GameUtilities::RoundToDigits(1.25f, 1), 1.2f);
    EXPECT_EQ(GameUtilities::GetSerializedClass<std::vector<int>>("[3, 4]"), (std::vector{3, 4}));
}
