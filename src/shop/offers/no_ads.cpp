/*
 * Runs the offer that ends advertisements, from its opening and its button on the map to the
 * thanks after a purchase. AdsProvider::WantToShowAd governs it: once that is false, the button
 * hides, the popup no longer opens by itself and OpenPopup only shows a toast. IsAutoOpenActive
 * asks for one opening, while isAdShwon and its saved key keep the button on the map afterwards.
 */
#include "shop/offers/no_ads.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "shell/popups/auto_open_queue.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"
#include "shop/purchases.h"

static constexpr const char* isAdShowedKey = "isAdShowedKey";
static const SavedKeys savedNoAds{{{isAdShowedKey, SavedKey::player}}};

// Any purchase brings it.
static const GrantDefinition removal{
    "brisolo.no_ads.", {}, [](const std::string&) { return !AdsProvider::WantToShowAd(); }};

bool NoAdsPopupController::HasAutoOpen() { return IsAutoOpenActive && AdsProvider::WantToShowAd(); }

void NoAdsPopupController::onStart() {
    // The button is allowed from the start if an advertisement has just been shown, or if the
    // popup has opened by itself in an earlier run.
    isAdShwon = IsAutoOpenActive || SPrefs::GetBool(isAdShowedKey);
    NoAdsBtn = addMapButton("NoAdsButton", "art/ui/icons/no_ads", words("No ads"), [this] { OpenPopup(); }).node;
    keepFresh(node(), [this] { UpdateButton(); });
}

void NoAdsPopupController::UpdateButton() {
    NoAdsBtn->setActive(isAdShwon && AdsProvider::WantToShowAd() && !InternetConnection::IsInternetOff());
}

void NoAdsPopupController::openByItself() {
    OpenPopup();
    // Saved here and not in OpenPopup, so a tap on the button doesn't write it. It is set even if
    // OpenPopup ended in the toast.
    SPrefs::SetBool(isAdShowedKey, true);
}

void NoAdsPopupController::OpenPopup() {
    // Cleared before the check, so that one advertisement leads to one opening at most, even when
    // there is nothing left to sell.
    IsAutoOpenActive = false;
    if (!AdsProvider::WantToShowAd()) return showToast("Already Purchased!");
    fill();
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(offerStep);
}

void NoAdsPopupController::ClosePopup() {
    // Must come before UpdateButton, which would otherwise keep the button hidden after the first
    // closing.
    isAdShwon = true;
    UpdateButton();
    close();
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(offerStep, 1);
}

void NoAdsPopupController::PurchaseSucess(int analyticsStep) {
    // Closing reports offerStep with 1 first; then the product bought reports its own step with 2,
    // which is 29 for the plain one and 31 for the pack.
    ClosePopup();
    showToast("Purchase Successfully Completed!");
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(analyticsStep, 2);
}

void NoAdsPopupController::OfferPackPurchaseSuccess(const Bought& bought) {
    const std::string granted =
        "PurchasedAtLevel_" + std::to_string(highestLevel()) + "_" + GameUtilities::GetDataEntryDateString();
    // The popup stays open behind the reward box and closes when the box calls back. By then this
    // component may be gone, hence the checked reference.
    showBanked(bought.goods, RewardBoxType::Common, "No Ads Rewards!", granted, [self = Ref(this)] {
        if (self) self->PurchaseSucess(packStep);
    });
}

static const InTurn noAdsTurn{UiPanelOpener::wishes, 10, [](UiPanelOpener& queue) {
                                  if (NoAdsPopupController::HasAutoOpen())
                                      queue.InsertInQueue(NoAdsPopupController::instance.get());
                              }};
