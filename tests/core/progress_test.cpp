/*
 * Tests how progress in each restaurant is kept as JSON text: loaded over several frames, filled
 * up with missing levels, counted and forgotten again. The fixture opens preferences in memory,
 * marks three restaurants as unlocked and numbers four of them, all before a test attaches
 * GameDataSave, because loading depends on both. The tests then act through the records and read
 * the stored text back with saved(), so they pin the format as well as the numbers.
 */
#include "core/save/progress_records.h"

#include <gtest/gtest.h>

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/state/game_events.h"
#include "core/state/restaurant_numbering.h"
#include "platform/doors/preferences.h"
#include "steps.h"

namespace {

struct Progress : testing::Test {
    Progress() {
        Preferences::open(":memory:");
        SPrefs::SetInt(DBKeys::LastTruckUnlocked, 3);
        Scenes::root().build("Numbering", [](Node& n) {
            auto& numbering = n.attach<TrucksLevelMaintain>();
            // Restaurant n owns the levels from its start plus one up to its limit: the second has
            // 5 to 8, the third 9 to 12.
            numbering.TruckLevelStart = {0, 4, 8, 12};
            numbering.TruckLevelLimit = {4, 8, 12, 16};
            numbering.TruckNames = {"a", "b", "c", "d"};
        });
    }
    static GameDataSave& load() {
        auto& records = Scenes::root().add("Records").attach<GameDataSave>();
        // The cap of 20 frames makes a load that never ends fail the expectation below instead of
        // hanging the run.
        for (int frames = 0; !records.IsAllDataLoaded && frames < 20; ++frames) step();
        EXPECT_TRUE(records.IsAllDataLoaded);
        return records;
    }
    static std::string saved(int restaurant) { return SPrefs::GetString("TruckLevels_" + std::to_string(restaurant)); }
};

}  // namespace

TEST_F(Progress, LoadsOneRecordAFrame) {
    auto& records = Scenes::root().add("Records").attach<GameDataSave>();
    step(6);
    EXPECT_FALSE(records.IsAllDataLoaded);
    step();
    EXPECT_TRUE(records.IsAllDataLoaded);
    EXPECT_EQ(records.GameTrucksData.size(), 3);
    EXPECT_EQ(saved(3), R"({"levelsInfo":{"9":0,"10":0,"11":0,"12":0}})");
    EXPECT_EQ(saved(4), "");
}

TEST_F(Progress, CountsSubLevels) {
    auto& records = load();
    // A level holds at most three sublevels, so the fourth save of level 6 leaves it at 3.
    for (int i = 0; i < 4; ++i) records.SaveLevel(6);
    EXPECT_EQ(saved(2), R"({"levelsInfo":{"5":0,"6":3,"7":0,"8":0}})");
    EXPECT_EQ(records.GetTruckData(2)->GetTotalSubLevelsCompleted(), 3);
    EXPECT_FALSE(records.GetTruckData(2)->AreAllLevelCompleted());
    EXPECT_EQ(records.GetTruckData(5), nullptr);
    EXPECT_GT(records.GetUpgradeData(2)->upgradesInfo.size(), 5u);  // the shipped restaurant's own items
    EXPECT_EQ(records.GetItemStatus(2, "none"), -1);
}

// What was reached stays reached, whoever asks and in whatever order.
TEST_F(Progress, NothingReachedIsLost) {
    SPrefs::SetString("TruckLevels_2", R"({"levelsInfo":{"5":3,"6":2}})");  // from before an update added levels
    SPrefs::SetString("TruckLevels_3", "{damaged");
    SPrefs::SetString("TruckLevels_4", R"({"levelsInfo":{"13":1}})");  // not unlocked here: never loaded at launch
    SPrefs::SetString("TruckUpgrades_2", R"({"upgradesInfo":{"pan":2},"unlockedUpgrades":["pan"]})");
    auto& records = load();
    EXPECT_EQ(records.GetTruckData(2)->GetLevelStatus(8), 0);
    EXPECT_EQ(records.GetTruckData(2)->GetLevelStatus(14),
              0);  // another restaurant's level brings none of its levels in
    records.LoadData();
    records.SaveLevel(8);  // also when nobody has asked for it before
    EXPECT_EQ(saved(2), R"({"levelsInfo":{"5":3,"6":2,"7":0,"8":1}})");
    // The unreadable text is kept under a name of its own, so that a fresh record doesn't destroy
    // it.
    EXPECT_EQ(SPrefs::GetString("TruckLevels_3_damaged"), "{damaged");
    EXPECT_EQ(records.GetTruckData(4)->GetLevelStatus(13), 1);
    records.LoadData();
    // Level 5 is already at 3 and can't rise. What counts is that saving in the middle of a load
    // doesn't set level 6 back to 0.
    records.SaveLevel(5);  // while it loads
    EXPECT_EQ(records.GetTruckData(2)->GetLevelStatus(6), 2);
    records.SaveItemUpgrade(2, "pan");
    EXPECT_EQ(SPrefs::GetString("TruckUpgrades_2"), R"({"upgradesInfo":{"pan":3},"unlockedUpgrades":["pan"]})");
}

TEST_F(Progress, IsForgottenOnRequest) {
    auto& records = load();
    records.SaveLevel(10);
    GameDelegates::RaiseOnDeleteUserDataInvoke();
    step(10);
    EXPECT_TRUE(records.IsAllDataLoaded);
    EXPECT_EQ(saved(1), R"({"levelsInfo":{"1":0,"2":0,"3":0,"4":0}})");
    // Level 10 belongs to restaurant 3, whose record must be gone and not be written anew with
    // zeros, unlike that of restaurant 1.
    EXPECT_EQ(saved(3), "");
}
