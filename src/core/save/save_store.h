// The player's saved balances, rewards and stored timers, over the secure store. Whoever changes an amount writes it
// with SETDATA, which tells the listeners first; a reward of any kind is banked with SaveRewardData.
#pragma once
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/engine.h"
#include "core/save/save_keys.h"

enum class RewardType : int;

using SavedValue = std::variant<int, double, std::string>;

struct BalanceChange {
    bool increased;
    int amount;
    std::string key;
};

class MyDB : public First<MyDB> {
  public:
    bool IsResetDatabase = false;   // developers: empty the save and leave
    bool IsGlobalTestMode = false;  // the player counts as past level 1, and no tutorial starts
    bool IsLoadBundleFromLocal = false;
    std::vector<RewardType> onlyTimers;  // their amounts are minutes

    // Raised before every int write through SETDATA, also when nothing changes.
    static inline Signal<const BalanceChange&> OnGameBalanceChanceEvent;
    static void RaiseBalanceChanceEvent(std::string_view key, int oldValue, int newValue);

    // As SPrefs reads them, which the game asks.
    static int GetIntData(std::string_view key);
    static std::string GetStringData(std::string_view key);
    static float GetFloatData(std::string_view key);
    static void SETDATA(std::string_view key, const SavedValue& value, GetTypeClass::Type type = GetTypeClass::IntType);

    static void Count(std::string_view key, int more = 1);  // for counters that aren't balances

    // A balance goes up or down, other than by a reward; the cloud hears of it even if the player is offline now.
    static void ChangeBalance(std::string_view key, int change);

    static int GetRewardData(RewardType type);
    // Banks nothing while the clock can't be trusted.
    static void SaveRewardData(RewardType type, int amount);
    static void SavePaidReward(RewardType type, int amount);  // whatever the clock says

    // --- Stored timers, by the name of their TimerKeys member. A timer never runs more than 100 minutes ahead.
    static void AddInTimer(std::string_view timer, int minutes, bool notify);
    static bool IsTimerExpired(std::string_view timer);
    static std::string GetInfLifeTime();  // " 12 min" of unlimited lives, "" when there are none

    // Empties the save and writes what a new player starts with.
    static void ResetDatabase();
    static int newcomersGoods(std::string_view key);

    MyDB();
    void onWake() override;

  private:
    Subscriptions listening_;
};

// Changes made while signed out or offline, for the cloud to settle at the next restore.
struct OfflineDeductionForDB {
    static void DeductOffline(std::string_view key, int amount);  // spending is positive, a gain negative
};
