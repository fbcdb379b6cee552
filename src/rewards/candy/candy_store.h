// The sweet shop, which refills the candy booster for nothing: five candies every four hours, as far as the player's
// jar has room. Diamonds end the wait or buy a larger jar; an advertisement shortens the wait.
#pragma once
#include "core/time/date_time.h"
#include "rewards/parts/reward_panel.h"

class CandyStore : public Single<CandyStore, RewardPanel> {
  public:
    static constexpr int batch = 5;  // candies
    static constexpr TimeSpan cookingTime = TimeSpan::hours(4), adShortens = TimeSpan::hours(2);
    static constexpr int finishPrice = 60, UpgradeCost = 50;  // diamonds; each upgrade costs that much more
    static constexpr const char* timerKey = "CandyTimer";
    static constexpr const char* IsFirstTimeUnlocked_Candy = "IsFirstTimeUnlocked_Candy";

    CandyStore() : Single({.autoOpenKey = "LastAutoOpenDay_Candy", .showsBalances = true}) {}
    static bool IsUnlocked();
    static bool IsFirstTimeUnlocked();
    static bool isReady();
    static bool IsCandyClaimAvailable();  // and there is room for all of it
    static TimeSpan timeLeft();
    static int candies();
    static int StorageCapacity();
    static int upgradePrice();
    static std::string state();  // for the player: when there is something to collect, or why there isn't

    void ClaimRewardButtonClick();
    void CollectEffectNowStore();  // as many as fit
    void UpgradeByDiamond(const Node& button);
    void UpgradeStorageByCoins(const Node& button);  // it costs diamonds
    void WatchAds();

    void onWake() override;

  private:
    bool mayOpen() override { return IsUnlocked(); }
    void addView(Node& screen) override;
    void opened() override;
    void OpenStorageFullPanel();
    void OpenNowStoragePanel();

    Ref<Node> view_, tray_;
};
