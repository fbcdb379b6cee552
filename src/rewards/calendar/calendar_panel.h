// The panel of the daily reward: the calendar of 100 days, and beside it three small rewards for an advertisement each,
// which come back after ten minutes. Closing it collects what today has to give.
#pragma once
#include <array>

#include "rewards/calendar/login_days.h"
#include "rewards/parts/reward_panel.h"

class DailyRewardHandler : public Single<DailyRewardHandler, RewardPanel> {
  public:
    struct AdReward {
        const char* timerKey;
        RewardDataType reward;
    };
    static constexpr std::array adRewards{AdReward{"FreeWatchAd1", {RewardType::NoBurn, 1}},
                                          AdReward{"FreeWatchAd2", {RewardType::Diamond, 3}},
                                          AdReward{"FreeWatchAd3", {RewardType::Coin, 100}}};
    static constexpr int adMinutes = 10;

    DailyRewardHandler() : Single({.autoOpenKey = "LastAutoOpenDay_DailyReward"}) {}
    static bool CanCollectRewardToday() { return DailyRewardInitilizer::CanCollectRewardToday(); }
    static bool needsNetwork();  // to pay anything
    void ClosePanel() override;

    void OnCollectButton_Clicked();
    void OnAdCollectButton_Clicked();
    void WatchAdReward(const AdReward& offer);

    void onWake() override;
    void onStart() override { run(watchTheDay()); }

  private:
    void addView(Node& screen) override;
    Routine watchTheDay();
    bool GiveReward(int index, bool doubled);
    void stampToday();

    Ref<Node> today_;  // its cell, while that is in view
    bool isCollecting_ = false, isAutoClose = false;
};
