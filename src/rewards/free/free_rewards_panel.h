// The panel that gathers what costs nothing: coins every half hour, diamonds for advertisements with a booster for
// every fifth, and the ways to the tasks, the wheels, the play-time rewards and the mystery box.
#pragma once
#include <array>

#include "rewards/parts/reward_panel.h"

struct FreeCoinTab {
    static constexpr const char* timerKey = "FreeCoinsTimer";
    static constexpr int timeInMinutes = 30, rewardCoinAmount = 200;
    static bool IsCollectButtonAvailable();
    static int coinsSoFar();  // they add up while the player waits
};

struct WatchADTab {
    static constexpr const char* progressKey = "FreeRewardWatchADProgressKey";
    static constexpr const char* rewardKey = "FreeRewardWatchADRewardKey";
    static constexpr int diamonds = 3, adsForBooster = 5;
    static int progress();
    static RewardDataType boosterOnOffer();
    static void countAd();  // after the fifth another booster is on offer
};

class FreeRewardPanelHandler : public Single<FreeRewardPanelHandler, RewardPanel> {
  public:
    static constexpr int unlockLevel = 5;

    FreeRewardPanelHandler() : Single({.autoOpenKey = "LastAutoOpenDay", .guarded = false}) {}
    static bool IsUnlocked();
    static bool FreeCoinNewsFeedClaim() { return IsUnlocked() && FreeCoinTab::IsCollectButtonAvailable(); }
    static bool hasSomethingWaiting();

    void OnCollectButton_Clicked();
    void WatchAdButton_Clicked();
    void leadTo(RewardPanel& other);  // which takes this one's place, also in the queue

  private:
    bool mayOpen() override { return IsUnlocked(); }
    void addView(Node& screen) override;
};
