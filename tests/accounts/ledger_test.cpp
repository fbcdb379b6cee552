// Two devices that have changed something before they hear of each other, whoever meets whom, and how often.
#include "accounts/ledger.h"

#include "accounts/accounts_fixture.h"
#include "accounts/runs.h"
#include "accounts/save_merge.h"

namespace {

struct Ledgers : WithAccounts {
    Ledger phone, tablet;

    void begin(const Json& both) {
        Ledger cloud;
        cloud.me = "cloud";
        cloud.heard["cloud"] = 1;
        change(cloud, both);
        phone = tablet = cloud;
        phone.me = "phone", tablet.me = "tablet";
    }
    static void change(Ledger& device, const Json& to, const std::string& claim = {}) {
        device.note(Runs::named(to.is_null() ? Json::object() : to),
                    claim.empty() ? device.mine() : LedgerName::broughtBy(claim));
    }
    // Through a cloud.
    void meet() {
        for (Ledger* device : {&phone, &tablet, &phone}) {
            const Ledger before = cloud_;
            Ledger all = *device;
            if (!before.entries.empty()) all.join(before);
            all.me += "'";
            all.addUpClaims(LedgerName::before);
            all.forgiveDebts(LedgerName::before);
            cloud_ = Ledger::of(parseJson(jsonText(all.document())));
            for (int twice = 0; twice < 2; ++twice) device->join(cloud_);
        }
        tablet.join(cloud_);
    }
    Ledger cloud_;
    static std::map<std::string, Json> sorted(const Json& value) {
        const Json record = value.is_string() ? jsonOrNull(value.get<std::string>()) : Json();
        return (record.is_structured() ? record : Json{value}).flatten().get<std::map<std::string, Json>>();
    }

    void expect(const Json& values, const std::string& what) {
        for (const Ledger* device : {&phone, &tablet}) {
            const SavedValues all = device->values();
            for (auto& [name, value] : Runs::named(values))
                EXPECT_EQ(sorted(valueIn(all, name)), sorted(value)) << what << " " << name;
        }
    }
};

}  // namespace

TEST_F(Ledgers, MakeOneOfWhatBothHaveChanged) {
    const std::string season = "seasonPassActiveIDTZSP", keys = "seasonPassCollectedKeyCountTZSP",
                      april = "TZSP#04/01/2026 00:00:00#", may = "TZSP#05/01/2026 00:00:00#";
    const std::string race = "LightningClashDataKey", points = "LightningClashScore", league = "KeyLeagueDataKey",
                      board = "ChefFortuneEventBoardLastSetDate", place = "totalSaleOfferCollectedRewardCount";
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
        Json before, here, there, both;
    } cases[] = {
        {{{"GameTotalCoins", 500}}, {{"GameTotalCoins", 450}}, {{"GameTotalCoins", 500}}, {{"GameTotalCoins", 450}}},
        {{{"GameTotalCoins", 500}}, {{"GameTotalCoins", 500}}, {{"GameTotalCoins", 700}}, {{"GameTotalCoins", 700}}},
        {{{"GameTotalCoins", 500}}, {{"GameTotalCoins", 450}}, {{"GameTotalCoins", 400}}, {{"GameTotalCoins", 350}}},
        {{{"GameTotalCoins", 500}}, {{"GameTotalCoins", 100}}, {{"GameTotalCoins", 200}}, {{"GameTotalCoins", 0}}},
        {{{"ChefFortuneData", caps(1)}},
         {{"ChefFortuneData", caps(3)}},
         {{"ChefFortuneData", caps(3)}},
         {{"ChefFortuneData", caps(5)}}},
        {{}, {{receipts, paid({"1"})}}, {{receipts, paid({"2"})}}, {{receipts, paid({"1", "2"})}}},
        {{{"LifeStorage", 5}}, {{"LifeStorage", 3}}, {{"LifeStorage", 4}}, {{"LifeStorage", 2}}},
        {{{"BoxKeyCounter", 9}}, {{"BoxKeyCounter", 9}}, {{"BoxKeyCounter", 4}}, {{"BoxKeyCounter", 4}}},
        {{{"BoxKeyCounter", 9}}, {{"BoxKeyCounter", 10}}, {{"BoxKeyCounter", 12}}, {{"BoxKeyCounter", 12}}},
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
         {{"ChefFortuneData", caps(10)}}},
        {{{place, 9}, {place + "_Rounds", 0}},
         {{place, 0}, {place + "_Rounds", 1}},
         {{place, 9}, {place + "_Rounds", 0}},
         {{place, 0}, {place + "_Rounds", 1}}},
        {{{league, of(1, 0, false)}, {"KeyLeagueScore", 0}},
         {{league, of(2, 5, false)}, {"KeyLeagueScore", 5}},
         {{league, of(1, 3, false)}, {"KeyLeagueScore", 3}},
         {{league, of(1, 3, false)}, {"KeyLeagueScore", 8}}}};
    for (auto& it : cases)
        for (const bool turned : {false, true}) {
            cloud_ = {};
            begin(it.before);
            change(turned ? tablet : phone, it.here);
            change(turned ? phone : tablet, it.there);
            meet();
            expect(it.both, std::to_string(&it - cases) + (turned ? " turned" : ""));
        }
}

// What both have claimed counts once, however much later one of them is back.
TEST_F(Ledgers, CountAClaimOnce) {
    const struct {
        const char *here, *there;
        int coins, others, both;
    } cases[] = {{"Tuesday", "Tuesday", 100, 80, 600}, {"Tuesday", "Wednesday", 100, 80, 680}};
    for (auto& it : cases) {
        cloud_ = {};
        begin({{"GameTotalCoins", 500}, {"GameTotalDiamonds", 50}});
        meet();
        change(phone, {{"GameTotalCoins", 500 + it.coins}}, it.here);
        change(tablet, {{"GameTotalCoins", 500 + it.others}}, it.there);
        meet();
        expect({{"GameTotalCoins", it.both}}, it.there);
    }
    // The wheel's free spin has brought coins here and diamonds there.
    change(phone, {{"GameTotalCoins", 1000}}, "spin");
    change(tablet, {{"GameTotalDiamonds", 60}}, "spin");
    meet();
    const SavedValues all = phone.values();
    EXPECT_NE(valueIn(all, "GameTotalCoins") == 1000, valueIn(all, "GameTotalDiamonds") == 60);

    // The seventh day's reward in a row here, the first day's there: the richer one stays.
    change(phone, {{"GameTotalCoins", 2000}, {"GameTotalDiamonds", 100}}, "day");
    change(tablet, {{"GameTotalDiamonds", 105}}, "day");
    meet();
    expect({{"GameTotalCoins", 2000}, {"GameTotalDiamonds", 100}}, "day");
}

// A new phone's first lessons have brought a trophy that the account has, too. What they have spent costs it nothing,
// and nothing of what was bought there and is still there, however much was claimed since.
TEST_F(Ledgers, BillNobodyForAGuestsClaim) {
    begin({{"GameTotalCoins", 500}});
    change(phone, {{"GameTotalCoins", 600}}, "trophy");
    Ledger guest;
    guest.me = "guest";
    guest.note({{"GameTotalCoins", 800}}, LedgerName::before);
    change(guest, {{"GameTotalCoins", 900}}, "trophy");
    change(guest, {{"GameTotalCoins", 300}});
    const struct {
        int bought, left, comes;
    } cases[] = {{0, 300, 0}, {5000, 5300, 5000}, {5000, 4800, 4800}, {5000, 0, 0}};
    for (auto& it : cases) {
        Ledger buyer = guest;
        change(buyer, {{"GameTotalCoins", 300 + it.bought}}, "order 4711");
        change(buyer, {{"GameTotalCoins", it.left}});
        for (int claims = 0; claims < 300; ++claims)
            change(buyer, {{"GameTotalDiamonds", claims + 1}}, "gift " + std::to_string(claims));
        buyer.addUpClaims(buyer.mine());
        buyer.join(phone);
        EXPECT_EQ(valueIn(buyer.values(), "GameTotalCoins"), 600 + it.comes) << it.bought << " " << it.left;
    }
}

// The account has begun on another device while a guest signed in to it, who tells the cloud of their game before they
// hear of that.
TEST_F(Ledgers, HaveAGuestsGiftsOnce) {
    begin({{"GameTotalCoins", 800}, {"Login_UserName", "Eve"}});
    Ledger guest;
    guest.me = "guest";
    guest.note({{"GameTotalCoins", 1500}}, LedgerName::before);
    change(guest, {{"GameTotalCoins", 1500}, {"Login_UserName", "Chef Eve"}, {"IsNameChosen", true}});
    Ledger cloud = guest;
    cloud.me = LedgerName::inCloud(guest.me);
    cloud.join(phone);
    guest.join(cloud);
    EXPECT_EQ(valueIn(guest.values(), "GameTotalCoins"), 1500);
    EXPECT_EQ(valueIn(guest.values(), "Login_UserName@true"), "Chef Eve");
}

// What a guest has bought is in the cloud, but the answer never came: they tell of it again, and it is still there. A
// copy of their phone is a stranger all the same, which has spent a newcomer's coins.
TEST_F(Ledgers, LoseNothingThatIsToldTwice) {
    begin({{"GameTotalCoins", 500}});
    Ledger guest;
    guest.me = "guest";
    guest.note({{"GameTotalCoins", 800}}, LedgerName::before);
    guest.me = "new phone";
    change(guest, {{"GameTotalCoins", 800}, {"MysteryBoxKeyCount", 1}}, "order 4711");
    Ledger copy = guest, cloud = phone;
    copy.me = "copy";
    change(copy, {{"GameTotalCoins", 300}, {"MysteryBoxKeyCount", 1}});
    for (int time = 0; time < 3; ++time) {
        Ledger all = guest;
        all.me = LedgerName::inCloud(guest.me);
        all.join(cloud);
        cloud = all;
        EXPECT_EQ(valueIn(cloud.values(), "MysteryBoxKeyCount"), 1) << time;
        Ledger another = copy;
        another.join(cloud);
        EXPECT_EQ(valueIn(another.values(), "GameTotalCoins"), 500) << time;
        EXPECT_EQ(valueIn(another.values(), "MysteryBoxKeyCount"), 1) << time;
    }
}

// What every newcomer finds again, a new phone has claimed before its owner signs in, to an account that has had it
// long ago: the claim's entry has been added up, and a saved value tells.
TEST_F(Ledgers, KnowAGiftHoweverLongAgoItWas) {
    const struct {
        Json account;
        std::string claim;
        bool comes;
    } cases[] = {{{{"LastTruckCompletedReward", 3}}, "finished restaurant 3", false},
                 {{{"LastTruckCompletedReward", 3}}, "finished restaurant 4", true},
                 {{{"NewRestaurantGiftClaimed", 3}}, "new restaurant 2", false},
                 {{{"TotalTrucksUpgardedKey", R"({"1":true})"}}, "TotalTrucksUpgardedKey=/1", false},
                 {{{"TotalTrucksUpgardedKey", R"({"1":true})"}}, "TotalTrucksUpgardedKey=/2", true},
                 {{{"FlowerFurthestGift", 0}}, "flower gift 0", false},
                 {{{"BuildUpEventGiftCollection", 2}}, "garden gift 3", true},
                 {{{"BuildUpEventFinishedAt", "639082944000000000"}}, "garden gift 3", false}};
    for (auto& it : cases) {
        begin({{"GameTotalCoins", 500}});
        Json account = it.account;
        for (int coins = 600; coins <= 850; ++coins) {
            account["GameTotalCoins"] = coins;
            change(phone, account, coins == 600 ? it.claim : "day " + std::to_string(coins));
        }
        phone.addUpClaims(LedgerName::before);
        ASSERT_FALSE(phone.entries.contains(LedgerName::broughtBy(it.claim)));
        Ledger guest;
        guest.me = "guest";
        guest.note({{"GameTotalCoins", 800}}, LedgerName::before);
        change(guest, {{"GameTotalCoins", 900}}, it.claim);
        guest.join(phone);
        EXPECT_EQ(valueIn(guest.values(), "GameTotalCoins"), it.comes ? 950 : 850) << it.claim;
    }
}

// Two devices that both have an old key open the same box, though only one has heard that old claims were added up.
TEST_F(Ledgers, NameABoxAlikeWhenOldClaimsAreAddedUp) {
    const std::string spins = "SpinnerPendingCountPremium";
    begin({{"GameTotalCoins", 500}, {spins, 2}});
    change(phone, {{"GameTotalCoins", 500}, {spins, 1}}, "spin");
    for (int coins = 501; coins <= 750; ++coins)
        change(phone, {{"GameTotalCoins", coins}, {spins, 1}}, "day " + std::to_string(coins));
    change(phone, {{"GameTotalCoins", 750}, {spins, 2}}, "order 17");
    std::vector<ClaimName> names;
    for (const bool isAddedUp : {false, true}) {
        if (isAddedUp) phone.addUpClaims(LedgerName::before);
        ASSERT_EQ(phone.entries.contains("!spin"), !isAddedUp);
        Runs::save(phone);
        names.push_back(SaveMerge::claimName(spins));
    }
    EXPECT_EQ(names[0].text, names[1].text);
}

TEST_F(Ledgers, LeaveOutNumbersOutOfRange) {
    begin({{"GameTotalCoins", 500}});
    for (const char* name : {"+one", "+other"}) phone.entries[name] = {"one", 1, {{"GameTotalCoins", INT64_MAX}}};
    phone.heard["one"] = INT64_MAX;
    change(phone, {{"GameTotalCoins", 600}});
    meet();
    expect({{"GameTotalCoins", 600}}, "damaged");
}

// Ten free minutes now and half an hour two minutes later; then the same ten on both.
TEST_F(Ledgers, AddUpMinutes) {
    const DateTime now = DateTime::of(2026, 3, 10, 10);
    steerDeviceClock(now.unixSeconds() * 1'000'000);
    auto until = [&](int minutes) { return Json{{"NoburnTimer", (now + TimeSpan::minutes(minutes)).text()}}; };
    begin(Json::object());
    change(phone, until(10));
    change(tablet, until(30));
    meet();
    expect(until(40), "different");
    change(phone, until(50), "spin");
    change(tablet, until(50), "spin");
    meet();
    expect(until(50), "the same");
}
