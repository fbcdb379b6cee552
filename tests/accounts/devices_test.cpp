// Two accounts on three devices, whose player does as they please, while the cloud is late or fails and the game is
// killed at any frame. A plain ledger knows what each account must have in the end: what several devices claim is paid
// once. DEVICES_RUNS is how many such players there are, DEVICES_SEED the first one's number.
#include <random>

#include "accounts/accounts_fixture.h"
#include "accounts/cloud_payments.h"
#include "accounts/cloud_save.h"
#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "accounts/sign_in.h"
#include "core/save/progress_records.h"
#include "core/state/sign_in_state.h"
#include "core/time/date_time.h"
#include "rewards/calendar/login_days.h"
#include "shell/rewards/claim.h"

namespace {

using Save = LoginServerReadWriteController;
namespace fs = std::filesystem;

// What waits in the cloud until one device has it, or what a write there costs. The amounts that were had stay listed.
const CloudPayment fromCloud{
    "Prize", [](const std::string& amount) { MyDB::ChangeBalance(DBKeys::GameTotalCoins, std::stoi(amount)); }};
// Gives true only when the transaction went through and the name was still unclaimed. The decision
// can't return that itself, so it leaves it in a shared bool, which the task reads afterwards. A
// name that is already in the document gives an empty batch and false.
Task<bool> takePrize(std::string path, std::string name, int amount, PaymentMark mark) {
    auto isThere = std::make_shared<bool>();
    Cloud::Decision take = [=](const std::vector<CloudDocument>& documents) {
        // With no document yet, nothing was ever had, so any name is still free. The amount and
        // the payment's mark go into one merge, so neither is written without the other.
        CloudBatch batch;
        *isThere = !documents[0].fields || !documents[0].fields->contains(name);
        if (*isThere) mark.addTo(batch.merge(path, {{name, amount}}));
        return batch;
    };
    const std::vector<std::string> paths{path};
    // The order matters: isThere holds the decision's answer only once transact has been awaited,
    // and after a failed transaction it isn't looked at.
    co_return co_await Cloud::transact(paths, take) && *isThere;
}

struct Devices : WithAccounts {
    static constexpr int devices = 3, actions = 60, levels = 10, stages = 5, upgradeCost = 10, prize = 100;
    const std::vector<std::string> goods{DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds, DBKeys::MagicBoosterStorage,
                                         DBKeys::AutoServeBoosterStorage, DBKeys::LifeStorage};
    // What the pass keeps in the preferences: its present season, a count of keys, and two lists
    // whose entries are set off by "$". A new season resets the keys and the collected stages, but
    // not the purchases.
    const std::string season = DBKeys::seasonPassActiveID + DBKeys::CookPass,
                      keys = DBKeys::seasonPassCollectedKeyCount + DBKeys::CookPass,
                      collected = DBKeys::seasonPassCollectedRewardsIDs + DBKeys::CookPass,
                      bought = DBKeys::seasonPassPurchaseIDs + DBKeys::CookPass;
    // What one account must have, whichever device it was earned on. A claim goes into paid as
    // soon as it is made anywhere, but into claimed only after a sync, when other devices can know
    // of it.
    struct Account {
        std::map<std::string, int> goods, upgrades, keys;  // the keys by season
        std::map<int, int> won;                            // sub-levels by level
        std::set<std::string> bought, claimed, paid;       // passes; what the cloud has heard of; all claims
    };
    std::map<std::string, Account> ledger;
    // Joins the account's claimed set at a successful sync and is emptied when another account
    // signs in, or when the device starts afresh.
    std::array<std::set<std::string>, devices> claimed;  // here, for the account that is signed in
    std::mt19937 chance;
    int day = 0, at = 0;

    // From 0 to below - 1, so below must be positive. All choices come from this one generator, so
    // that a seed gives the same choices again; one more call anywhere changes all that follow.
    int pick(int below) { return int(chance() % unsigned(below)); }
    std::string placeOf(int device) const { return folder.path + "/" + std::to_string(device); }
    Account& mine() { return ledger[Save::UserID()]; }
    static std::string saveOf(const std::string& account) { return "SaveUserDataRoot/" + account + "/Data/GlobalData"; }
    int inCloud(const std::string& account, const std::string& key) { return fieldsOf(saveOf(account)).value(key, 0); }

    static std::string prizesOf(const std::string& account) { return "Prizes/" + account; }
    // Prizes aren't in the ledger, since the game may be left before it learns whether it got one.
    // The cloud's list of them decides: 5000 coins in the ledger and prizes of -12 and 40 make
    // 5028.
    int owned(const std::string& account, const std::string& key) {
        int sum = ledger[account].goods[key];
        const Json had = key == DBKeys::GameTotalCoins ? fieldsOf(prizesOf(account)) : Json::object();
        for (const Json& amount : had) sum += amount.get<int>();
        return sum;
    }

    // ---------------------------------------------------------------- Devices and days

    void open(int device) {
        at = device;
        Preferences::open(placeOf(device));
        GameDataSave::changed.clear();  // the last device's
        SignInSteps::refreshState();
        // A device's first opening in this life. Its claims may still be those of the previous
        // seed's player, as play() removes the folders but not these sets.
        if (!SPrefs::HasKey(DBKeys::IsFreshGameInstalled)) {
            MyDB::ResetDatabase();
            SaveMerge::mendAmounts();  // as at each start
            SPrefs::SetInt(DBKeys::IsNewFormat, 1);
            claimed[size_t(at)].clear();
            signIn("maya");
        }
        GameDataSave::instance->LoadData();
        step(5);
        DailyRewardInitilizer::DateValidation();
        beginSeason();
    }
    // What the disk holds after a frame is what a killed game leaves; its last write may have held all the same.
    void leave(bool killed) {
        const std::string place = placeOf(at), left = place + ".left";
        // The copy is taken before the steps below, so whatever they still write is lost to a
        // killed game. It replaces the folder only after the preferences are closed.
        if (killed) fs::copy(place, left);
        Cloud::steer("fail");
        step(180);
        // This also ends any failing or late spell that act() has begun, so the next device starts
        // with a cloud that answers.
        Cloud::steer("ready");
        Preferences::close();
        if (!killed) return;
        fs::remove_all(place);
        fs::rename(left, place);
    }
    DateTime today() const { return DateTime::of(2026, 3, 20, 10) + TimeSpan::days(day); }
    void passDays(int days) {
        day += days;
        steerDeviceClock(today().unixSeconds() * 1'000'000);
    }
    // As the pass does it.
    void beginSeason() {
        // Named after the first of the next month: on 21 March it is 04/01, and from 1 April,
        // which is day 12, it is 05/01. Passing days can thus change the season between two
        // openings.
        const std::string present = "TZSP#0" + std::to_string(today().month() + 1) + "/01/2026 00:00:00#";
        Runs::goOn("SeasonPass");
        if (SPrefs::GetString(season) == present) return;
        SPrefs::SetString(season, present);
        SPrefs::SetString(collected, "");
        SPrefs::SetInt(keys, 0);
        step();
    }
    void goOn() {
        leave(pick(2));
        if (pick(4) == 0) passDays(1 + pick(8));
        // It may be the same device again, which is then a plain restart.
        open(pick(devices));
        if (pick(3)) return void(sync());
        Save::ReadAllDataFromServer();  // a launch sync that is late
        Save::WriteGlobalDataToServer();
    }

    // ---------------------------------------------------------------- Accounts

    bool sync() {
        // Reading comes first, so that the write already builds on what other devices have told.
        // If either fails, the ledger must not take these claims as heard of.
        if (!answerOf(Save::ReadAllDataFromServer()) || !answerOf(Save::WriteAllDataToServer())) return false;
        // Merges a copy, because merge would take the names out of the device's own set.
        mine().claimed.merge(std::set(claimed[size_t(at)]));
        if (mine().claimed.contains(("day " + std::to_string(day))))
            EXPECT_FALSE(DailyRewardInitilizer::isOpen()) << "a day's claim would be paid again";
        for (int stage = 0; stage < stages; ++stage)
            if (mine().claimed.contains(nameOf(stage)))
                EXPECT_TRUE(isCollected(stage)) << nameOf(stage) << " would be paid again on " << at;
        return true;
    }
    // Nobody inherits what the last one had here, and the last one loses nothing.
    void signIn(const char* who) {
        const std::string before = Save::UserID();
        // A failed sign-in, or one to the same account, changes nothing, so the claims made here
        // stay noted.
        if (!answerOf(SignInSteps::GetUniqueId(SignInPlatform::Google, who)) || Save::UserID() == before) return;
        claimed[size_t(at)].clear();
        GameDataSave::instance->LoadData();
        step(5);
        // Must come before sync(), whose mine() would create the ledger entry and make a newcomer
        // look known.
        if (!ledger.contains(Save::UserID())) beRich();
        if (pick(4)) sync();
        DailyRewardInitilizer::DateValidation();
        beginSeason();
    }
    // Nobody runs out of anything: two devices can't both spend the last coin.
    void beRich() {
        for (const std::string& key : goods) MyDB::SETDATA(key, mine().goods[key] = 5000);
        step();
    }

    // ---------------------------------------------------------------- What a player does

    // Nobody pays while they are signed out: that counts only until somebody else has the device.
    void change(const std::string& key, int by) {
        if (key == DBKeys::LifeStorage) by = -1;  // time gives them back
        // A balance never goes below zero here, and a refused change leaves the ledger alone as
        // well.
        if (SPrefs::GetInt(key) + by < 0 || (by < 0 && !SignInState::IsLoggedIn)) return;
        MyDB::ChangeBalance(key, by);
        mine().goods[key] += by;
        step();  // a kill would lose what its frame has done
    }
    // Another device is online too, and its write may come between this one's reading and writing.
    void changeElsewhere(const std::string& key, int by) {
        if (key == DBKeys::LifeStorage) by = -1;
        // Not awaited: after zero to nine frames the commit below may fall before, into or after
        // this write.
        Save::WriteGlobalDataToServer();
        step(pick(10));
        const std::string account = Save::UserID();
        // Without a value in the cloud there is nothing yet that another device could have
        // changed.
        if (!fieldsOf(saveOf(account)).contains(key)) return;
        cloud.commit(CloudBatch().merge(saveOf(account), {{key, inCloud(account, key) + by}}));
        // Only the ledger and the cloud know of this change; the device at hand has to learn it by
        // reading.
        mine().goods[key] += by;
    }
    void win(int level) {
        GameDataSave::instance->SaveLevel(1, level);
        int& won = mine().won[level];
        // The ledger takes the level the game itself reports and keeps the highest, since the same
        // level may have got further on another device.
        won = std::max(won, GameDataSave::instance->GetTruckData(1)->GetLevelStatus(level));
        if (!Save::UserID().empty()) {
            MyDB::Count(keys);
            ++mine().keys[SPrefs::GetString(season)];
        }
        step();
        Save::LevelComplete_WriteToServerCall();
    }
    void upgrade() {
        const auto& items = GameDataSave::instance->GetUpgradeData(1)->upgradesInfo;
        const std::string item = std::next(items.begin(), pick(int(items.size())))->first;
        GameDataSave::instance->SaveItemUpgrade(1, item);
        int& level = mine().upgrades[item];
        level = std::max(level, GameDataSave::instance->GetItemStatus(1, item));
        // The payment may be refused, when signed out or short of coins. The upgrade then still
        // counts, in the game and in the ledger.
        change(DBKeys::GameTotalCoins, -upgradeCost);
    }
    void buyPass() {
        const std::string pass = SPrefs::GetString(season), has = SPrefs::GetString(bought);
        if (has.find(pass) == has.npos) SPrefs::SetString(bought, has + "$" + pass);
        mine().bought.insert(pass);
        change(DBKeys::GameTotalDiamonds, prize);
    }
    // The device is paid for each claim it makes, the ledger only for a name's first. If two
    // devices claim one stage before they hear of each other, both show 100 coins more, but 100 in
    // all must remain.
    void have(const std::string& name, std::function<void()> mark) {
        claim(*MyDB::instance, {.name = forThreeWeeks(name),
                                .rewards = {{RewardType::Coin, prize}},
                                .mark = std::move(mark),
                                .unseen = true});
        claimed[size_t(at)].insert(name);
        if (mine().paid.insert(name).second) mine().goods[DBKeys::GameTotalCoins] += prize;
        step();
    }
    void claimDay() {
        if (!DailyRewardInitilizer::isOpen() || mine().claimed.contains(("day " + std::to_string(day)))) return;
        have(("day " + std::to_string(day)), [] { DailyRewardInitilizer::markClaimed(false); });
    }
    // The season is part of the name, so the same stage in a later season is a new claim.
    std::string nameOf(int stage) const { return SPrefs::GetString(season) + std::to_string(stage); }
    bool isCollected(int stage) const {
        // The added "$" at both ends let the first and last entries match like the others: "$0$3"
        // becomes "$$0$3$", in which "$3$" is found.
        return ("$" + SPrefs::GetString(collected) + "$").find("$" + std::to_string(stage) + "$") != std::string::npos;
    }
    void claimStage(int stage) {
        if (isCollected(stage)) return;
        have(nameOf(stage),
             [&] { SPrefs::SetString(collected, SPrefs::GetString(collected) + "$" + std::to_string(stage)); });
    }
    // The game goes on, or is left, before the cloud has answered.
    void havePrize() {
        if (!SignInState::IsLoggedIn) return;
        // From -30 to 69, so a prize can also cost something. With only 40 names, some come up
        // again, and these must pay nothing the second time.
        const int amount = pick(100) - 30;
        const std::string path = prizesOf(Save::UserID()), name = std::to_string(pick(40));
        // Everything is captured by value, as the task may still run when this function has
        // returned and another account is signed in.
        auto take = [=](const PaymentMark& mark) { return takePrize(path, name, amount, mark); };
        fromCloud.dueWith(take, std::to_string(amount));
    }
    void act() {
        const std::string& key = goods[size_t(pick(int(goods.size())))];
        // Repeated cases set how often a thing happens: 19 and 20 fall to default, so two in 21
        // actions leave the device.
        switch (pick(21)) {
            case 0:
            case 1: return change(key, 1 + pick(50));
            case 2:
            case 3: return change(key, -1 - pick(50));
            case 4: return win(1 + pick(levels));
            case 5: return claimDay();
            case 6: return claimStage(pick(stages));
            case 7: return upgrade();
            case 8: return buyPass();
            case 9: return void(sync());
            case 10: return void(Cloud::steer(std::array{"ready", "fail", "late 1"}[size_t(pick(3))]));
            // Signs out only after a sync that succeeded, so that nothing untold is left behind.
            case 11: return sync() ? SaveOwner::signOut() : void();
            case 12: return signIn(pick(6) ? "maya" : "tom");
            case 13: return void(Save::WriteGlobalDataToServer());
            case 14: return changeElsewhere(key, pick(100) - 50);
            case 15: return step(150);  // the game hears and tells by itself
            case 16:
            case 17:
            case 18: return havePrize();
            default: return goOn();
        }
    }

    void checkDevice() {
        for (const std::string& key : goods)
            EXPECT_EQ(SPrefs::GetInt(key), owned(Save::UserID(), key)) << key << " on " << at;
        // Levels and upgrades are lower bounds, while goods and keys must match exactly.
        for (auto [level, won] : mine().won)
            EXPECT_GE(GameDataSave::instance->GetTruckData(1)->GetLevelStatus(level), won) << "level " << level;
        for (auto& [item, level] : mine().upgrades)
            EXPECT_GE(GameDataSave::instance->GetItemStatus(1, item), level) << item;
        EXPECT_EQ(SPrefs::GetInt(keys), mine().keys[SPrefs::GetString(season)]);
        for (auto& pass : mine().bought) EXPECT_NE(SPrefs::GetString(bought).find(pass), std::string::npos) << pass;
    }

    void play(unsigned seed) {
        chance.seed(seed);
        fs::remove_all(folder.path);
        fs::create_directories(folder.path);
        Cloud::open(folder.path + "/cloud.db", false);
        // A second connection to the same database, through which the test acts as the other
        // devices.
        DirectCloud here{folder.path + "/cloud.db"};
        std::swap(cloud, here);
        ledger.clear();
        day = 0;
        passDays(1);
        open(0);
        sync();
        for (int i = 0; i < actions; ++i) {
            act();
            step(pick(12));
        }
        // Three rounds over all devices: the first brings in what each still held back, the second
        // lets each hear the others, and only the third, from i = 6, checks.
        for (int i = 0; i < 3 * devices; ++i) {
            leave(false);
            open(i % devices);
            EXPECT_TRUE(sync());
            if (i >= 2 * devices) checkDevice();
        }
        leave(false);
        // Also covers accounts that no device is signed in to at the end.
        for (auto& [account, has] : ledger)
            for (auto& [key, amount] : has.goods)
                EXPECT_EQ(inCloud(account, key), owned(account, key)) << key << " of " << account;
    }
};

}  // namespace

TEST_F(Devices, GiveNothingBackAndLoseNothing) {
    startServices();
    Scenes::lasting().add("Accounts").attach<Save>();
    const int first = setting("DEVICES_SEED", 1), runs = setting("DEVICES_RUNS", 20);
    // Stops at the first seed that fails; the trace names it, and with DEVICES_RUNS=1 it can be
    // played alone.
    for (int seed = first; seed < first + runs && !HasFailure(); ++seed) {
        SCOPED_TRACE("DEVICES_SEED=" + std::to_string(seed));
        play(unsigned(seed));
    }
}
