// What the player sees between the tap on a price and the store's answer, and when nothing came of it. It lies over all
// scenes and follows real time.
#pragma once
#include "core/engine.h"

class IAP_PurchaseHelper : public Single<IAP_PurchaseHelper> {
  public:
    void CheckInternetNow();  // online, the player is asked to wait
    // Completed, or given up by the player, who needn't be told.
    void CloseProcessSpine(bool completed, Ref<Component> buyer);

    static void tellItIsOnItsWay();
    // The panel that bought is still open. Later answers wait for the map: a level's time and taps aren't the store's.
    static bool isAwaited(const Ref<Component>& buyer);

    static bool isWaiting() { return instance && instance->SpineObject; }

    void onFocus(bool focused) override { focused_ = focused; }

  private:
    Routine waitForStore();
    Routine OnPurchaseFailed(Ref<Component> buyer);
    void stopWaiting();

    Ref<Node> SpineObject;  // there while the player waits
    RoutineHandle waiting_;
    bool focused_ = true;
};

// A notice over everything, with one button that closes it.
void showNotice(const std::string& title, const std::string& icon, const std::string& text);
// Dims the screen and shows a cart on its way.
Node& addPurchaseProgress(Node& parent);
