// The operator's migration, on a file or, with BRISOLO_TEST_SERVER, on that server.
#include "devtools/migration.h"

#include <gtest/gtest.h>

#include <sstream>

#include "accounts/unique_id.h"
#include "platform/json.h"
#include "temporary_folder.h"

namespace {

using Tool = UserDataMigrator;
// Plain strings, so that + can join them with a document's id.
const std::string oldUsers = Tool::OldLBDataPath, newUsers = Tool::NewTSTLBDataPath,
                  oldMap = Tool::UniqueIDPlatformRoot, newMap = Tool::UniqueIDPlatformRoot_NewTST;

struct Migration : testing::Test {
    TemporaryFolder folder;
    // Null unless the variable is set; cloud then uses a database file in the temporary folder.
    // Members are initialised in this order, so folder and server have to stand before cloud, and
    // the folder outlives the database inside it.
    const char* server = std::getenv("BRISOLO_TEST_SERVER");
    DirectCloud cloud{server ? server : folder.path + "/cloud.db"};
    std::ostringstream log;
    Tool tool{cloud, log};

    Migration() {
        // A server may still hold what an earlier test or run left there, and leftover ids would
        // shift the ones expected below.
        CloudBatch batch = CloudBatch().remove(FirebaseUniqueIDManager::counter);
        for (auto& collection : {oldUsers, newUsers, oldMap, newMap})
            for (auto& document : cloud.find({collection})) batch.remove(collection + "/" + document.id);
        cloud.commit(batch);
    }
    void put(const std::string& path, const char* fields) { cloud.commit(CloudBatch().set(path, parseJson(fields))); }

    // "7:Ann 8:Bob"
    std::string players() {
        std::string all;
        for (auto& user : cloud.find({newUsers}))
            all += (all.empty() ? "" : " ") + user.id + ":" + user.text("DisplayName");
        return all;
    }
    std::string mapped(const std::string& id) { return jsonText(*cloud.get(newMap + "/" + id).fields); }
    int64_t nextPlayersId() {
        return cloud.takeId(FirebaseUniqueIDManager::counter, FirebaseUniqueIDManager::counterField);
    }
    // The order matters: each step works on what the one before has left in the tool.
    void migrateAll(Tool& with) {
        with.LoadData();
        with.ConvertAllData();
        with.WriteToNewLeaderBoardDataPath();
    }
};

TEST_F(Migration, EverybodyGetsOneIdOfTheirOwnHoweverOftenItRuns) {
    put(oldUsers + "/555", R"({"DisplayName": "Fay", "FBUserID": "555"})");
    put(oldUsers + "/ann@mail.com", R"({"DisplayName": "Ann"})");
    put(oldUsers + "/guest", R"({"DisplayName": "Nobody"})");
    put(oldUsers + "/zoe@mail.com", R"({"DisplayName": "Zoe", "ID": "zoe@mail.com"})");
    put(oldMap + "/4", R"({"Google": ["zoe@mail.com"], "Device": "phone"})");  // carried over last
    put(newMap + "/5", R"({"Google": ["new@mail.com"]})");
    migrateAll(tool);
    // Zoe keeps the 4 of her old mapping. 5 is taken in the new map, so new ids begin at 6 and go
    // to Fay and Ann in the order of their documents. The guest has neither a mail address nor a
    // Facebook id and gets none.
    EXPECT_EQ(players(), "4:Zoe 6:Fay 7:Ann");
    EXPECT_EQ(cloud.get(newUsers + "/4").text("ID"), "4");
    EXPECT_EQ(mapped("4"), R"({"Google":["zoe@mail.com"],"Device":"phone"})");
    EXPECT_EQ(mapped("6"), R"({"Facebook":["555"]})");

    // A name changed since the first run has to survive the second, which may not use up ids
    // either: after 7 the counter still gives 8.
    put(newUsers + "/7", R"({"DisplayName": "Annie"})");
    Tool again(cloud, log);
    migrateAll(again);
    EXPECT_EQ(players(), "4:Zoe 6:Fay 7:Annie");
    EXPECT_EQ(nextPlayersId(), 8);
    EXPECT_EQ(tool.failures + again.failures, 0);
}

TEST_F(Migration, AnIdThatAnotherPlayerHasMeanwhileIsLeftAlone) {
    put(oldUsers + "/ann@mail.com", R"({"DisplayName": "Ann"})");
    put(oldMap + "/1", R"({"Google": ["ann@mail.com"]})");
    put(newMap + "/1", R"({"Google": ["bob@mail.com"]})");
    migrateAll(tool);
    // Id 1 leads to Ann in the old map but to Bob in the new one, so neither the whole run nor
    // this single conversion may write there.
    tool.ConvertToNewUserPath("1");
    EXPECT_EQ(players(), "");
    EXPECT_EQ(tool.failures, 2);
}

TEST_F(Migration, ACopyHasOneSourceAndKeepsItsFields) {
    put(oldUsers + "/a@mail.com", R"({"DisplayName": "First", "ID": "a@mail.com"})");
    put(oldUsers + "/b@mail.com", R"({"DisplayName": "Second", "Slogan": "Hi"})");
    put(oldUsers + "/77", R"({"DisplayName": "Fay"})");
    put(oldMap + "/20", R"({"Google": ["gone@mail.com", "a@mail.com", "b@mail.com"]})");
    put(oldMap + "/30", R"({"Facebook": ["77"]})");
    put(oldMap + "/40", R"({"Google": ["gone@mail.com"]})");
    tool.LoadData();
    tool.LoadAllUsersConversionData();
    tool.AddNewDataForAllConversionDatas();
    EXPECT_EQ(jsonText(*cloud.get(newUsers + "/20").fields), R"({"DisplayName":"First","ID":"a@mail.com"})");

    // 31 has no mapping, and 40 names just an address without a document.
    for (const char* nobody : {"31", "40"}) tool.ConvertToNewUserPath(nobody);
    EXPECT_EQ(players(), "20:First");
    EXPECT_EQ(tool.failures, 2);
    tool.ConvertToNewUserPath("30");
    EXPECT_EQ(players(), "20:First 30:Fay");
    EXPECT_EQ(mapped("30"), R"({"Facebook":["77"]})");
    // The counter follows the highest id copied, 30, and not the 40 that came to nothing.
    EXPECT_EQ(nextPlayersId(), 31);

    tool.ClearAllNewUsersData();
    EXPECT_EQ(players(), "");
    EXPECT_TRUE(cloud.find({newMap}).empty());
    EXPECT_EQ(cloud.find({oldUsers}).size(), 3u);
}

TEST_F(Migration, AFailedWriteIsNoSuccess) {
    // Stands in for loading and converting, so that the write alone is tested, with 2,097,152
    // characters.
    tool.allUserNewPathData.emplace_back().ID = "9";
    tool.allUserNewPathData.back().Slogan = std::string(2 << 20, 'x');  // more than a document may hold
    tool.WriteToNewLeaderBoardDataPath();
    EXPECT_EQ(tool.failures, 1);
    EXPECT_EQ(log.str().find("WriteSuccess"), std::string::npos);
}

}  // namespace
