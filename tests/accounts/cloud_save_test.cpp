/*
 * Plays a save's life between a device and a cloud kept in a file: ids for accounts, merging,
 * payments, deletion, changes of owner or device, and the conversion of old progress. The fixture
 * CloudSave starts the services over empty preferences; a test then puts documents into the cloud,
 * lets frames pass with step() or waits with answerOf(), and compares the preferences with the
 * cloud's fields. Steering the cloud to "fail" and back to "ready" stands for a lost connection. A
 * new save starts with 800 coins, which is where many of the sums below begin.
 */
#include "accounts/cloud_save.h"

#include "accounts/accounts_fixture.h"
#include "accounts/cloud_payments.h"
#include "accounts/data_deletion.h"
#include "accounts/ledger.h"
#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "accounts/save_owner.h"
#include "accounts/sign_in.h"
#include "accounts/spare/other_device.h"
#include "accounts/unique_id.h"
#include "core/save/progress_records.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/sign_in_state.h"
#include "full_disk.h"
#include "map/restaurants/keys.h"
#include "platform/doors/sign_in.h"

namespace {

using Save = LoginServerReadWriteController;
// The 7 is the id that signIn() writes, so documents put here belong to that player.
const std::string global = "SaveUserDataRoot/7/Data/GlobalData", mappings = "UniqueIDPlatformRootNewTST/";

struct CloudSave : WithAccounts {
    CloudSave() {
        startServices();
        SignInSteps::migrateKeys();
    }
    // Writes the signed-in state straight into the preferences, without the id service: no account
    // is mapped to 7 unless a test puts that there itself.
    static void signIn() {
        SPrefs::SetString(DBKeys::Login_UserID, "7");
        SPrefs::SetString("Google", "maya");
        SignInState::IsLoggedIn = true;
    }
    // Gives an empty string when there is no answer from the cloud, so a failed lookup can't pass
    // for an id.
    static std::string idFor(const char* platform, const char* account, const char* address = "") {
        const auto player = answerOf(FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(platform, account, address));
        return player ? player->id : "";
    }
};
using OldProgress = WithAccounts;

}  // namespace

TEST_F(CloudSave, AnAccountKeepsItsIdAndGetsNobodyElses) {
    // The counter holds the next free id. 9 goes to the first account, 10 to the second and 11 to
    // the stranger at the end, which leaves 12.
    put("UniqueIDRoot/UniqueIDDoc", {{"UniqueIDDocName", 9}});
    EXPECT_EQ(idFor("Google", "maya"), "9");
    EXPECT_EQ(idFor("Google", "tom"), "10");
    EXPECT_EQ(idFor("Google", "maya"), "9") << "an account brings the player that it has";
    EXPECT_EQ(fieldsOf(mappings + "10")["Google"], Json::array({"tom"}));

    ASSERT_TRUE(answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, "maya", "maya@example.com")));
    EXPECT_EQ(idFor("Facebook", "fb-1"), "9") << "the social network joins who is signed in";
    EXPECT_EQ(fieldsOf(mappings + "9")["Facebook"], Json::array({"fb-1"}));
    // Signed out first, so that the next account can't be joined to 9 just because that player is
    // signed in; the address must do it.
    SaveOwner::signOut();
    EXPECT_EQ(idFor("Apple", "apple-1", "maya@example.com"), "9") << "the same person";
    EXPECT_EQ(idFor("Apple", "fb-1", "eve@example.com"), "11") << "another service may know somebody else by that id";

    Cloud::steer("fail");
    // This account has the id 9, but a cloud that fails can't say so. The lookup must not hand out
    // a new id instead, so the counter stays at 12.
    EXPECT_EQ(idFor("Google", "maya"), "");
    EXPECT_EQ(fieldsOf("UniqueIDRoot/UniqueIDDoc")["UniqueIDDocName"], 12);
}

TEST_F(CloudSave, NumbersMergeByTheirKind) {
    // A pending amount is what was spent offline, and negative when it was earned. Money is the
    // cloud's less the pending, but not below the device's: 500 - 100 gives 400, while 350 - 100
    // would be 250 and so stays 300. Earning 20 on top of INT_MAX must not overflow. The highest
    // level takes the larger number, the streak keeps the device's 5, and the last played level
    // takes the cloud's 1.
    struct {
        const char* key;
        int cloud, local, pending, merged;
    } cases[] = {{"GameTotalCoins", 500, 300, 100, 400},    {"GameTotalCoins", 350, 300, 100, 300},
                 {"GameTotalDiamonds", 500, 520, -20, 520}, {"GameTotalCoins", INT_MAX, 5, -20, INT_MAX},
                 {"LastHighestLevelUnlocked", 4, 9, 0, 9},  {"LastHighestLevelUnlocked", 12, 9, 0, 12},
                 {"DailyRewardStreak", 1, 5, 0, 5},         {"LastPlayedLevel", 1, 5, 0, 1}};
    signIn();  // what was spent offline was the account's
    for (auto& it : cases) {
        SPrefs::SetInt(it.key, it.local);
        SPrefs::SetInt(it.key + std::string("OfflinePrefix"), it.pending);
        SPrefs::DeleteKey(Ledger::key);  // they meet for the first time
        SaveMerge::hear({}, {{it.key, it.cloud}});
        // The pointer difference names the row of the table that failed.
        EXPECT_EQ(SPrefs::GetInt(it.key), it.merged) << &it - cases;
        // Used up by the merge; left standing, it would be taken off again at the next one.
        EXPECT_EQ(SPrefs::GetInt(it.key + std::string("OfflinePrefix")), 0);
    }
    SPrefs::DeleteKey(Ledger::key);
    SPrefs::SetString(DBKeys::KeysOfLevels, "of the device that is further");
    // The cloud's empty list comes with a LastTruckUnlocked of 0, and must not wipe out the keys
    // of a device that has got further.
    SaveMerge::hear({}, {{"LastTruckUnlocked", 0}, {"KeysOfLevels", "[]"}});
    EXPECT_EQ(SPrefs::GetString(DBKeys::KeysOfLevels), "of the device that is further");
}

TEST(SavedKeys, HaveOneRowEachAndSoHasTheirRun) {
    for (const SavedKey& it : SavedKey::rows()) {
        // Compares addresses: if two rows had the same key, find() could give back only one of
        // them, and the other would fail here.
        EXPECT_EQ(SavedKey::find(it.key), &it) << it.key;
        const SavedKey* teller = it.toldBy.empty() ? nullptr : SavedKey::find(it.toldBy);
        // A row that is told by another needs that other to exist and to stand on its own, so the
        // chain is one step long at most.
        EXPECT_TRUE(it.toldBy.empty() || (teller && teller->toldBy.empty())) << it.key;
    }
    for (const char* key : {"GameTotalCoins", "GameTotalCoinsOfflinePrefix", "10CandyStore", "Sub_Step_001_02"})
        EXPECT_TRUE(SavedKey::hasRow(key)) << key;
    // The beginning or a part of a known key isn't enough, nor is a bare number.
    for (const char* key : {"GameTotal", "NewCandyStore", "Step", "7"}) EXPECT_FALSE(SavedKey::hasRow(key)) << key;
}

TEST_F(CloudSave, RecordsMergeAndADamagedFieldSpoilsOnlyItself) {
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 3);
    SPrefs::SetString("TruckLevels_1", R"({"levelsInfo":{"1":1,"2":0,"3":0}})");
    SPrefs::SetString("TruckUpgrades_1", R"({"upgradesInfo":{"a":2,"b":0},"unlockedUpgrades":["a"]})");
    // A null is no amount and must not be read as 0; the balance is still 800 at the end.
    SaveMerge::hear({}, {{"GameTotalCoins", nullptr}});
    SaveMerge::mergeRestaurants(
        {{"TruckLevels_2", "{broken"},
         {"TruckUpgrades_2", R"({"upgradesInfo":{"a":"two"}})"},
         {"TruckLevels_999", R"({"levelsInfo":{}})"},
         {"TruckLevels_1", R"({"levelsInfo":{"1":3,"2":0,"4":2}})"},
         {"TruckUpgrades_1", R"({"upgradesInfo":{"a":1,"b":3,"c":1},"unlockedUpgrades":["b","a"]})"}});
    // Level 1 takes the larger of 1 and 3. Level 2 is 0 on both sides but lies below level 3, the
    // highest unlocked, and comes out as the second entry of the key list plus one. Level 3 stays
    // 0, and level 4, which the device's record doesn't have, is left out.
    EXPECT_EQ(SPrefs::GetString("TruckLevels_1"),
              R"({"levelsInfo":{"1":3,"2":)" + std::to_string(GameKeys::readList()[1] + 1) + R"(,"3":0}})");
    // Again the larger number for each upgrade: 2 against 1 for a, 0 against 3 for b. The unknown
    // c is dropped, and the unlocked ones are joined without a double a.
    EXPECT_EQ(SPrefs::GetString("TruckUpgrades_1"), R"({"upgradesInfo":{"a":2,"b":3},"unlockedUpgrades":["a","b"]})");
    // Broken text, a word in place of a number and a restaurant that doesn't exist leave no key
    // behind, and don't keep the other records from merging.
    for (const char* key : {"TruckLevels_2", "TruckUpgrades_2", "TruckLevels_999"}) EXPECT_FALSE(SPrefs::HasKey(key));
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800);
}

TEST_F(CloudSave, ARecordBringsNothingFromARunBeforeThisOne) {
    const std::string timer = "ChefEndlessTreasureEventTimerKey";
    SPrefs::SetString(DBKeys::EndlessTreasureEndDate, "04/01/2020 00:00:00");
    // The record's end date lies a month before that of the device's run, so its timer belongs to
    // an earlier run and must not come along either.
    SaveMerge::mergeRecord({{DBKeys::EndlessTreasureEndDate, "03/01/2020 00:00:00"}, {timer, "02/28/2020 00:00:00"}});
    EXPECT_EQ(SPrefs::GetString(DBKeys::EndlessTreasureEndDate), "04/01/2020 00:00:00");
    EXPECT_FALSE(SPrefs::HasKey(timer));
}

TEST_F(CloudSave, ADamagedAmountIsWhatItLastWas) {
    signIn();
    SaveMerge::hear({}, {{"GameTotalCoins", 900}});
    // INT_MIN is tried as well because it has no positive counterpart in an int, so careless
    // arithmetic on it would overflow.
    for (int damaged : {-5, INT_MIN}) {
        for (const char* key : {DBKeys::GameTotalCoins, DBKeys::LifeStorage}) SPrefs::SetInt(key, damaged);
        SaveMerge::mendAmounts();
        // The coins go back to the 900 last heard from the cloud, while the lives, which that
        // message didn't mention, come back as 5.
        EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 900);
        EXPECT_EQ(SPrefs::GetInt(DBKeys::LifeStorage), 5);
    }
}

// Also a guest's, with what was bought since the last claim.
TEST_F(CloudSave, ADamagedCountOfBoostersIsWhatItWasAMomentAgo) {
    Scenes::lasting().add("Accounts").attach<Save>();
    // Run once while the amounts are still good, before anything is damaged.
    SaveMerge::mendAmounts();
    const int before = SPrefs::GetInt(DBKeys::MagicBoosterStorage);
    MyDB::ChangeBalance(DBKeys::MagicBoosterStorage, 3);
    // Two and a half seconds in which the attached service can take note of the three new
    // boosters; the mended count must include them.
    step(150);
    SPrefs::SetInt(DBKeys::MagicBoosterStorage, -5);
    SaveMerge::mendAmounts();
    EXPECT_EQ(SPrefs::GetInt(DBKeys::MagicBoosterStorage), before + 3);
}

TEST_F(CloudSave, TheGameTellsAndHearsByItselfAndALostWriteGivesNothingBack) {
    // Counted in frames, as step() takes them.
    constexpr int seconds = 60;
    signIn();
    Scenes::lasting().add("Accounts").attach<Save>();
    // Gives the cloud the starting 800, so that the 100 spent next has something to be taken from.
    answerOf(Save::DoFullSyncWriteAll({}));
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -100);
    GameDataSave::instance->SaveItemUpgrade(1, "frypan");
    step(3 * seconds);
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 700);
    EXPECT_EQ(fieldsOf("SaveUserDataRoot/7/Data/TruckDoc_1")["TruckUpgrades_1"], SPrefs::GetString("TruckUpgrades_1"));

    // Stands for another device that has played on; this one must pick up both numbers without
    // being told to.
    put(global, {{"GameTotalCoins", 900}, {"LastHighestLevelUnlocked", 5}});
    step(5 * seconds);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 900);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked), 5);

    Cloud::steer("fail");
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -250);
    step(3 * seconds);
    EXPECT_FALSE(Save::isAnswering());
    Cloud::steer("ready");
    step(11 * seconds);
    // 900 - 250, on both sides. Getting 900 would mean that the failed write had given the coins
    // back, and 400 that it was counted twice.
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 650);
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 650);
}

TEST_F(CloudSave, ACloudThatWasRestoredTakesNothingBack) {
    signIn();
    answerOf(Save::DoFullSyncWriteAll({}));
    const std::string ledger = "SaveUserDataRoot/7/Data/Ledger";
    // The ledger is saved together with the amounts, as a restored cloud would bring back both
    // from the same moment.
    const Json backup = fieldsOf(global), itsLedger = fieldsOf(ledger);
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, 500);
    EXPECT_TRUE(answerOf(Save::WriteAllDataToServer()));
    put(global, backup);
    put(ledger, itsLedger);
    // The cloud says 800 again, but the device knows of 500 more. The second read shows that they
    // aren't added once more.
    for (int twice = 0; twice < 2; ++twice) EXPECT_TRUE(answerOf(Save::ReadAllDataFromServer()));
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 1300);
}

// Killed after the write: no screen is there when it is settled. What the cloud hasn't heard of never happened.
TEST_F(CloudSave, WhatHeldInTheCloudIsSettledOnceAtALaterStart) {
    signIn();
    const struct {
        const char *kind, *note;
    } payments[] = {
        {"HelpForTeam", ""},        {"PassGift", ""},      {"InboxRewards", R"([{"SelectRewardType":0,"Amount":40}])"},
        {"FoundedTeam", ""},        {"CollectedLife", ""}, {"RestTime", "AskHeart_Timer"},
        {"PassGiftForTeam", "TZSP"}};
    Json noted = Json::object(), marks = Json::object();
    for (auto& [kind, note] : payments) {
        // Each payment is noted twice, and only the first of the pair gets a mark in the cloud
        // below. If the "_lost" one were paid too, the sums would come out too high.
        noted[kind] = noted[std::string(kind) + "_lost"] = {{"kind", kind}, {"note", note}};
        marks[kind] = true;
    }
    SPrefs::SetString("CloudPayments", jsonText(noted));
    SPrefs::SetBool("seasonPassTeamGiftOwedTZSP", true);
    SPrefs::SetInt(DBKeys::LifeStorage, 2);
    const int coins = SPrefs::GetInt(DBKeys::GameTotalCoins), diamonds = SPrefs::GetInt(DBKeys::GameTotalDiamonds);

    Cloud::steer("fail");
    // Without an answer the marks can't be read, so nothing may be paid or dropped yet.
    EXPECT_FALSE(answerOf(CloudPayment::settleOpen()));
    Cloud::steer("ready");
    put("SaveUserDataRoot/7/Data/Payments", marks);
    // The second round must change nothing: the same totals, and nothing left to settle. The 40 is
    // the amount in the inbox note; the notes of the last two kinds name the timer that is set and
    // the end of the key that is removed.
    for (int twice = 0; twice < 2; ++twice) {
        EXPECT_TRUE(answerOf(CloudPayment::settleOpen()));
        EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), coins + 100 + 250 + 40);
        EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalDiamonds), diamonds - 5);
        EXPECT_EQ(SPrefs::GetInt(DBKeys::LifeStorage), 3);
        EXPECT_TRUE(SPrefs::HasKey("AskHeart_Timer"));
        EXPECT_FALSE(SPrefs::HasKey("seasonPassTeamGiftOwedTZSP"));
        EXPECT_FALSE(CloudPayment::anyToSettle());
    }
}

TEST_F(CloudSave, WhatAFullDiskCannotNoteIsNotClaimed) {
    // A real folder, since preferences held in memory have no disk that could be full.
    Preferences::open(folder.path);
    static const CloudPayment gift{"gift", [](const std::string&) {}};
    static int claims = 0;
    const FullDisk disk;
    // The note on the device has to come before the claim in the cloud: were the game killed in
    // between, a claim without a note could not be settled later. So with no room for the note the
    // claim must not even start.
    EXPECT_FALSE(answerOf(gift.dueWith([](const PaymentMark&) -> Task<bool> { co_return ++claims > 0; })));
    EXPECT_EQ(claims, 0);
    EXPECT_FALSE(CloudPayment::anyToSettle());
}

TEST_F(CloudSave, AnotherAccountInheritsNothingAndTheLastOneLosesNothing) {
    auto signInAs = [](const char* who) { return answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, who)); };
    SPrefs::SetInt(DBKeys::MultiLagSelect, 1);
    ASSERT_TRUE(signInAs("maya"));
    const std::string maya = Save::UserID();
    // The owner's account goes from 800 to 5800 and is written. The 300 spent while the cloud
    // fails makes 5500, and the 500 spent after signing out makes 5000 on the device.
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, 5000);
    SPrefs::SetInt(DBKeys::LastHighestLevelPlayed, 30);
    ASSERT_TRUE(answerOf(Save::WriteAllDataToServer()));
    Cloud::steer("fail");
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -300);
    SaveOwner::signOut();
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -500);

    // The 300 hasn't reached the cloud yet, so letting another account in now would lose it. The
    // refusal leaves the device as it was.
    EXPECT_FALSE(signInAs("tom")) << "what is maya's would be lost";
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 5000);
    Cloud::steer("ready");
    ASSERT_TRUE(signInAs("tom"));
    EXPECT_NE(Save::UserID(), maya);
    // The second player begins with a new save's 800 coins and no levels, but keeps the setting
    // that belongs to the device.
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelPlayed), 0);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::MultiLagSelect), 1) << "the device speaks as before";
    EXPECT_TRUE(SignInState::IsLoggedIn);

    SaveOwner::signOut();
    ASSERT_TRUE(signInAs("maya"));
    answerOf(Save::ReadAllDataFromServer());
    // 5800 - 300: what was spent before signing out has been kept for the owner, and what a guest
    // spent afterwards isn't charged to them.
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 5500) << "the 500 may be tom's";
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelPlayed), 30);
}

TEST_F(CloudSave, ASignInSettlesAWaitingDeletionFirst) {
    put(global, {{"GameTotalCoins", 5000}});
    put(mappings + "7", {{"Google", Json::array({"maya"})}});
    SPrefs::SetString(DataDeletion::pendingKey, "7");
    // The account is still mapped to 7 when the sign-in starts. The deletion has to take that
    // mapping away first, or the player would be given the id whose data is about to go.
    EXPECT_TRUE(answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, "maya")));
    EXPECT_FALSE(DataDeletion::isPending());
    EXPECT_TRUE(fieldsOf(global).empty());
    // With the mapping gone the account counts as new and gets the first id of an untouched
    // counter.
    EXPECT_EQ(Save::UserID(), "1");
}

TEST_F(CloudSave, WhoDeletesTheirDataTakesNothingFromOthersOnTheDevice) {
    auto offered = [](const std::string& name) {
        SignIn::steer("account " + name);
        return SignIn::remember(SignInService::google);
    };
    const Account maya = offered("Maya Cook"), ben = offered("Ben");
    // Ties player 7 to the first account only; the second one is merely known on the same device.
    put(mappings + "7", {{"Google", Json::array({maya.email})}});
    SPrefs::SetInt(DBKeys::GameTotalCoins, 5000);
    SPrefs::SetString(SaveOwner::asideKey, R"({"ben":{}})");

    DataDeletion::begin("7");
    EXPECT_TRUE(answerOf(DataDeletion::carryOut()));
    EXPECT_TRUE(fieldsOf("DeviceAccounts/" + maya.id).empty());
    EXPECT_EQ(fieldsOf("DeviceAccounts/" + ben.id)["Name"], "Ben");
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800);
    // The save set aside for the other player has to outlive the reset that takes the coins back
    // to 800.
    EXPECT_EQ(SPrefs::GetString(SaveOwner::asideKey), R"({"ben":{}})");
}

// On a server the login keeps its id. This device was offline while the player deleted all on another one and played
// on.
TEST_F(CloudSave, ADeletedLifeDoesntComeBackIntoTheNextOne) {
    signIn();
    Scenes::lasting().add("Accounts").attach<Save>();
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, 5000);
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 30);
    ASSERT_TRUE(answerOf(Save::WriteAllDataToServer()));
    answerOf(Save::ReadAllDataFromServer());
    // Does what the deletion on the other device would have done: documents are removed, a young
    // save is put in place of the old one, and Beginning marks the new start under the same id.
    for (const char* document : {"TruckDoc_1", "Ledger"})
        cloud.commit(CloudBatch().remove(std::string("SaveUserDataRoot/7/Data/") + document));
    put(global, {{"GameTotalCoins", 850}, {"LastHighestLevelUnlocked", 2}});
    put("SaveUserDataRoot/7/Data/Beginning", {{"Began", "anew"}});

    // Earned on top of the deleted life's 5800. It must neither be added to the 850 nor carry the
    // old level 30 back.
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, 10);
    answerOf(Save::WriteGlobalDataToServer());
    // Five seconds for the attached service to notice the new beginning and take over its numbers
    // without signing the player out.
    step(300);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 850);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked), 2);
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 850);
    EXPECT_EQ(fieldsOf(global)["LastHighestLevelUnlocked"], 2);
    EXPECT_TRUE(SignInState::IsLoggedIn);
}

TEST_F(CloudSave, AWaitingDeletionSparesTheSameIdInAnotherCloud) {
    put(global, {{"GameTotalCoins", 5000}});
    // The deletion is noted while the device counts itself to another cloud, so its 7 isn't the 7
    // whose coins are put above.
    Preferences::set("device/cloud", "another");
    Cloud::steer("fail");
    DataDeletion::begin("7");
    // The cloud fails for these two seconds, and the deletion must still be waiting afterwards.
    step(120);
    Cloud::steer("ready");
    ASSERT_TRUE(DataDeletion::isPending());
    ASSERT_TRUE(answerOf(SaveOwner::learnId()));
    // It reports success and still must not touch the player of the same number here.
    EXPECT_TRUE(answerOf(DataDeletion::carryOut()));
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 5000);
}

// There "1" is somebody else.
TEST_F(CloudSave, AnotherCloudKnowsTheOwnerByTheirAccounts) {
    ASSERT_TRUE(answerOf(SaveOwner::learnId()));
    ASSERT_TRUE(answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, "maya")));
    EXPECT_EQ(SaveOwner::id(), "1");
    SaveOwner::signOut();
    // Prepares a second cloud in which 1 already belongs to another account and 2 is the next free
    // id.
    DirectCloud(folder.path + "/other.db")
        .commit(CloudBatch()
                    .set(mappings + "1", {{"Google", Json::array({"tom"})}})
                    .set("UniqueIDRoot/UniqueIDDoc", {{"UniqueIDDocName", 2}}));
    // In the second cloud the owner has to get 2, found by account and not by number; back in the
    // first one they are 1 again.
    for (auto [file, id] : {std::pair{"/other.db", "2"}, {"/cloud.db", "1"}}) {
        Cloud::open(folder.path + file, false);
        ASSERT_TRUE(answerOf(SaveOwner::learnId()));
        EXPECT_EQ(SaveOwner::id(), id);
    }
}

// Who sets up a new computer takes the old one's folder along. A guest signs in there first.
TEST_F(CloudSave, ACopiedSaveIsAnotherDevices) {
    const std::string places[] = {folder.path + "/old", folder.path + "/new"};
    Preferences::open(places[0]);
    SPrefs::SetInt(DBKeys::GameTotalCoins, 500);
    Ledger::update();
    // Closed before the folder is copied, so that the copy is of a finished save.
    Preferences::close();
    std::filesystem::copy(places[0], places[1]);
    Preferences::open(":memory:");
    Ledger::kept();  // the next is another process
    for (const std::string& place : {places[1], places[0]}) {
        Preferences::open(place);
        MyDB::ChangeBalance(DBKeys::GameTotalCoins, 50);
        signIn();
        ASSERT_TRUE(answerOf(Save::WriteAllDataToServer()));
    }
    // The 500 that both folders share counts once, and the 50 that each earned counts for itself.
    // If the two passed for one device, the second write would not add to the first.
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 600);
}

// Each attempt gets a frame further than the last, and between them the player wins a level.
TEST_F(CloudSave, ASignInThatIsCutOffAnywhereLosesNothingOnEitherSide) {
    put(mappings + "7", {{"Google", Json::array({"maya"})}});
    put(global, {{"LastHighestLevelUnlocked", 30}, {"GameTotalCoins", 5000}});
    SPrefs::SetInt(DBKeys::GameTotalDiamonds, 77);
    // Goes on until an attempt gets far enough to bring the 77 diamonds into the cloud; the limit
    // of 60 keeps a sign-in that never succeeds from looping for good.
    for (int frames = 0; fieldsOf(global)["GameTotalDiamonds"] != 77; ++frames) {
        ASSERT_LT(frames, 60);
        Task<> signingIn = DoFullSyncOnSignIn(SignInPlatform::Google, "maya");
        step(frames);
        // Cuts the connection at exactly this frame, and gives the sign-in a second and a half to
        // give up.
        Cloud::steer("fail");
        step(90);
        Cloud::steer("ready");
        // A level won right after the cut triggers a write, which is the moment when a
        // half-finished sign-in could overwrite the account with the device's lower numbers.
        Save::LevelComplete_WriteToServerCall();
        step(20);
        EXPECT_TRUE(signingIn.done());
        // Either wholly signed in as 7 or not at all; an id without the sign-in would send writes
        // to an account that was never merged.
        EXPECT_EQ(Save::UserID(), SignInState::IsLoggedIn ? "7" : "") << frames;
        EXPECT_EQ(fieldsOf(global)["LastHighestLevelUnlocked"], 30) << frames;
        EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 5000) << frames;
        EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalDiamonds), 77) << frames;
    }
    EXPECT_TRUE(answerOf(Save::ReadAllDataFromServer()));
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked), 30);
}

TEST_F(CloudSave, KnowsWhetherAnotherDeviceHoldsTheAccount) {
    put("SaveUserDataRoot/7/Data/LogInDevice", {{"LogInDevice_Id", "another"}});
    EXPECT_TRUE(answerOf(CheckMultipleLogin("7")));
    answerOf(WriteDeviceIDOnServer("7"));
    // Player 8 has no device on record, and 7 now has this one, so neither counts as held
    // elsewhere.
    EXPECT_FALSE(answerOf(CheckMultipleLogin("8")) || answerOf(CheckMultipleLogin("7")));
}

TEST_F(OldProgress, IsConvertedOnceEvenAfterAKill) {
    for (auto [key, value] :
         {std::pair{"LastHighestLevelUnlocked", "45"}, {"GameTotalCoins", "123"}, {"TwoXBoosters", "4"}})
        Preferences::set(key, value);
    Node* killed = copyTemplate("Services/OldProgress");
    // The first converter is stopped just after the database was reset. The one that
    // startServices() brings must still find the old values and do the whole work.
    MyDB::ResetDatabase();
    killed->destroy();
    step();

    startServices();
    int restaurant = TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(45);
    // Level 45 was unlocked, so 44 are completed, with 44 keys, and level 44 has the status of its
    // entry in the key list, at index 43, plus one.
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelCompleted), 44);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastTruckUnlocked), restaurant);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::BoxKeyCounter), 44);
    EXPECT_EQ(GameDataSave::instance->GetTruckData(restaurant)->GetLevelStatus(44), GameKeys::readList()[43] + 1);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::TwoXBoosterStorage), 4);
    // Old coins are noted as earned offline, hence the minus: at the first meeting with a cloud
    // they are added to its amount.
    EXPECT_EQ(SPrefs::GetInt("GameTotalCoinsOfflinePrefix"), -123);
    SPrefs::SetInt(DBKeys::GameTotalCoins, 5);
    // A third converter must leave the 5 alone; converting again would bring the old coins back.
    copyTemplate("Services/OldProgress");
    step(5);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 5);
}
