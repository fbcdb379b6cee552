// Where the player meets the VIP pass: its button on the map, the popup with a tab for each kind, and the day's
// rewards.
#pragma once
#include "shell/launch/start_animations.h"
#include "shop/offers/vip_pass.h"
#include "shop/parts.h"

struct Bought;

class VIPOfferNewPopupController : public Single<VIPOfferNewPopupController, ShopPopup> {
  public:
    void OpenPopup();
    bool OpenDailyRewards();  // false when none are due
    void SetOfferPanel(const VIPOfferData& kind);
    void OnButtonClick_VIPOffer();

    void InitialPanelOpenCall(std::function<void()> closeCallback) override;
    void onStart() override;

  private:
    void OnVIPOfferPurchaseSuccessfull(const VIPOfferData& kind, const Bought& bought);
    void addTabs(Node& panel, const VIPOfferData& shown);
    void updateButton();
    static std::string timeLeft();
    MapButton button_;
    Ref<Node> dot_;  // on it, while rewards wait
};

// A smaller offer of one kind of pass, which comes without the first day's rewards.
class VIPOfferUIPanel : public Single<VIPOfferUIPanel, ShopPopup> {
  public:
    void OnOpenPopUp(const VIPOfferData& kind, std::function<void()> closed);
    void ClosePopup() override;

  private:
    void fill(const VIPOfferData& kind);
    void OnVIPOfferPurchaseSuccessfull(const VIPOfferData& kind, const Bought& bought);
    std::function<void()> actionToCallOnClose;
};

// The pass as one of the map's start animations: pays the day's rewards, or now and then makes that offer.
class VIPOfferDailyAnimationPlayer : public BaseLevelSceneStartAnimation {
  public:
    bool CheckForAnimationPlay() override;
    void OnPlayAnimation(std::function<void()> over) override;

  private:
    static inline double firstOpenTime = 0;  // real time
    bool canAutoOpenPurchasePopUp = false;
};
