#include "shop/paying/progress.h"

#include "core/text_sound/localised_text.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/open_popups.h"

static void holdBackKey(bool held) {
    if (auto& open = OpenPopupContainer::instance) open->SetIsActiveAnyPopup(held);
}

void IAP_PurchaseHelper::CheckInternetNow() {
    if (InternetConnection::IsInternetOff()) return;
    stopWaiting();
    SpineObject = addPurchaseProgress(node());
    holdBackKey(true);
    waiting_ = run(waitForStore());
}

// A store that takes very long doesn't keep the player from the game: its answer is taken whenever it comes. The time
// in its own dialogs doesn't count.
Routine IAP_PurchaseHelper::waitForStore() {
    constexpr int patience = 15;  // seconds
    for (int waited = 0; waited < patience; waited += focused_) co_await realSeconds(1);
    waiting_ = {};
    stopWaiting();
    heardOfStore()();
    tellItIsOnItsWay();
}

Signal<>& IAP_PurchaseHelper::heardOfStore() {
    static Signal<> signal;
    return signal;
}

void IAP_PurchaseHelper::tellItIsOnItsWay() {
    showNotice(words("On its way"), "cart",
               words("The store is slow to answer. Your purchase will arrive as soon as it does."));
}

void IAP_PurchaseHelper::stopWaiting() {
    waiting_.stop();
    if (!SpineObject) return;
    std::exchange(SpineObject, nullptr)->destroy();
    holdBackKey(false);
}

void IAP_PurchaseHelper::CloseProcessSpine(bool completed) {
    if (completed)
        stopWaiting();
    else
        run(OnPurchaseFailed());
}

Routine IAP_PurchaseHelper::OnPurchaseFailed() {
    co_await realSeconds(1);
    stopWaiting();
    showNotice(words("Purchase Failed!"), "cart", words("The purchase didn't go through. You have not been charged."));
}
