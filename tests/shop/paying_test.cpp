// The paying road, over every product there is: whatever happens, the goods come exactly once, or not at all and
// unpaid.
#include <sys/wait.h>
#include <unistd.h>

#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "core/state/boosters.h"
#include "full_disk.h"
#include "map/map_fixture.h"
#include "platform/doors/stand_in.h"
#include "platform/doors/store.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"
#include "shop/paying/progress.h"
#include "shop/purchases.h"
#include "temporary_folder.h"

namespace {

using Balances = std::map<RewardType, int>;

// Walks the enum by number, which needs the types from 0 to NormalHeart to follow each other
// without a gap. Taken once before a purchase and again after it, so the two maps can be compared
// whole.
Balances balances() {
    Balances all;
    for (int type = 0; type <= int(RewardType::NormalHeart); ++type)
        all[RewardType(type)] = MyDB::GetRewardData(RewardType(type));
    return all;
}

// The static makes the counter register once in a process, however many cases call this. The count
// goes through MyDB, so it starts again with each reset and can be read back by a later run from
// the same save folder.
void countGrants() {
    static const GrantDefinition counter{"", [](Bought&) { MyDB::Count("grants"); }};
}

// The words in `doors` are steered in order before any purchase; `meanwhile` runs after the
// purchase is asked for and before the first frame.
struct Case {
    const char* name;
    std::vector<std::pair<const char*, const char*>> doors;
    int units;  // 0: nothing is paid
    void (*meanwhile)(Node& panel) = nullptr;
};
// A quantity that is zero, negative, no number or too big counts as one unit. 4294967299 is 2^32 +
// 3, so cutting it to 32 bits would give 3 and fail the case.
const Case cases[] = {
    {"Paid", {}, 1},
    {"Cancelled", {{"store", "cancel"}}, 0},
    {"Failed", {{"store", "fail"}}, 0},
    {"Offline", {{"device", "offline"}}, 0},
    {"PanelClosed", {}, 1, [](Node& panel) { panel.destroy(); }},
    {"SceneChanged", {}, 1, [](Node&) { Scenes::load("supportScene"); }},
    {"AnsweredTwice", {{"store", "twice"}}, 1},
    {"WrongClock", {{"device", "time manual"}}, 1},
    {"ThreeAtOnce", {{"store", "quantity 3"}}, 3},
    {"NoneAtOnce", {{"store", "quantity 0"}}, 1},
    {"LessThanNone", {{"store", "quantity -2"}}, 1},
    {"Overflowing", {{"store", "quantity 4294967299"}}, 1},
    {"NoNumber", {{"store", "quantity many"}}, 1},
};

struct EveryProduct : RunningMap, testing::WithParamInterface<Case> {};

}  // namespace

// Runs one case over all the products in turn. The listener stays registered throughout, so
// `banked` and the database are reset for each product, and `expected` grows from the balances
// before the purchase by what was banked.
TEST_P(EveryProduct, ComesOnceOrIsNotPaid) {
    const Case& it = GetParam();
    copyTemplate("Services/Purchases", &Scenes::lasting());
    countGrants();
    std::optional<Bought> banked;
    purchaseBanked().add([&](const Bought& bought) { banked = bought; });
    // Success is the ground state; the words of the case come after it, so that they can override
    // it.
    steer("store", "succeed");
    for (auto [door, words] : it.doors) ASSERT_TRUE(steer(door, words));

    for (const std::string& product : productsLike("")) {
        SCOPED_TRACE(product);
        MyDB::ResetDatabase();
        banked.reset();
        Balances expected = balances();
        Node& panel = Scenes::root().add("Panel");
        int shown = 0, failed = 0;
        // The purchase belongs to a component on the panel, which is what lets `meanwhile` take
        // its owner away while the store is still busy.
        buy(product, panel.attach<Component>(), [&](const Bought&) { ++shown; }, {}, [&] { ++failed; });
        if (it.meanwhile) it.meanwhile(panel);
        step(100);

        // The count is compared with a bool, so a paid case needs exactly 1: three units at once
        // are still one grant, and a second grant would give 2.
        EXPECT_EQ(saved("grants"), it.units > 0);
        EXPECT_EQ(saved("NoAds_PurchasedKey"), it.units > 0);
        // With the panel or scene gone nobody is there to be shown the goods, though they must
        // still be banked. Neither callback runs then, as a paid purchase hasn't failed.
        EXPECT_EQ(shown, it.units > 0 && !it.meanwhile);
        EXPECT_EQ(failed, it.units == 0);
        EXPECT_TRUE(Store::unconfirmed().empty());
        EXPECT_FALSE(IAP_PurchaseHelper::isWaiting());
        if (banked) {
            // A product marked "single" gives its goods once, whatever quantity the store reports.
            const int units = Store::catalogue().at(product).value("single", false) ? 1 : it.units;
            const auto listed = goodsOf(product);
            // More goods may be banked than are listed, with the listed ones first. The extra ones
            // have no listed amount to be checked against, but still count towards the expected
            // balances.
            ASSERT_GE(banked->goods.size(), listed.size());
            for (size_t i = 0; i < banked->goods.size(); ++i) {
                const RewardDataType& good = banked->goods[i];
                // Goods measured in time are not multiplied and add nothing to a balance. With
                // three units a listed 100 must be banked as 300, while a time good keeps its
                // listed Amount.
                const bool minutes = good.IsInifiniteType() || good.rewardType == RewardType::InfiniteHeartTime;
                if (i < listed.size()) EXPECT_EQ(good.Amount, listed[i].Amount * (minutes ? 1 : units));
                // Other types are left out because operator[] would put a new key into `expected`,
                // and the maps would differ even if the balances were right.
                if (BoosterKind::find(good.rewardType) || good.rewardType <= RewardType::Diamond)
                    expected[good.rewardType] += minutes ? 0 : good.Amount;
                if (good.rewardType == RewardType::InfiniteHeartTime) EXPECT_NE(MyDB::GetInfLifeTime(), "");
            }
        }
        // If nothing was banked, `expected` is still the snapshot from before, so an unpaid
        // purchase may not move any balance.
        EXPECT_EQ(balances(), expected);
    }
    EXPECT_EQ(errorsLogged(), 0);
}
INSTANTIATE_TEST_SUITE_P(, EveryProduct, testing::ValuesIn(cases), [](auto& it) { return it.param.name; });

// The account has everything else that can be had, and nothing of what the guest buys.
TEST_F(RunningMap, WhatAGuestHasPaidForComesIntoTheAccount) {
    copyTemplate("Services/Purchases", &Scenes::lasting());
    steer("store", "succeed");
    for (const std::string& product : productsLike("")) {
        SCOPED_TRACE(product);
        MyDB::ResetDatabase();
        // The sign-out is noted and the values are kept before the purchase, so that the
        // difference between `before` and `bought` is the purchase alone.
        SaveMerge::noteSignOut();
        const Json before = SaveMerge::ownersValues();
        Json account;
        // Balances get 5000, to tell adding from overwriting; other keys get what the guest had
        // before buying, so only the purchase can change them.
        for (const SavedKey& it : SavedKey::all())
            account[it.key] = it.kind == SavedKey::balance ? Json(5000) : before.value(it.key, it.none());
        buy(product, Scenes::root().add("Panel").attach<Component>());
        step(100);
        const Json bought = SaveMerge::ownersValues();
        SPrefs::SetString(DBKeys::Login_UserID, "7");
        SaveMerge::hear({}, account);
        for (auto& [key, value] : bought.items()) {
            const bool adds = SavedKey::find(key)->kind == SavedKey::balance;
            const Json had = before.value(key, adds ? Json(0) : SavedKey::find(key)->none());
            if (value == had || key.starts_with(DBKeys::LastBoughtStarterPack)) continue;  // it only leads the offers
            // A balance adds the gain and not the whole sum: from 50 to 100 on the guest's side
            // gives 5000 + 100 - 50 = 5050. Any other value must be the bought one.
            EXPECT_EQ(SavedKey::find(key)->saved(), adds ? Json(5000 + value.get<int>() - had.get<int>()) : value)
                << key;
        }
    }
}

// The store delivers an order to the player's other device, too, which may have heard of it, or hears later. Much has
// been claimed since.
TEST_F(RunningMap, AnOrderIsPaidOnceOnAllDevices) {
    copyTemplate("Services/Purchases", &Scenes::lasting());
    steer("store", "succeed");
    steer("store", "deaf");
    // Wiping the saved data and signing in as the same user makes this process the second device;
    // the store keeps its unconfirmed orders, which are delivered again below.
    auto takeAnotherDevice = [] {
        MyDB::ResetDatabase();
        SPrefs::SetString(DBKeys::Login_UserID, "7");
    };
    for (const bool hasHeard : {true, false}) {
        takeAnotherDevice();
        buy("brisolo.diamonds.small", Scenes::root().add("Panel").attach<Component>());
        step(100);
        // Each number makes its own key, so these are 300 separate claims, all made after the
        // order, and the order must still be known behind them.
        for (int claims = 0; claims < 300; ++claims)
            countOnce(forThreeWeeks(std::to_string(claims)), {},
                      [] { MyDB::ChangeBalance(DBKeys::GameTotalCoins, 1); });
        Json ledger = Json::object(), balances = Json::object();
        SaveMerge::putInto(ledger, balances);

        takeAnotherDevice();
        if (hasHeard) SaveMerge::hear(ledger, balances);
        // Hands the order to the game's own handler, as the store would. If the ledger was heard
        // before, this must pay nothing; if not, hearing it afterwards must not pay a second time.
        Store::deliveredAgain()(Store::unconfirmed().back());
        SaveMerge::hear(ledger, balances);
        // The pack brings 50 diamonds, so paying it twice would give 150.
        EXPECT_EQ(saved("GameTotalDiamonds"), 100) << hasHeard;
        EXPECT_EQ(saved("GameTotalCoins"), 1100) << hasHeard;
    }
}

// One run of the game, which ends without a word; answers with what `play` does.
static int killedAfter(const std::string& saveFolder, const std::function<int()>& play) {
    // The parent waits here and returns; only the child goes on below, so the parent's own state
    // is untouched by the run.
    if (pid_t game = fork()) {
        int status = 0;
        waitpid(game, &status, 0);
        // An exit status carries only eight bits, so `play` must answer with 0 to 255; -1 stands
        // for a run that didn't exit by itself.
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }
    Preferences::open(saveFolder);
    for (const char* service : {"Services/Numbering", "Services/Purchases"}) copyTemplate(service, &Scenes::lasting());
    countGrants();
    // Unlike exit, this runs no destructors of statics and no exit handlers, so nothing can be
    // saved on the way out.
    _exit(play());
}

// Of those that take each other's place only one is sold at a time.
static std::vector<std::string> soldSideBySide() {
    auto products = productsLike("");
    std::set<std::string> kinds;
    std::erase_if(products, [&](const std::string& product) {
        const std::string kind = Store::catalogue().at(product).value("one_of", "");
        // The insert fails for the second product of a kind, which is then erased; products
        // without "one_of" all stay.
        return !kind.empty() && !kinds.insert(kind).second;
    });
    return products;
}

// All these products are bought at once. The store hears no confirmation, so it delivers them again whatever was
// banked.
TEST(Paying, AKillAtAnyFrameLosesNothingAndDoublesNothing) {
    // These travel as exit statuses from the child, so they must stay small and not negative.
    enum { unpaid, deliveredOnce, wrong };
    const auto products = soldSideBySide();
    auto buyAll = [&products](int frames) {
        for (const char* words : {"succeed", "late 0", "deaf"}) steer("store", words);
        for (const std::string& product : products) buy(product, Scenes::root().add("Panel").attach<Component>());
        step(frames);
        return saved("grants");
    };
    auto comeBack = [&products] {
        // Must be read before the frames run, because the orders are confirmed during them and the
        // list is then empty.
        const bool paid = !Store::unconfirmed().empty();
        step(3);
        int diamonds = 0;
        for (const std::string& product : products)
            for (const RewardDataType& good : goodsOf(product))
                diamonds += good.rewardType == RewardType::Diamond ? good.Amount : 0;
        // The grants of both runs add up in the save folder, so one for each product means that
        // none was lost or doubled. Unpaid orders must leave no grant, and fewer diamonds than the
        // products hold.
        const bool right = saved("grants") == (paid ? int(products.size()) : 0) &&
                           (saved("GameTotalDiamonds") >= diamonds) == paid && Store::unconfirmed().empty();
        return !right ? wrong : paid ? deliveredOnce : unpaid;
    };
    std::set<std::pair<bool, int>> seen;  // banked before the kill, and how it ended
    for (int frames = 0; frames <= 5; ++frames) {
        TemporaryFolder save;
        const bool banked = killedAfter(save.path, [&] { return buyAll(frames); }) > 0;
        seen.emplace(banked, killedAfter(save.path, comeBack));
    }
    // The frames must hit all three moments: before the payment, between payment and banking, and
    // after banking. Seeing fewer fails as much as a wrong ending does.
    EXPECT_EQ(seen, (std::set<std::pair<bool, int>>{{false, unpaid}, {false, deliveredOnce}, {true, deliveredOnce}}));
}

TEST_F(RunningMap, TheStoreStillOwesWhatAFullDiskDidNotTake) {
    TemporaryFolder save;
    Preferences::open(save.path);
    copyTemplate("Services/Purchases", &Scenes::lasting());
    open({{"GameTotalDiamonds", 0}});
    steer("store", "succeed");
    steer("store", "slow 1");
    buy("brisolo.diamonds.small", Scenes::root().add("Panel").attach<Component>());
    step(50);
    {
        // The disk is full for as long as this object lives, so the store's answer and both checks
        // have to fall inside the block.
        const FullDisk disk;
        step(60);
        // The player has the diamonds in the running game, but the order stays unconfirmed because
        // they couldn't be saved; the store can then deliver it again.
        EXPECT_EQ(saved("GameTotalDiamonds"), 50);
        EXPECT_EQ(Store::unconfirmed().size(), 1u);
    }
}

TEST_F(RunningMap, AStoreThatTakesLongGivesTheGameBackAndStillDelivers) {
    copyTemplate("Services/Purchases", &Scenes::lasting());
    open({{"GameTotalDiamonds", 0}});
    steer("store", "succeed");
    steer("store", "slow 20");
    buy("brisolo.diamonds.small", Scenes::root().add("Panel").attach<Component>());
    // At 14 * 60 frames the game still waits, two times 60 later it has given up, and the last 5 *
    // 60 pass the 20 * 60 after which the slow store delivers.
    step(14 * 60);
    EXPECT_TRUE(IAP_PurchaseHelper::isWaiting());
    step(2 * 60);
    EXPECT_FALSE(IAP_PurchaseHelper::isWaiting());
    step(5 * 60);
    EXPECT_EQ(saved("GameTotalDiamonds"), 50);
    EXPECT_EQ(saved("GameTotalDiamondsOfflinePrefix"), -50);
}
