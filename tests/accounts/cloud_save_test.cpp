#include "accounts/cloud_save.h"

#include "accounts/accounts_fixture.h"
#include "accounts/claims.h"
#include "accounts/cloud_payments.h"
#include "accounts/data_deletion.h"
#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "accounts/save_owner.h"
#include "accounts/sign_in.h"
#include "accounts/unique_id.h"
#include "core/save/progress_records.h"
#include "core/services/utilities.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/sign_in_state.h"
#include "full_disk.h"
#include "map/restaurants/keys.h"
#include "platform/doors/sign_in.h"
#include "shell/rewards/claim.h"

namespace {

using Save = LoginServerReadWriteController;
const std::string global = "SaveUserDataRoot/7/Data/GlobalData", mappings = "UniqueIDPlatformRootNewTST/";

struct CloudSave : WithAccounts {
    CloudSave() {
        startServices();
        SignInSteps::migrateKeys();
    }
    static void signIn() {
        SPrefs::SetString(DBKeys::Login_UserID, "7");
        SignInState::IsLoggedIn = true;
    }
    static std::string idFor(const char* platform, const char* account, const char* address = "") {
        const auto player = answerOf(FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(platform, account, address));
        return player ? player->id : "";
    }
};
using OldProgress = WithAccounts;

}  // namespace

TEST_F(CloudSave, AnAccountKeepsItsIdAndGetsNobodyElses) {
    put("UniqueIDRoot/UniqueIDDoc", {{"UniqueIDDocName", 9}});
    EXPECT_EQ(idFor("Google", "maya"), "9");
    EXPECT_EQ(idFor("Google", "tom"), "10");
    EXPECT_EQ(idFor("Google", "maya"), "9") << "an account brings the player that it has";
    EXPECT_EQ(fieldsOf(mappings + "10")["Google"], Json::array({"tom"}));

    ASSERT_TRUE(answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, "maya", "maya@example.com")));
    EXPECT_EQ(idFor("Facebook", "fb-1"), "9") << "the social network joins who is signed in";
    EXPECT_EQ(fieldsOf(mappings + "9")["Facebook"], Json::array({"fb-1"}));
    SaveOwner::signOut();
    EXPECT_EQ(idFor("Apple", "apple-1", "maya@example.com"), "9") << "the same person";
    EXPECT_EQ(idFor("Apple", "fb-1", "eve@example.com"), "11") << "another service may know somebody else by that id";

    Cloud::steer("fail");
    EXPECT_EQ(idFor("Google", "maya"), "");
    EXPECT_EQ(fieldsOf("UniqueIDRoot/UniqueIDDoc")["UniqueIDDocName"], 12);
}

TEST_F(CloudSave, NumbersMergeByTheirKind) {
    struct {
        const char* key;
        int cloud, local, pending, merged;
    } cases[] = {{"GameTotalCoins", 500, 300, 100, 400},    {"GameTotalCoins", 350, 300, 100, 300},
                 {"GameTotalDiamonds", 500, 520, -20, 520}, {"GameTotalCoins", INT_MAX, 5, -20, INT_MAX},
                 {"LastHighestLevelUnlocked", 4, 9, 0, 9},  {"LastHighestLevelUnlocked", 12, 9, 0, 12},
                 {"DailyRewardStreak", 1, 5, 0, 1}};
    for (auto& it : cases) {
        SPrefs::SetInt(it.key, it.local);
        SPrefs::SetInt(it.key + std::string("OfflinePrefix"), it.pending);
        SaveMerge::merge({{it.key, it.cloud}});
        EXPECT_EQ(SPrefs::GetInt(it.key), it.merged) << &it - cases;
        EXPECT_EQ(SPrefs::GetInt(it.key + std::string("OfflinePrefix")), 0);
    }
    SPrefs::SetString(DBKeys::KeysOfLevels, "of the device that is further");
    SaveMerge::merge({{"LastTruckUnlocked", 0}, {"KeysOfLevels", "[]"}});
    EXPECT_EQ(SPrefs::GetString(DBKeys::KeysOfLevels), "of the device that is further");
}

TEST(SavedKeys, HaveOneRowEachAndSoHasTheirRun) {
    for (const SavedKey& it : SavedKey::rows()) {
        EXPECT_EQ(SavedKey::find(it.key), &it) << it.key;
        const SavedKey* teller = it.toldBy.empty() ? nullptr : SavedKey::find(it.toldBy);
        EXPECT_TRUE(it.toldBy.empty() || (teller && teller->toldBy.empty())) << it.key;
    }
    for (const char* key : {"GameTotalCoins", "GameTotalCoinsOfflinePrefix", "10CandyStore", "Sub_Step_001_02"})
        EXPECT_TRUE(SavedKey::hasRow(key)) << key;
    for (const char* key : {"GameTotal", "NewCandyStore", "Step", "7"}) EXPECT_FALSE(SavedKey::hasRow(key)) << key;
}

TEST(SavedKeys, MergeWhatEachSideHasChanged) {
    const std::string season = "seasonPassActiveIDTZSP", keys = "seasonPassCollectedKeyCountTZSP",
                      april = "TZSP#04/01/2026 00:00:00#", may = "TZSP#05/01/2026 00:00:00#";
    const std::string timer = "NoburnTimer", race = "LightningClashDataKey", points = "LightningClashScore",
                      league = "KeyLeagueDataKey", board = "ChefFortuneEventBoardLastSetDate",
                      place = "totalSaleOfferCollectedRewardCount";
    auto claims = [](const char* name, int coins) {
        return jsonText({{"other", {{"GameTotalCoins", 7}}}, {name, {{"GameTotalCoins", coins}}}});
    };
    auto claim = [](const char* name, const char* goods, int64_t amount) {
        return jsonText({{name, {{goods, amount}}}});
    };
    auto caps = [](int count) { return jsonText({{"StartDate", ""}, {"CapCounter", count}}); };
    const std::string receipts = "TeamQuestReceipts";
    auto paid = [](const std::vector<std::string>& quests) {
        Json received;
        for (const std::string& quest : quests) received[quest] = true;
        return jsonText({{"StartDate", 1}, {"received", received}});
    };
    auto of = [](int start, int score, bool claimed) {
        return jsonText({{"StartDate", DateTime::of(2026, 3, 10, start).ticks},
                         {"eventGrpUsers", {{{"ReachScore", score}, {"IsClaimed", claimed}}}}});
    };
    const std::string vip = "vipOfferPlayerDataKeyNew";
    auto pass = [](const char* kind, const char* day) {
        return jsonText({{"OfferType", kind}, {"VIPOfferPurchaseDay", day}, {"lastDailyRewardCollectedDayTime", day}});
    };
    const struct {
        Json known, here, cloud, merged;
    } cases[] = {
        {{{"GameTotalCoins", 500}}, {{"GameTotalCoins", 450}}, {{"GameTotalCoins", 500}}, {{"GameTotalCoins", 450}}},
        {{{"GameTotalCoins", 500}}, {{"GameTotalCoins", 500}}, {{"GameTotalCoins", 700}}, {{"GameTotalCoins", 700}}},
        {{{"GameTotalCoins", 500}}, {{"GameTotalCoins", 450}}, {{"GameTotalCoins", 400}}, {{"GameTotalCoins", 350}}},
        {{{"GameTotalCoins", 500}}, {{"GameTotalCoins", 100}}, {{"GameTotalCoins", 200}}, {{"GameTotalCoins", 0}}},
        // The same has been claimed on both, where it brought 100 and 80; then each another thing; then both the same
        // for a second time.
        {{{"GameTotalCoins", 507}, {"LatestClaims", claims("other", 7)}},
         {{"GameTotalCoins", 607}, {"LatestClaims", claims("Tuesday", 100)}},
         {{"GameTotalCoins", 587}, {"LatestClaims", claims("Tuesday", 80)}},
         {{"GameTotalCoins", 607}}},
        {{{"GameTotalCoins", 507}, {"LatestClaims", claims("other", 7)}},
         {{"GameTotalCoins", 607}, {"LatestClaims", claims("Tuesday", 100)}},
         {{"GameTotalCoins", 587}, {"LatestClaims", claims("Wednesday", 80)}},
         {{"GameTotalCoins", 687}}},
        {{{"GameTotalCoins", 600}, {"LatestClaims", claims("Tuesday", 100)}},
         {{"GameTotalCoins", 700}, {"LatestClaims", claims("Tuesday", 200)}},
         {{"GameTotalCoins", 700}, {"LatestClaims", claims("Tuesday", 200)}},
         {{"GameTotalCoins", 700}}},
        // Free coins, which come every half an hour, just before and just after the clock strikes; then a while later.
        {{{"GameTotalCoins", 500}},
         {{"GameTotalCoins", 700}, {"LatestClaims", claim("free coins~1800~1772571599", "GameTotalCoins", 200)}},
         {{"GameTotalCoins", 700}, {"LatestClaims", claim("free coins~1800~1772571601", "GameTotalCoins", 200)}},
         {{"GameTotalCoins", 700}}},
        {{{"GameTotalCoins", 500}},
         {{"GameTotalCoins", 700}, {"LatestClaims", claim("free coins~1800~1772571599", "GameTotalCoins", 200)}},
         {{"GameTotalCoins", 700}, {"LatestClaims", claim("free coins~1800~1772573399", "GameTotalCoins", 200)}},
         {{"GameTotalCoins", 900}}},
        // The wheel's free spin has brought coins here and diamonds there.
        {{{"GameTotalCoins", 500}, {"GameTotalDiamonds", 50}},
         {{"GameTotalCoins", 600}, {"GameTotalDiamonds", 50}, {"LatestClaims", claim("spin", "GameTotalCoins", 100)}},
         {{"GameTotalCoins", 500}, {"GameTotalDiamonds", 55}, {"LatestClaims", claim("spin", "GameTotalDiamonds", 5)}},
         {{"GameTotalCoins", 500}, {"GameTotalDiamonds", 55}}},
        {{{"ChefFortuneData", caps(1)}},
         {{"ChefFortuneData", caps(3)}},
         {{"ChefFortuneData", caps(3)}},
         {{"ChefFortuneData", caps(5)}}},
        {{}, {{receipts, paid({"1"})}}, {{receipts, paid({"2"})}}, {{receipts, paid({"1", "2"})}}},
        {{{"LifeStorage", 5}}, {{"LifeStorage", 3}}, {{"LifeStorage", 4}}, {{"LifeStorage", 2}}},
        {{{"LifeStorage", 1}}, {{"LifeStorage", 3}}, {{"LifeStorage", 3}}, {{"LifeStorage", 3}}},  // time gave them
        {{{"BoxKeyCounter", 9}}, {{"BoxKeyCounter", 9}}, {{"BoxKeyCounter", 4}}, {{"BoxKeyCounter", 9}}},
        {{{"IsVIP", true}}, {{"IsVIP", true}}, {{"IsVIP", false}}, {{"IsVIP", false}}},
        {{}, {{"IsInviteOnce", 1}}, {{"IsInviteOnce", 0}}, {{"IsInviteOnce", 1}}},
        {{},
         {{vip, pass("DAILY", "03/10/2026")}},
         {{vip, pass("MONTHLY", "03/05/2026")}},
         {{vip, pass("MONTHLY", "03/05/2026")}}},
        // A key that was won here for the team that the player has left elsewhere.
        {{{"ContestsTeamID", "900001"}, {"TeamTournamentScore", 4}},
         {{"ContestsTeamID", "900001"}, {"TeamTournamentScore", 5}},
         {{"ContestsTeamID", "900002"}, {"TeamTournamentScore", 0}},
         {{"ContestsTeamID", "900002"}, {"TeamTournamentScore", 0}}},
        // Both are as far, and one has counted the key: neither goes on putting its own list back.
        {{}, {{"KeysOfLevels", "[1,2]"}}, {{"KeysOfLevels", "[2,0]"}}, {{"KeysOfLevels", "[2,2]"}}},
        {{}, {{timer, "03/02/2026 10:00:00"}}, {{timer, "03/02/2026 09:00:00"}}, {{timer, "03/02/2026 10:00:00"}}},
        // Ten free minutes at ten, and half an hour two minutes later; then the same ten on both.
        {{},
         {{timer, "03/02/2026 10:10:00"}, {timer + "_StartTime", "03/02/2026 10:00:00"}},
         {{timer, "03/02/2026 10:32:00"}, {timer + "_StartTime", "03/02/2026 10:02:00"}},
         {{timer, "03/02/2026 10:40:00"}}},
        {{},
         {{timer, "03/02/2026 10:10:00"},
          {timer + "_StartTime", "03/02/2026 10:00:00"},
          {"LatestClaims", claim("spin", "NoburnTimer", 600 * 10'000'000ll)}},
         {{timer, "03/02/2026 10:12:00"},
          {timer + "_StartTime", "03/02/2026 10:02:00"},
          {"LatestClaims", claim("spin", "NoburnTimer", 600 * 10'000'000ll)}},
         {{timer, "03/02/2026 10:12:00"}}},
        {{{race, of(1, 0, false)}}, {{race, of(1, 3, false)}}, {{race, of(1, 0, true)}}, {{race, of(1, 3, true)}}},
        {{{race, of(1, 0, true)}}, {{race, of(2, 0, false)}}, {{race, of(1, 5, true)}}, {{race, of(2, 0, false)}}},
        {{{race, of(1, 4, true)}, {points, 4}},
         {{race, of(2, 0, false)}, {points, 1}},
         {{race, of(1, 4, true)}, {points, 9}},
         {{race, of(2, 0, false)}, {points, 1}}},
        {{{season, april}, {keys, 300}},
         {{season, april}, {keys, 310}},
         {{season, may}, {keys, 1}},
         {{season, may}, {keys, 1}}},
        {{{season, may}, {keys, 0}},
         {{season, may}, {keys, 5}},
         {{season, may}, {keys, 7}},
         {{season, may}, {keys, 12}}},
        // What has only begun by itself, later the same month, takes nothing back; and a chain that goes round says so.
        {{{board, "03/15/2026 10:00:00"}, {"ChefFortuneData", caps(14)}},
         {{board, "04/15/2026 11:00:00"}, {"ChefFortuneData", caps(0)}},
         {{board, "04/15/2026 10:00:00"}, {"ChefFortuneData", caps(10)}},
         {{board, "04/15/2026 11:00:00"}, {"ChefFortuneData", caps(10)}}},
        {{{place, 9}, {place + "_Rounds", 0}},
         {{place, 0}, {place + "_Rounds", 1}},
         {{place, 9}, {place + "_Rounds", 0}},
         {{place, 0}, {place + "_Rounds", 1}}},
        {{{league, of(1, 0, false)}, {"KeyLeagueScore", 0}},
         {{league, of(2, 5, false)}, {"KeyLeagueScore", 5}},
         {{league, of(1, 3, false)}, {"KeyLeagueScore", 3}},
         {{league, of(1, 3, false)}, {"KeyLeagueScore", 8}}}};
    for (auto& it : cases) {
        auto merged = SavedKey::merged(Runs::named(it.known), Runs::named(it.here), Runs::named(it.cloud));
        for (auto& [name, value] : Runs::named(it.merged)) EXPECT_EQ(merged[name], value) << &it - cases << name;
    }
}

TEST(SavedKeys, ForgetTheClaimsOfWhichAllDevicesHaveHeard) {
    const DateTime today = GameUtilities::Now().date();
    auto kept = [today](int tabletsLastDay) {
        Json claims = {{LatestClaims::heard, {{"tablet", (today - TimeSpan::days(tabletsLastDay)).ticks}}}};
        for (int day = 0; day < 300; ++day)
            claims[std::to_string(day)] = {{LatestClaims::when, (today - TimeSpan::days(day)).ticks}};
        const SavedValues here{{LatestClaims::key, jsonText(claims)}};
        return LatestClaims::in(SavedKey::merged({}, here, here)[LatestClaims::key]).size() - 1;
    };
    EXPECT_EQ(kept(0), 1u);
    EXPECT_EQ(kept(30), 31u);
    EXPECT_EQ(kept(250), 1u) << "nobody waits for it any more";
}

TEST_F(CloudSave, RecordsMergeAndADamagedFieldSpoilsOnlyItself) {
    SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 3);
    SPrefs::SetString("TruckLevels_1", R"({"levelsInfo":{"1":1,"2":0,"3":0}})");
    SPrefs::SetString("TruckUpgrades_1", R"({"upgradesInfo":{"a":2,"b":0},"unlockedUpgrades":["a"]})");
    SaveMerge::merge({{"GameTotalCoins", nullptr},
                      {"TruckLevels_2", "{broken"},
                      {"TruckUpgrades_2", R"({"upgradesInfo":{"a":"two"}})"},
                      {"TruckLevels_999", R"({"levelsInfo":{}})"},
                      {"TruckLevels_1", R"({"levelsInfo":{"1":3,"2":0,"4":2}})"},
                      {"TruckUpgrades_1", R"({"upgradesInfo":{"a":1,"b":3,"c":1},"unlockedUpgrades":["b","a"]})"}});
    EXPECT_EQ(SPrefs::GetString("TruckLevels_1"),
              R"({"levelsInfo":{"1":3,"2":)" + std::to_string(GameKeys::readList()[1] + 1) + R"(,"3":0}})");
    EXPECT_EQ(SPrefs::GetString("TruckUpgrades_1"), R"({"upgradesInfo":{"a":2,"b":3},"unlockedUpgrades":["a","b"]})");
    for (const char* key : {"TruckLevels_2", "TruckUpgrades_2", "TruckLevels_999"}) EXPECT_FALSE(SPrefs::HasKey(key));
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800);
}

TEST_F(CloudSave, ARecordBringsNothingFromARunBeforeThisOne) {
    const std::string timer = "ChefEndlessTreasureEventTimerKey";
    SPrefs::SetString(DBKeys::EndlessTreasureEndDate, "04/01/2020 00:00:00");
    SaveMerge::mergeRecord({{DBKeys::EndlessTreasureEndDate, "03/01/2020 00:00:00"}, {timer, "02/28/2020 00:00:00"}});
    EXPECT_EQ(SPrefs::GetString(DBKeys::EndlessTreasureEndDate), "04/01/2020 00:00:00");
    EXPECT_FALSE(SPrefs::HasKey(timer));
}

TEST_F(CloudSave, ADamagedAmountIsWhatTheCloudLastKnewOrNone) {
    signIn();
    SaveMerge::merge({{"GameTotalCoins", 900}});
    for (int damaged : {-5, INT_MIN}) {
        for (const char* key : {DBKeys::GameTotalCoins, DBKeys::LifeStorage}) SPrefs::SetInt(key, damaged);
        SaveMerge::mendAmounts();
        EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 900);
        EXPECT_EQ(SPrefs::GetInt(DBKeys::LifeStorage), 0);
    }
}

TEST_F(CloudSave, TheGameTellsAndHearsByItselfAndALostWriteGivesNothingBack) {
    constexpr int seconds = 60;
    signIn();
    Scenes::lasting().add("Accounts").attach<Save>();
    answerOf(Save::DoFullSyncWriteAll({}));
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -100);
    GameDataSave::instance->SaveItemUpgrade(1, "frypan");
    step(3 * seconds);
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 700);
    EXPECT_EQ(fieldsOf("SaveUserDataRoot/7/Data/TruckDoc_1")["TruckUpgrades_1"], SPrefs::GetString("TruckUpgrades_1"));

    put(global, {{"GameTotalCoins", 900}, {"LastHighestLevelUnlocked", 5}});
    step(5 * seconds);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 900);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked), 5);
    // All devices have what was there when they last met.
    EXPECT_EQ(SaveMerge::claimName(DBKeys::GameTotalCoins, 900), DBKeys::GameTotalCoins);
    EXPECT_EQ(SaveMerge::claimName(DBKeys::GameTotalCoins, 901), Claim::eachTime);

    Cloud::steer("fail");
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -250);
    step(3 * seconds);
    EXPECT_FALSE(Save::isAnswering());
    Cloud::steer("ready");
    step(11 * seconds);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 650);
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 650);
}

TEST_F(CloudSave, ACloudThatWasRestoredTakesNothingBack) {
    signIn();
    answerOf(Save::DoFullSyncWriteAll({}));
    const Json backup = fieldsOf(global);
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, 500);
    EXPECT_TRUE(answerOf(Save::WriteAllDataToServer()));
    put(global, backup);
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
        noted[kind] = noted[std::string(kind) + "_lost"] = {{"kind", kind}, {"note", note}};
        marks[kind] = true;
    }
    SPrefs::SetString("CloudPayments", jsonText(noted));
    SPrefs::SetBool("seasonPassTeamGiftOwedTZSP", true);
    SPrefs::SetInt(DBKeys::LifeStorage, 2);
    const int coins = SPrefs::GetInt(DBKeys::GameTotalCoins), diamonds = SPrefs::GetInt(DBKeys::GameTotalDiamonds);

    Cloud::steer("fail");
    EXPECT_FALSE(answerOf(CloudPayment::settleOpen()));
    Cloud::steer("ready");
    put("SaveUserDataRoot/7/Data/Payments", marks);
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
    Preferences::open(folder.path);
    static const CloudPayment gift{"gift", [](const std::string&) {}};
    static int claims = 0;
    const FullDisk disk;
    EXPECT_FALSE(answerOf(gift.dueWith([](const PaymentMark&) -> Task<bool> { co_return ++claims > 0; })));
    EXPECT_EQ(claims, 0);
    EXPECT_FALSE(CloudPayment::anyToSettle());
}

TEST_F(CloudSave, AnotherAccountInheritsNothingAndTheLastOneLosesNothing) {
    auto signInAs = [](const char* who) { return answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, who)); };
    SPrefs::SetInt(DBKeys::MultiLagSelect, 1);
    ASSERT_TRUE(signInAs("maya"));
    const std::string maya = Save::UserID();
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, 5000);
    SPrefs::SetInt(DBKeys::LastHighestLevelPlayed, 30);
    ASSERT_TRUE(answerOf(Save::WriteAllDataToServer()));
    Cloud::steer("fail");
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -300);
    SaveOwner::signOut();
    MyDB::ChangeBalance(DBKeys::GameTotalCoins, -500);

    EXPECT_FALSE(signInAs("tom")) << "what is maya's would be lost";
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 5000);
    Cloud::steer("ready");
    ASSERT_TRUE(signInAs("tom"));
    EXPECT_NE(Save::UserID(), maya);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelPlayed), 0);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::MultiLagSelect), 1) << "the device speaks as before";
    EXPECT_TRUE(SignInState::IsLoggedIn);

    SaveOwner::signOut();
    ASSERT_TRUE(signInAs("maya"));
    answerOf(Save::ReadAllDataFromServer());
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 5500) << "the 500 may be tom's";
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelPlayed), 30);
}

TEST_F(CloudSave, ASignInSettlesAWaitingDeletionFirst) {
    put(global, {{"GameTotalCoins", 5000}});
    put(mappings + "7", {{"Google", Json::array({"maya"})}});
    SPrefs::SetString(DataDeletion::pendingKey, "7");
    EXPECT_TRUE(answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, "maya")));
    EXPECT_FALSE(DataDeletion::isPending());
    EXPECT_TRUE(fieldsOf(global).empty());
    EXPECT_EQ(Save::UserID(), "1");
}

TEST_F(CloudSave, WhoDeletesTheirDataTakesNothingFromOthersOnTheDevice) {
    auto offered = [](const std::string& name) {
        SignIn::steer("account " + name);
        return SignIn::remember(SignInService::google);
    };
    const Account maya = offered("Maya Cook"), ben = offered("Ben");
    put(mappings + "7", {{"Google", Json::array({maya.email})}});
    SPrefs::SetInt(DBKeys::GameTotalCoins, 5000);
    SPrefs::SetString(SaveOwner::asideKey, R"({"ben":{}})");

    DataDeletion::begin("7");
    EXPECT_TRUE(answerOf(DataDeletion::carryOut()));
    EXPECT_TRUE(fieldsOf("DeviceAccounts/" + maya.id).empty());
    EXPECT_EQ(fieldsOf("DeviceAccounts/" + ben.id)["Name"], "Ben");
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 800);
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
    cloud.commit(CloudBatch().remove("SaveUserDataRoot/7/Data/TruckDoc_1"));
    put(global, {{"GameTotalCoins", 850}, {"LastHighestLevelUnlocked", 2}});
    put("SaveUserDataRoot/7/Data/Beginning", {{"Began", "anew"}});

    MyDB::ChangeBalance(DBKeys::GameTotalCoins, 10);
    EXPECT_FALSE(answerOf(Save::WriteGlobalDataToServer()));
    step(300);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 850);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelUnlocked), 2);
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 850);
    EXPECT_EQ(fieldsOf(global)["LastHighestLevelUnlocked"], 2);
    EXPECT_TRUE(SignInState::IsLoggedIn);
}

TEST_F(CloudSave, AWaitingDeletionSparesTheSameIdInAnotherCloud) {
    put(global, {{"GameTotalCoins", 5000}});
    Preferences::set("device/cloud", "another");
    Cloud::steer("fail");
    DataDeletion::begin("7");
    step(120);
    Cloud::steer("ready");
    ASSERT_TRUE(DataDeletion::isPending());
    ASSERT_TRUE(answerOf(SaveOwner::learnId()));
    EXPECT_TRUE(answerOf(DataDeletion::carryOut()));
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 5000);
}

// There "1" is somebody else.
TEST_F(CloudSave, AnotherCloudKnowsTheOwnerByTheirAccounts) {
    ASSERT_TRUE(answerOf(SaveOwner::learnId()));
    ASSERT_TRUE(answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, "maya")));
    EXPECT_EQ(SaveOwner::id(), "1");
    SaveOwner::signOut();
    DirectCloud(folder.path + "/other.db")
        .commit(CloudBatch()
                    .set(mappings + "1", {{"Google", Json::array({"tom"})}})
                    .set("UniqueIDRoot/UniqueIDDoc", {{"UniqueIDDocName", 2}}));
    for (auto [file, id] : {std::pair{"/other.db", "2"}, {"/cloud.db", "1"}}) {
        Cloud::open(folder.path + file, false);
        ASSERT_TRUE(answerOf(SaveOwner::learnId()));
        EXPECT_EQ(SaveOwner::id(), id);
    }
}

// Who sets up a new computer takes the old one's folder along.
TEST_F(CloudSave, ACopiedSaveIsAnotherDevices) {
    const std::string places[] = {folder.path + "/old", folder.path + "/new"};
    Preferences::open(places[0]);
    signIn();
    SPrefs::SetInt(DBKeys::GameTotalCoins, 500);
    ASSERT_TRUE(answerOf(Save::WriteAllDataToServer()));
    Preferences::close();
    std::filesystem::copy(places[0], places[1]);
    for (const std::string& place : places) {
        Preferences::open(place);
        MyDB::ChangeBalance(DBKeys::GameTotalCoins, 50);
        ASSERT_TRUE(answerOf(Save::WriteAllDataToServer()));
    }
    EXPECT_EQ(fieldsOf(global)["GameTotalCoins"], 600);
}

// Each attempt gets a frame further than the last, and between them the player wins a level.
TEST_F(CloudSave, ASignInThatIsCutOffAnywhereLosesNothingOnEitherSide) {
    put(mappings + "7", {{"Google", Json::array({"maya"})}});
    put(global, {{"LastHighestLevelUnlocked", 30}, {"GameTotalCoins", 5000}});
    SPrefs::SetInt(DBKeys::GameTotalDiamonds, 77);
    for (int frames = 0; fieldsOf(global)["GameTotalDiamonds"] != 77; ++frames) {
        ASSERT_LT(frames, 60);
        Task<> signingIn = Save::DoFullSyncOnSignIn(SignInPlatform::Google, "maya");
        step(frames);
        Cloud::steer("fail");
        step(90);
        Cloud::steer("ready");
        Save::LevelComplete_WriteToServerCall();
        step(20);
        EXPECT_TRUE(signingIn.done());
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
    EXPECT_TRUE(answerOf(Save::CheckMultipleLogin("7")));
    answerOf(Save::WriteDeviceIDOnServer("7"));
    EXPECT_FALSE(answerOf(Save::CheckMultipleLogin("8")) || answerOf(Save::CheckMultipleLogin("7")));
}

TEST_F(OldProgress, IsConvertedOnceEvenAfterAKill) {
    for (auto [key, value] :
         {std::pair{"LastHighestLevelUnlocked", "45"}, {"GameTotalCoins", "123"}, {"TwoXBoosters", "4"}})
        Preferences::set(key, value);
    Node* killed = copyTemplate("Services/OldProgress");
    MyDB::ResetDatabase();
    killed->destroy();
    step();

    startServices();
    int restaurant = TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(45);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastHighestLevelCompleted), 44);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::LastTruckUnlocked), restaurant);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::BoxKeyCounter), 44);
    EXPECT_EQ(GameDataSave::instance->GetTruckData(restaurant)->GetLevelStatus(44), GameKeys::readList()[43] + 1);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::TwoXBoosterStorage), 4);
    EXPECT_EQ(SPrefs::GetInt("GameTotalCoinsOfflinePrefix"), -123);
    SPrefs::SetInt(DBKeys::GameTotalCoins, 5);
    copyTemplate("Services/OldProgress");
    step(5);
    EXPECT_EQ(SPrefs::GetInt(DBKeys::GameTotalCoins), 5);
}
