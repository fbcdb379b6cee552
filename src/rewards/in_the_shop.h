// The rewards' places in the shop: their cards on its tabs, their turns among its offers that open by themselves, and
// the wheel on its hanging sign. They announce themselves; the header only has two entries for the queue.
#pragma once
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
