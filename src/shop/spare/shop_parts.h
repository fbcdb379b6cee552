// A banner that comes with a popup, the count of an offer that fills the candy store up, and what else the shop could
// be asked and told. No popup and no offer has the former, and nobody does the latter.
#pragma once
#include "core/engine.h"
#include "shop/prompts/rate_us.h"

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
int GetAvailableCandyForPurchase();  // that the candy store has room for

void ResetConsentInformation();    // to advertisements
void SetConfigValue(int minutes);  // between two of them
void RemoveLastBoughtDate();       // every starter pack is on offer again
void RemoveLastDate();
void ClearPlayerData();  // of the VIP pass
void FiveStarButtonClick(RateUsScript& prompt);
bool IsInAppRatingLevelComplete();
