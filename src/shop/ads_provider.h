// Shows advertisements, for features that ask for one.
#pragma once
#include <string>

#include "core/engine.h"

enum class BannerAdPoss { CenterLeft, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center };

// For what an advertisement pays; the names are reported.
enum class WatchAdTypes {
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

// A feature that pays the player for watching an advertisement.
struct IAdRewardProvider {
    virtual ~IAdRewardProvider() = default;
    virtual void WatchAds() = 0;           // asks for the advertisement
    virtual void GiveAdWatchReward() = 0;  // it was watched: the reward is earned
};

class AdsProvider : public Component {
  public:
    static inline Ref<AdsProvider> Instance;
    bool IsShowingAds = false;
    std::string BannerPlacement;
    virtual void ShowBannerAd(BannerAdPoss position) = 0;  // a medium rectangle
    virtual void HideBannerAd() = 0;
    virtual bool IsRewardedVideoAdReady() const = 0;
    virtual void LoadRewardedAd(bool freshRetries) = 0;
    // `starts` hears whether an advertisement is shown now.
    virtual void WatchAdToGetReward(IAdRewardProvider& provider, std::function<void(bool starts)> answer,
                                    WatchAdTypes placement) = 0;
};

// Full-screen advertisements between levels.
struct LevelCompleteAds {
    static void OnLevelWin(int /*highestLevel*/) {}
};
