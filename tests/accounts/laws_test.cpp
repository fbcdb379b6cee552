// Random lives of one player on one to three devices, beside a plain list of what was earned, spent and claimed: all
// have that in the end, and meeting again changes nothing. A phone may begin as a guest's, and sign in later.
// LAWS_LIVES is how many such players each share has, LAWS_SEED the first one's number.
#include <random>

#include "accounts/accounts_fixture.h"
#include "accounts/runs.h"
#include "accounts/save_merge.h"
#include "accounts/save_owner.h"
#include "accounts/saved_keys.h"
#include "core/state/sign_in_state.h"
#include "core/time/date_time.h"
#include "shell/rewards/claim.h"

namespace {

using Goods = std::map<std::string, int>;

struct Laws : WithAccounts, testing::WithParamInterface<int> {
    const std::vector<std::string> goods{DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds, DBKeys::MagicBoosterStorage,
                                         "MysteryBoxKeyCount", DBKeys::LifeStorage};
    // Once for each account, and marked by a value of the same name.
    const std::vector<std::string> gifts{DBKeys::IsCollectGoogleReward, DBKeys::IsCollectFBReward};
    const std::string stages = "seasonPassPurchaseIDsGMSP", record = DBKeys::GameLevelFailCount;

    struct Game {
        Goods has, played, bought;  // all in all; earned and spent, without what has a name; for money
        std::set<std::string> claimed;
        int most = 0, exchanges = 0;
    };
    struct Device {
        bool isIn = false;
        Game guests;  // before
    };
    TemporaryFolder saves{"/dev/shm"};  // thousands are opened, and none waits for a disk
    std::vector<Device> devices;
    std::optional<Game> account;
    Json ledger, balances;
    std::mt19937 chance;
    int64_t now = 0;
    int at = -1;
    std::string told;  // the steps so far

    int pick(int below) { return int(chance() % unsigned(below)); }
    Device& here() { return devices[size_t(at)]; }
    Game& mine() { return here().isIn ? *account : here().guests; }

    void enter(int device) {
        now += 7;
        steerDeviceClock(now * 1'000'000);
        if (std::exchange(at, device) == device) return;
        Preferences::open(saves.path + "/" + std::to_string(at));
        SignInState::IsLoggedIn = here().isIn;
        if (!SPrefs::HasKey(DBKeys::IsFreshGameInstalled)) MyDB::ResetDatabase();
        SaveMerge::mendAmounts();
        Runs::goOn();
    }

    // ---------------------------------------------------------------- The cloud, as the game meets it

    void read() {
        if (!ledger.empty()) SaveMerge::hear(ledger, balances);
    }
    void write(bool isAnswered = true) {
        Json all = ledger, plain = balances;
        if (SaveMerge::putInto(all, plain)) ledger = parseJson(jsonText(all)), balances = parseJson(jsonText(plain));
        if (isAnswered) SaveMerge::noteTold();
    }
    void hearAll() {
        const int present = at;
        for (int device = 0; device < int(devices.size()); ++device)
            if (devices[size_t(device)].isIn) enter(device), read(), write();
        enter(present);
        if (here().isIn) read();
    }
    // A guest's game becomes the account's, or brings it all that has come in and is still there, but for a newcomer's
    // goods and for prizes that the account has had. These are known by then. They have paid first: as far as they have
    // paid for boosters, these don't come, either.
    void signIn() {
        if (here().isIn) return;
        hearAll();
        Game brought = here().guests;
        here().isIn = SignInState::IsLoggedIn = true;
        SPrefs::SetString(DBKeys::Login_UserID, "7");
        SPrefs::SetString("Google", "maya");
        if (!account) {
            account = brought;
            for (const std::string& key : goods) account->has[key] = SPrefs::GetInt(key);
        } else {
            Goods more = brought.bought;
            for (auto& [key, played] : brought.played) more[key] += std::max(0, played);
            for (const std::string& gift : brought.claimed)
                if (!account->claimed.contains(gift)) more[goodOf(gift)] += worth;
            const int spent = brought.exchanges * price;
            const int others = SPrefs::GetInt(diamonds) + spent - more[diamonds];  // that were there to pay with
            more[boosters] += brought.exchanges * pieces - std::clamp(others, 0, spent) * pieces / price;
            for (const std::string& key : goods) account->has[key] += std::min(more[key], SPrefs::GetInt(key));
            account->claimed.insert(brought.claimed.begin(), brought.claimed.end());
            account->most = std::max(account->most, brought.most);
        }
        for (int twice = 0; twice < 2; ++twice) read(), write();  // the game listens
    }

    // ---------------------------------------------------------------- What a player does

    static constexpr int worth = 100, price = 20, pieces = 2;
    const std::string diamonds = DBKeys::GameTotalDiamonds, boosters = DBKeys::MagicBoosterStorage;
    const std::string& goodOf(const std::string& gift) const { return goods[gift.size() % goods.size()]; }

    // Two devices that spend the same last coin are another test's.
    bool has(const std::string& key, int price) {
        constexpr int enoughForAll = 100;
        if (price > 0 && here().isIn && SPrefs::GetInt(key) < enoughForAll) hearAll();
        return SPrefs::GetInt(key) >= price;
    }
    void change(const std::string& key, int by) {
        if (!has(key, -by)) return;
        MyDB::ChangeBalance(key, by);
        mine().has[key] += by;
        mine().played[key] += by;
    }
    void buy(const std::string& key) {
        countOnce(forThreeWeeks("order " + std::to_string(now)), {}, [&] { MyDB::ChangeBalance(key, worth); });
        mine().has[key] += worth;
        mine().bought[key] += worth;
    }
    void exchange() {
        if (!has(diamonds, price)) return;
        countOnce(
            Claim::eachTime, [&] { MyDB::ChangeBalance(boosters, pieces); },
            [&] { MyDB::ChangeBalance(diamonds, -price); });
        mine().has[diamonds] -= price;
        mine().has[boosters] += pieces;
        ++mine().exchanges;
    }
    // As it does by the clock: what was lost comes back.
    void regainLife() {
        const std::string key = DBKeys::LifeStorage;
        if (SPrefs::GetInt(key) >= MyDB::newcomersGoods(key)) return;
        countOnce(SaveOwner::isGuests() ? Claim::eachTime : forThreeWeeks("lives since " + std::to_string(now)), {},
                  [&] { MyDB::ChangeBalance(key, 1); });
        mine().has[key] += 1;
        mine().played[key] += 1;
    }
    void claimGift(const std::string& gift, const std::function<void()>& mark) {
        countOnce(forThreeWeeks(gift), mark, [&] { MyDB::ChangeBalance(goodOf(gift), worth); });
        if (mine().claimed.insert(gift).second) mine().has[goodOf(gift)] += worth;
    }
    void claimMarked() {
        const std::string& gift = gifts[size_t(pick(int(gifts.size())))];
        if (!SPrefs::HasKey(gift)) claimGift(gift, [&] { SPrefs::SetBool(gift, true); });
    }
    void claimStage() {
        const std::string stage = "stage " + std::string(size_t(1 + pick(6)), 'I'),
                          had = "$" + SPrefs::GetString(stages);
        if (here().isIn && (had + "$").find("$" + stage + "$") == had.npos)
            claimGift(stage, [&] { SPrefs::SetString(stages, (had + "$" + stage).substr(1)); });
    }
    void raise() {
        MyDB::Count(record, 1 + pick(3));
        mine().most = std::max(mine().most, SPrefs::GetInt(record));
    }
    void act() {
        const int device = pick(int(devices.size())), what = pick(19);
        told += " " + std::to_string(device) + ":" + std::to_string(what);
        enter(device);
        const std::string& key = goods[size_t(pick(int(goods.size())))];
        switch (what) {
            case 0:
            case 1: return change(key, 1 + pick(50));
            case 2: return change(key, -1 - pick(30));
            case 3: return claimMarked();
            case 4: return claimStage();
            case 5: return raise();
            case 6: return void(now += (1 + pick(30)) * 3600);
            case 7: return void(now += pick(5) ? 86400 : 40 * 86400);
            case 8: return signIn();
            case 9: return here().isIn ? write(false) : void();
            case 10: return buy(key);
            case 11: return exchange();
            case 12: return change(DBKeys::LifeStorage, -1);
            case 13:
            case 14: return regainLife();
            default: return !here().isIn ? void() : what % 2 ? read() : write();
        }
    }

    // ---------------------------------------------------------------- In the end

    std::map<std::string, Json> all() {
        std::map<std::string, Json> values;
        for (const SavedKey& it : SavedKey::all())
            if (it.key != DBKeys::KeysOfLevels) values[it.key] = it.saved();  // the map draws them anew
        return values;
    }
    void check() {
        std::map<std::string, Json> first;
        for (int round = 0; round < 3; ++round)
            for (int device = 0; device < int(devices.size()); ++device) {
                enter(device);
                signIn();
                read();
                write();
                if (round < 2) continue;
                for (auto& [key, amount] : account->has)
                    EXPECT_EQ(SPrefs::GetInt(key), amount) << key << " on " << device;
                EXPECT_EQ(SPrefs::GetInt(record), account->most);
                if (first.empty()) first = all();
                for (auto& [key, value] : all()) EXPECT_EQ(value, first[key]) << key << " on " << device;
                if (HasFailure()) return;
            }
    }
    void play(unsigned seed) {
        chance.seed(seed);
        Preferences::close();
        for (auto& save : std::filesystem::directory_iterator(saves.path)) std::filesystem::remove_all(save);
        at = -1;
        now = DateTime::of(2026, 3, 10, 10).unixSeconds();
        devices.assign(size_t(1 + pick(3)), {});
        account.reset();
        ledger = balances = Json::object();
        told.clear();
        for (int steps = 5 + pick(40); steps > 0; --steps) act();
        check();
    }
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(, Laws, testing::Range(0, 16));  // each in a process of its own, side by side
TEST_P(Laws, HoldInEveryLife) {
    startServices();
    const int lives = setting("LAWS_LIVES", 20), first = setting("LAWS_SEED", 1) + lives * GetParam();
    for (int seed = first; seed < first + lives && !HasFailure(); ++seed) {
        play(unsigned(seed));
        if (HasFailure()) std::cout << "LAWS_SEED=" << seed << " LAWS_LIVES=1, share 0:" << told << "\n";
    }
}
