// Popups ask for the banner when they open and give it up when they close; this passes it on to the advertisements.
// A popup that opens within a lesson gets none.
#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/state/under_way.h"
#include "shop/ads_provider.h"

static void showBanner(const Node* caller) {
    if (!AdsProvider::Instance || UnderWay::lesson) return;
    guarded("ShowBannerAD", [&] {
        if (caller) AdsProvider::Instance->BannerPlacement = caller->name;
        AdsProvider::Instance->ShowBannerAd(BannerAdPoss::BottomLeft);
        if (caller) DebugClass::DebugNormalMessage("ShowBannerAdOnOpen Show Called by " + caller->name);
    });
}
static void hideBanner(const Node* caller) {
    if (!AdsProvider::Instance) return;
    guarded("HideBannerAD", [&] {
        AdsProvider::Instance->HideBannerAd();
        if (caller) DebugClass::DebugNormalMessage("ShowBannerAdOnOpen Hide Called by " + caller->name);
    });
}

static const Listening requests = GameDelegates::onBannerWanted.add(
    [](bool wanted, const Node* caller) { wanted ? showBanner(caller) : hideBanner(caller); });
