// Turns of the queue that open the shop at a tab of rewards, a daily spin for likes, and a film beside the welcome
// back. Nothing queues the first, and no panel offers the others.
#pragma once
#include <functional>

#include "shop/ads_provider.h"
#include "shop/shop_panel.h"

// Opens the shop at a tab as its turn of the queue.
template <Panel tab>
class ShopTabAutoOpener : public Component, public IBasePanelOpenConditionInterface {
  public:
    void InitialPanelOpenCall(std::function<void()> closeCallback) override {
        auto& shop = *PurchasePanelController::instance;
        shop.panelCloseCall = std::move(closeCallback);
        shop.OpenPanel(tab);
        if (!shop.IsOpen()) shop.panelCloseCall();
    }
};
using DailyRewardAutoOpener = ShopTabAutoOpener<Panel::DailyReward>;
using GiftOfTheDayPanelAutoOpener = ShopTabAutoOpener<Panel::Package>;

// Likes, of which one a day can be given in place of the free spin. No panel offers them at present.
struct LikeFreeSpinScript {
    static constexpr const char* progressKey = "SpinnerLikeProgress";
    static constexpr int timeInMinutes = 1440, likesInAll = 5;
    static void OnLikeButtonClicked();
    static int GetProgress();
    static void ResetProgress();
};

// It pays nothing.
class WelcomeBackFilm : public Component, public IAdRewardProvider {
  public:
    void WatchAds() override;
    void GiveAdWatchReward() override;
};
