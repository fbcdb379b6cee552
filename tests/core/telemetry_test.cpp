/*
 * Tests the play records, which are gathered in preferences and then sent as fields of cloud
 * documents that belong to one app version and one user. A test collects entries, lets the Writer
 * send them and reads the documents back. Sending takes some frames, so namesIn() first steps 40
 * of them; recordOf() doesn't and has to be called after it. Several tests also check that the
 * local copy survives until the cloud has the record and is gone afterwards.
 */
#include "core/telemetry.h"

#include "accounts/accounts_fixture.h"
#include "core/state/play_state.h"
#include "core/state/reward.h"
#include "platform/doors/device.h"

namespace {

using Writer = FirebaseTestEventController;
using Levels = FirebaseTestDocFormats;

struct Telemetry : WithAccounts {
    // The version steered below appears here with underscores for its points, and the 7 is the
    // user's id.
    const std::string root = "TestingData/2_1_4/Users/7/";
    Telemetry() {
        Device::steer("version 2.1.4");
        startServices();
        SPrefs::SetString(DBKeys::UserUniqueIDForDataSave, "7");
        SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 9);
        AlwaysAliveScript::instance->ChanceCurrentTruckIndex(1);
    }
    std::string namesIn(const std::string& document) {
        step(40);
        std::string names;
        for (Json fields = fieldsOf(root + document); auto& field : fields.items()) names += field.key() + " ";
        return names;
    }
    Json recordOf(const std::string& document, const std::string& field) {
        // A field holds its record as JSON text, not as nested fields, hence the parse.
        return parseJson(cloud.get(root + document).text(field));
    }
    // Plays one lost attempt. The gems are spent between opening and saving the level's structure,
    // so that they are booked to this level.
    static void fail(int level) {
        Levels::InitLevelStructureOf(level, 1);
        MyDB::ChangeBalance(DBKeys::GameTotalDiamonds, -5);
        TestDocEntryLevelDoc::AddEntryForLevelFailCount(1);
        Levels::SaveCurrentLevelStructure();
    }
};

}  // namespace

TEST_F(Telemetry, ALevelKeepsOneFieldUntilItIsWon) {
    // The cloud has counted ten levels so far, which makes this one number 11, written with four
    // digits.
    put(root + "AutoIncrementLevelRoot/AutoIncrement_Key", {{"TotalPlayedLevel", 10}});
    for (int times = 0; times < 2; ++times) {
        fail(5);
        Writer::WriteLevelData();
        EXPECT_EQ(namesIn("LevelDocRoot/Levels"), "0011>LVLKey_5-1 ");
    }
    // This record is JSON text within JSON text, so it has to be parsed a second time.
    Json record = parseJson(recordOf("LevelDocRoot/Levels", "0011>LVLKey_5-1").get<std::string>());
    // FC counts both failures, whereas USDGems shows the 5 of a single attempt, although each of
    // the two spent 5.
    EXPECT_EQ(record["FC"], 2);
    EXPECT_EQ(record["USDGems"], 5);
    EXPECT_TRUE(record.at("IAP_Buy").is_null());

    Levels::SetLevelCompleteKey(5, 1);
    // A write that fails must leave the record in preferences for the next attempt.
    Cloud::steer("fail");
    Writer::WriteLevelData();
    step(40);
    EXPECT_TRUE(Preferences::has("LVLKey_5-1"));
    Cloud::steer("ready");
    Writer::WriteLevelData();
    // The won level takes the next number, 0012, and leaves the field of its failures in place.
    EXPECT_EQ(namesIn("LevelDocRoot/Levels"), "0011>LVLKey_5-1 0012>LVLKey_5-1 ");
    EXPECT_FALSE(Preferences::has("LVLKey_5-1") || Preferences::has("LVLKey_5-1_Failed"));
}

TEST_F(Telemetry, RecordsGoOnInAnotherDocumentWhenOneIsFull) {
    // Two of these make 800'000 characters. The third would bring the document to 1'200'000 and
    // goes to Rewards_2 instead.
    for (const char* key : {"a", "b", "c"}) {
        Writer::WriteOnFirebaseServer({{key, std::string(400'000, 'x')}}, TestDocDataWriteType::RewardDataWrite);
        step(40);
    }
    EXPECT_EQ(namesIn("RewardDocRoot/Rewards"), "a b ");
    EXPECT_EQ(namesIn("RewardDocRoot/Rewards_2"), "c ");
}

TEST_F(Telemetry, AdsWaitOfflineAndOneInFlightIsKept) {
    auto watch = [] {
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::DiamondAds,
                                                       {{RewardType::Coin, 100}, {RewardType::Diamond, 5}});
    };
    auto complete = [](int level) {
        SPrefs::SetInt(DBKeys::LastHighestLevelCompleted, level);
        Writer::WriteGameWatchAdsData();
    };
    Device::steer("offline");
    watch();
    complete(1);
    Device::steer("online");
    complete(2);
    // No frame has passed since the call before, so that write is still under way. This ad must
    // neither be lost when it ends nor be sent twice.
    watch();
    // The names run from the last level sent to the one completed now. Nothing got through
    // offline, so the second also begins at 0.
    EXPECT_EQ(namesIn("AdsDocRoot/Ads"), "0_1 0_2 ");
    complete(3);
    EXPECT_EQ(namesIn("AdsDocRoot/Ads"), "0_1 0_2 2_3 ");
    Json list = recordOf("AdsDocRoot/Ads", "2_3")["list"];
    EXPECT_EQ(list.size(), 1u);
    EXPECT_EQ(list[0]["Rewards_Granted"], "{(Coin-100),(Diamond-5)}");
}

TEST_F(Telemetry, ACompletedRestaurantSendsItsEconomyAndUpgrades) {
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -30);
    MyDB::SaveRewardData(RewardType::MagicBooster, 2);
    CollectInAppsForTestDoc::BuySuccessIAPForLevelDoc("brisolo.coins.small");
    for (int step : {1, 2}) {
        SPrefs::SetInt(DBKeys::LastTruckUnlocked, 3 - step);  // also in a restaurant that isn't the newest
        TestDocEntryUpgradeDoc::AddEntryForNewUpgrade(1);
        TestDocEntryUpgradeDoc::AddEntryForTo_UP_Items(9, step, "pan", 0, 30, 50, 800);
        TestDocEntryUpgradeDoc::SaveData(1);
    }
    TestDocEntryTruckDoc::AddEntryForTruck(1);
    Writer::WriteGameTrucksData();
    Writer::WriteTruckUpgradesData(1);
    EXPECT_EQ(namesIn("TrucksDocRoot/Trucks"), "TC_1 ");
    Json record = recordOf("TrucksDocRoot/Trucks", "TC_1");
    EXPECT_EQ(record["SpendCoins"], 30);
    EXPECT_EQ(record["EarnedBooster"]["Magic"], 2);
    // The bundle is the last part of the product's name, and 9 is the level the fixture set as
    // highest unlocked.
    EXPECT_EQ(jsonText(record["InAppBuyInLevel"]), R"([{"Level":9,"Bundle":"small"}])");
    // Upgrades saved one at a time gather in one list, so the second stands behind the first.
    EXPECT_EQ(recordOf("TrucksUpgradesDocRoot/TrucksUpgrades", "TC_Upgrade_1")["upgradeList"][1]["UP_No"], 2);
    EXPECT_FALSE(SPrefs::HasKey("TC_1") || SPrefs::HasKey("TC_Upgrade_1"));
}

TEST_F(Telemetry, RewardsAreSummedByFeatureAndDayAndDroppedByAnUpdate) {
    auto give = [](const char* day) {
        GameEventsDataCollect::AddEventRewardData("Dice", {{RewardType::Coin, 10}}, "2.1.4", day, "x");
    };
    AlwaysAliveScript::instance->SetCurrentLevelInfo({.level = 9, .subLevel = 2});
    // The two Mondays share a record with 10 + 10 coins and Tuesday has its own, which makes two
    // records in the level's one field.
    for (const char* day : {"Monday", "Monday", "Tuesday"}) give(day);
    Writer::WriteEventRewardData();
    EXPECT_EQ(namesIn("RewardDocRoot/Rewards"), "ERC_9-2 ");
    Json records = recordOf("RewardDocRoot/Rewards", "ERC_9-2");
    EXPECT_EQ(records.size(), 2u);
    EXPECT_EQ(records[0]["Coins"], 20);
    EXPECT_EQ(records[0]["RewardGrantedString"], ",x,x");
    EXPECT_FALSE(SPrefs::HasKey("TestDocEventsDataKey"));

    give("Monday");
    GameEventsDataCollect::InitOfflineSavedData();
    EXPECT_TRUE(SPrefs::HasKey("All_EventDataKey"));
    // The entry was collected under 2.1.4: starting again with that version keeps it, starting
    // with 2.2.0 drops it.
    Device::steer("version 2.2.0");
    GameEventsDataCollect::InitOfflineSavedData();
    EXPECT_FALSE(SPrefs::HasKey("All_EventDataKey"));
}
