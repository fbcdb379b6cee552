// What players are praised for. Not there yet.
#pragma once
#include "core/engine.h"
#include "core/time/date_time.h"
#include "shell/popups/auto_open_queue.h"

enum class Achievements {
    ServeCustomers = 0,
    ServeDishes = 1,
    WithoutFailedLevel = 2,
    UseAnyPowerups = 3,
    Make3Combos = 4,
    Make4Combos = 5,
    CompleteLevelWitoutlossingAnyCustomer = 6,
    PlayFor7Days = 7,
    CollectLikes = 8,
    UseCandy = 9,
    EarnTips = 11,
    EarnCoins = 12,
    SpendCoinsForUpgrade = 13,
    Play1hourStraight = 15,
    SpendDiamonds = 16,
    WinLevelsInRowWithoutburningAnything = 17,
    WinLevelsInRowWithoutputtingDishInDustbin = 18,
    WinLevelsInaDay = 19,
    WinwithInstacook = 20,
    Winwith2xcoins = 21,
    WinwithNoburn = 22,
    WinwithMagicserve = 23,
    WinwithAutoserve = 24
};

struct AchievementStaticClass {
    // Of the running level.
    static inline bool IsUseDustbin = false, IsFoodBurn = false;
    static inline int UsedMagicBoosterCounter = 0, UsedInstaServeCounter = 0;

    static void AddAmount(Achievements, int, bool /*save*/) {}
    static void SetAmount(Achievements, int, bool /*save*/) {}
    static int GetAmount(Achievements) { return 0; }
    static DateTime GetAchievemetScoreDate(Achievements) { return {}; }
    static void AddUpgradeTruck(int /*restaurant*/, bool /*all its upgrades are bought*/) {}
    static void SaveProgress() {}
};

class AchievementPopupController : public Component {
  public:
    static inline Ref<AchievementPopupController> instance;
    virtual bool HasNewAchievementAvailable() = 0;
};

class AchievementPopAnimation : public Component, public IBasePanelOpenConditionInterface {
  public:
    static inline Ref<AchievementPopAnimation> instance;
};
