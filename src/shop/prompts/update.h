// Tells on the map that the store has a newer version of the game, and after an update thanks the player with the
// rewards in assets/store/shop.json, which an advertisement doubles.
#pragma once
#include "shop/parts.h"

class UpdateChecker : public ShopPopup {
  public:
    void OpenPanel(bool isUpdateFound);
    void ClaimUpdateReward() { pay(false); }
    void WatchAds();
    static void OpenGooglePlaystore();

  private:
    static std::vector<RewardDataType> rewards(bool doubled);
    void fill(bool toClaim);
    void pay(bool doubled);
};

class UpdateCheckFirst : public First<UpdateCheckFirst, UpdateChecker> {
  public:
    Routine CheckForGameUpdate(std::function<void(bool)> isDue);

  private:
    void openByItself() override { OpenPanel(OpenStatus); }
    bool CheckIfNeedToInstantiatePanelForClaim();
    bool OpenStatus = false;  // there is a newer version, rather than a reward
};
