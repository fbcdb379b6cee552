/*
 * Shows that a purchase is under way and tells the player when it fails or takes too long. The
 * progress sign and the hold on the back key come and go together. CheckInternetNow starts both,
 * and stopWaiting ends them on success, on failure and when patience runs out.
 */
#include "shop/paying/progress.h"

#include "core/text_sound/localised_text.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/widgets.h"

static void holdBackKey(bool held) {
    if (auto& open = OpenPopupContainer::instance) open->SetIsActiveAnyPopup(held);
}

void IAP_PurchaseHelper::CheckInternetNow() {
    if (InternetConnection::IsInternetOff()) return;
    // Clears an earlier wait, so there is never a second sign or countdown beside the first.
    stopWaiting();
    SpineObject = addPurchaseProgress(node());
    holdBackKey(true);
    waiting_ = run(waitForStore());
}

// A store that takes very long doesn't keep the player from the game: its answer is taken whenever it comes. The time
// in its own dialogs doesn't count.
Routine IAP_PurchaseHelper::waitForStore() {
    constexpr int patience = 15;  // seconds
    // A second counts only while the game has focus: with 10 seconds spent in the store's dialog,
    // the wait lasts 25.
    for (int waited = 0; waited < patience; waited += focused_) co_await realSeconds(1);
    // Lets go of its own handle first, since stopWaiting would otherwise stop the very routine
    // that is calling it.
    waiting_ = {};
    stopWaiting();
    rewardsChanged();
    tellItIsOnItsWay();
}

void IAP_PurchaseHelper::tellItIsOnItsWay() {
    showNotice(words("On its way"), "cart",
               words("The store is slow to answer. Your purchase will arrive as soon as it does."));
}

void IAP_PurchaseHelper::stopWaiting() {
    waiting_.stop();
    // Without a sign there is no hold of ours on the back key, so it is left as it is.
    if (!SpineObject) return;
    std::exchange(SpineObject, nullptr)->destroy();
    holdBackKey(false);
}

void IAP_PurchaseHelper::CloseProcessSpine(bool completed, Ref<Component> buyer) {
    if (completed)
        stopWaiting();
    else
        run(OnPurchaseFailed(buyer));
}

// A message fits when no loading screen is up and the player is in a level or the buyer's node
// still exists and is active.
bool IAP_PurchaseHelper::isAwaited(const Ref<Component>& buyer) {
    auto& loader = Sceneloader::instance;
    if (loader && loader->IsLoadingShown()) return false;
    return Scenes::current() == "LevelScene" || (buyer && buyer->node().active());
}

Routine IAP_PurchaseHelper::OnPurchaseFailed(Ref<Component> buyer) {
    co_await realSeconds(1);
    stopWaiting();
    // May take long: if the buyer is gone, the notice waits for the next level.
    co_await until([buyer] { return isAwaited(buyer); });
    showNotice(words("Purchase Failed!"), "cart", words("The purchase didn't go through. You have not been charged."));
}
