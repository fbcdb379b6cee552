// What the player sees between the tap on a price and the store's answer, and when nothing came of it. It lies over all
// scenes and follows real time.
#pragma once
#include "core/engine.h"

class IAP_PurchaseHelper : public Single<IAP_PurchaseHelper> {
  public:
    void CheckInternetNow();                 // online, the player is asked to wait
    void CloseProcessSpine(bool completed);  // or given up by the player, who needn't be told

    static void tellItIsOnItsWay();
    static bool isOnMap();  // where a late answer is told: a level's time and taps aren't the store's

    static bool isWaiting() { return instance && instance->SpineObject; }

    void onFocus(bool focused) override { focused_ = focused; }

  private:
    Routine waitForStore();
    Routine OnPurchaseFailed();
    void stopWaiting();

    Ref<Node> SpineObject;  // there while the player waits
    RoutineHandle waiting_;
    bool focused_ = true;
};

// A notice over everything, with one button that closes it.
void showNotice(const std::string& title, const std::string& icon, const std::string& text);
// Dims the screen and shows a cart on its way.
Node& addPurchaseProgress(Node& parent);
