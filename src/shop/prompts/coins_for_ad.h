// The button on the upgrades' screen that pays coins for an advertisement; how many stands in assets/store/shop.json.
#pragma once
#include "core/engine.h"
#include "shop/ads_provider.h"

class WatchAdForCoinBtn : public Component, public IAdRewardProvider {
  public:
    void WatchAds() override;
    void GiveAdWatchReward() override;
    void onStart() override;
};

Node& addCoinsForAdButton(Node& parent, Vec2 at);
