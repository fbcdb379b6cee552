// Two accounts on three devices, whose player does as they please, while the cloud is late or fails and the game is
// killed at any frame. A plain ledger knows what each account must have in the end. DEVICES_RUNS is how many such
// players there are, DEVICES_SEED the first one's number.
#include <random>

#include "accounts/accounts_fixture.h"
#include "accounts/cloud_save.h"
#include "core/save/progress_records.h"
#include "core/state/sign_in_state.h"
#include "core/time/date_time.h"
#include "rewards/calendar/login_days.h"

namespace {

using Save = LoginServerReadWriteController;
namespace fs = std::filesystem;

struct Devices : WithAccounts {
    static constexpr int devices = 3, actions = 40, levels = 10;
    const std::vector<std::string> goods{DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds, DBKeys::MagicBoosterStorage,
                                         DBKeys::AutoServeBoosterStorage};
    struct Account {
        std::map<std::string, int> goods;
        std::map<int, int> won;  // sub-levels by level
        int claimed = 0;         // the last day whose claim the cloud has heard of
    };
    std::map<std::string, Account> ledger;
    std::array<int, devices> claimed;
    std::mt19937 chance;
    int day = 0, at = 0;

    int pick(int below) { return int(chance() % unsigned(below)); }
    std::string placeOf(int device) const { return folder.path + "/" + std::to_string(device); }
    Account& mine() { return ledger[Save::UserID()]; }
    static std::string saveOf(const std::string& account) { return "SaveUserDataRoot/" + account + "/Data/GlobalData"; }
    int inCloud(const std::string& account, const std::string& key) { return fieldsOf(saveOf(account)).value(key, 0); }

    void open(int device) {
        at = device;
        Preferences::open(placeOf(device));
        const bool isNew = !SPrefs::HasKey(DBKeys::IsFreshGameInstalled);
        if (isNew) {
            MyDB::ResetDatabase();
            SPrefs::SetString(DBKeys::Login_UserID, "7");
        }
        GameDataSave::instance->LoadData();
        step(5);
        if (isNew) sync();
        DailyRewardInitilizer::DateValidation();
    }
    // What the disk holds after a frame is what a killed game leaves; its last write may have held all the same.
    void leave(bool killed) {
        const std::string place = placeOf(at), left = place + ".left";
        if (killed) fs::copy(place, left);
        Cloud::steer("fail");
        step(180);
        Cloud::steer("ready");
        Preferences::close();
        if (!killed) return;
        fs::remove_all(place);
        fs::rename(left, place);
    }
    void passDays(int days) {
        day += days;
        steerDeviceClock((DateTime::of(2026, 3, 2, 10) + TimeSpan::days(day)).unixSeconds() * 1'000'000);
    }

    bool sync() {
        if (!answerOf(Save::ReadAllDataFromServer()) || !answerOf(Save::WriteAllDataToServer())) return false;
        mine().claimed = std::max(mine().claimed, claimed[at]);
        if (mine().claimed == day) EXPECT_FALSE(DailyRewardInitilizer::isOpen()) << "a claim would be paid again";
        return true;
    }
    // The device's goods go along, where the other account has fewer.
    void changeAccount() {
        Cloud::steer("ready");
        if (!sync()) return;
        const std::string other = Save::UserID() == "7" ? "8" : "7";
        for (const std::string& key : goods)
            ledger[other].goods[key] += std::max(0, SPrefs::GetInt(key) - inCloud(other, key));
        SPrefs::SetString(DBKeys::Login_UserID, other);
        EXPECT_TRUE(sync());
    }
    void change(const std::string& key, int by) {
        MyDB::ChangeBalance(key, by);
        mine().goods[key] += by;
        step();  // a kill would lose what its frame has done
    }
    // Another device is online too, and its write may come between this one's reading and writing.
    void changeElsewhere(const std::string& key, int by) {
        Save::WriteGlobalDataToServer();
        step(pick(10));
        const std::string account = Save::UserID();
        cloud.commit(CloudBatch().merge(saveOf(account), {{key, inCloud(account, key) + by}}));
        mine().goods[key] += by;
    }
    void win(int level) {
        GameDataSave::instance->SaveLevel(1, level);
        int& won = mine().won[level];
        won = std::max(won, GameDataSave::instance->GetTruckData(1)->GetLevelStatus(level));
        step();
        Save::LevelComplete_WriteToServerCall();
    }
    void claim() {
        if (!DailyRewardInitilizer::isOpen() || mine().claimed == day) return;
        DailyRewardInitilizer::markClaimed(false);
        claimed[at] = day;
        change(DBKeys::GameTotalCoins, 100);
    }
    void goOn() {
        leave(pick(2));
        if (pick(4) == 0) passDays(1);
        open(pick(devices));
        if (pick(3)) return void(sync());
        Save::ReadAllDataFromServer();  // a launch sync that is late
        Save::WriteGlobalDataToServer();
    }
    void act() {
        const std::string& key = goods[size_t(pick(int(goods.size())))];
        switch (pick(13)) {
            case 0:
            case 1: return change(key, 1 + pick(50));
            case 2:
            case 3: return change(key, -1 - pick(50));
            case 4: return win(1 + pick(levels));
            case 5: return claim();
            case 6: return void(sync());
            case 7: return void(Cloud::steer(std::array{"ready", "fail", "late 1"}[size_t(pick(3))]));
            case 8: SignInState::IsLoggedIn = !SignInState::IsLoggedIn; return;
            case 9: return pick(4) ? void() : changeAccount();
            case 10: return Save::WriteGlobalDataToServer();
            case 11: return changeElsewhere(key, pick(100) - 50);
            default: return goOn();
        }
    }

    void play(unsigned seed) {
        chance.seed(seed);
        fs::remove_all(folder.path);
        fs::create_directories(folder.path);
        Cloud::open(folder.path + "/cloud.db", false);
        DirectCloud here{folder.path + "/cloud.db"};
        std::swap(cloud, here);
        ledger.clear();
        claimed.fill(day = 0);
        passDays(1);
        SignInState::IsLoggedIn = true;
        open(0);
        for (const std::string& key : goods) MyDB::SETDATA(key, mine().goods[key] = 5000);
        sync();
        for (int i = 0; i < actions; ++i) {
            act();
            step(pick(12));
        }
        SignInState::IsLoggedIn = true;
        for (int i = 0; i < 3 * devices; ++i) {
            leave(false);
            open(i % devices);
            EXPECT_TRUE(sync());
            if (i < 2 * devices) continue;
            for (auto& [key, amount] : mine().goods) EXPECT_EQ(SPrefs::GetInt(key), amount) << key << " on " << at;
            for (auto [level, won] : mine().won)
                EXPECT_GE(GameDataSave::instance->GetTruckData(1)->GetLevelStatus(level), won) << "level " << level;
        }
        leave(false);
        for (auto& [account, has] : ledger)
            for (auto& [key, amount] : has.goods) EXPECT_EQ(inCloud(account, key), amount) << key << " of " << account;
    }
};

int setting(const char* name, int otherwise) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : otherwise;
}

}  // namespace

TEST_F(Devices, GiveNothingBackAndLoseNothing) {
    startServices();
    const int first = setting("DEVICES_SEED", 1), runs = setting("DEVICES_RUNS", 20);
    for (int seed = first; seed < first + runs && !HasFailure(); ++seed) {
        SCOPED_TRACE("DEVICES_SEED=" + std::to_string(seed));
        play(unsigned(seed));
    }
}
