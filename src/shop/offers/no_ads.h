// Sells the end of banners and of the advertisements between levels, alone or with some goods. It opens by itself after
// such an advertisement, and from then on has a button on the map. Any other purchase ends them too.
#pragma once
#include "shop/parts.h"

struct Bought;

class NoAdsPopupController : public Single<NoAdsPopupController, ShopPopup> {
  public:
    static inline bool IsAutoOpenActive = false;  // an advertisement has just been shown
    static constexpr const char *plainProduct = "brisolo.no_ads.plain", *packProduct = "brisolo.no_ads.pack";

    static bool HasAutoOpen();
    void OpenPopup();
    void ClosePopup() override;
    void UpdateButton();

    void onStart() override;

  private:
    void openByItself() override;
    void fill();
    static constexpr int offerStep = 29, packStep = 31;  // of the analytics
    void PurchaseSucess(int analyticsStep);
    void OfferPackPurchaseSuccess(const Bought& bought);
    Ref<Node> NoAdsBtn;
    bool isAdShwon = false;
};
