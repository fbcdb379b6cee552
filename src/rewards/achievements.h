// The counters of what players are praised for. The whole game raises them; the popup in achievements/ pays for them.
// Until the first level is won nothing counts.
#pragma once
#include <functional>

#include "core/engine.h"
#include "core/time/date_time.h"
#include "platform/json_fwd.h"

// Names and numbers are both saved.
enum class Achievements {
    ServeCustomers,
    ServeDishes,
    WithoutFailedLevel,
    UseAnyPowerups,
    Make3Combos,
    Make4Combos,
    CompleteLevelWitoutlossingAnyCustomer,
    PlayFor7Days,
    CollectLikes,
    UseCandy,
    CompleteDailyTask,
    EarnTips,
    EarnCoins,
    SpendCoinsForUpgrade,
    CompleteAllUpgradesForRestaurant,
    Play1hourStraight,
    SpendDiamonds,
    WinLevelsInRowWithoutburningAnything,
    WinLevelsInRowWithoutputtingDishInDustbin,
    WinLevelsInaDay,
    WinwithInstacook,
    Winwith2xcoins,
    WinwithNoburn,
    WinwithMagicserve,
    WinwithAutoserve
};

struct AchievementStaticClass {
    static constexpr int UnlockedAt = 1;
    static constexpr const char* ProgressDictKey = "ProgressDictKey";
    static constexpr const char* ProgressDateDictKey = "ProgressDateDictKey";
    static constexpr const char* TotalTrucksUpgardedKey = "TotalTrucksUpgardedKey";
    static constexpr const char* AchievementDataKey = "AchievementDataKey";

    // Of the running level.
    static inline bool IsUseDustbin = false, IsFoodBurn = false;
    static inline int UsedMagicBoosterCounter = 0, UsedInstaServeCounter = 0;
    static void ResetGamePlayKeys();

    static bool IsUnlocked();
    static void AddAmount(Achievements type, int amount, bool wantSave);
    static void SetAmount(Achievements type, int amount, bool wantSave);
    static void TakeOff(Achievements type, int amount);  // for a claim: the day of the last change stays
    static int GetAmount(Achievements type);
    static DateTime GetAchievemetScoreDate(Achievements type);  // of its last change; now when there was none

    // A restaurant counts once, when it is first seen with all its upgrades bought.
    static void AddUpgradeTruck(int truckNo, bool status);
    static bool IsTruckUpgarded(int truckNo);

    static inline Signal<> onPanelUpdate;  // after Reload
    static void LoadDict();
    static void SaveProgress();
    static void Reload();         // the stored texts have been replaced, as from the cloud
    static void DeleteAllData();  // on this device; the cloud keeps its copy
    static void ClearKeys();      // and the cloud hears of it

    // Hands over the JSON that is stored under `key`, if any. When it is damaged, or `take` fails, the text is put
    // aside under the key followed by "_Damaged", and the answer is false.
    static bool readStored(const char* key, const std::function<void(const Json&)>& take);
};
