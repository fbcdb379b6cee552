// A banner that comes with a popup, and the count of an offer that fills the candy store up. No popup and no offer has
// them.
#pragma once
#include "core/engine.h"

// On a popup: the banner is there while it is.
class ShowBannerAdOnOpen : public Component {
  public:
    void onEnable() override;
    void onDisable() override;
};

// For an offer that only fills the candy store up: how many it shows.
struct SetRequireCandyPurchase {
    static int shown(int giveReward);
};
