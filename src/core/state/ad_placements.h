/*
 * Gives each occasion for watching an advertisement a value of its own, with None at the end for
 * no occasion.
 */
#pragma once

// For what an advertisement pays; the names are reported.
enum class WatchAdTypes {
    // This is number 0, so a zero-initialised value means this one and not None.
    NewDailyTask,
    RefreshDailyTask,
    CandyStoreHourDecrease,
    OfferPanelDiamondsReward,
    OfferPanelCoinsReward,
    OfferPanelMagicBoosterReward,
    EnergyRefill,
    WatchAdLevelComplete,
    ExtraChance,
    SortOnCoins,
    SortOnDiamonds,
    DiamondAds,
    MysteryBoxRewards,
    LetUsHelpBooster,
    PickYouPlateEventContinue,
    RedChestWatchAdReward,
    FreeRewardPanelWatchAD,
    EndlessTreasureWatchAds,
    DailyRewardWatchAd,
    WelcomeBackWatchAd,
    UpdateWatchAd,
    WatchAdTruckCompleted,
    UpgradeCoinWatchAd,
    None
};
