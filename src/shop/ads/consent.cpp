#include "shop/ads/consent.h"

#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/ads.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "shop/ads/pacing.h"
#include "shop/ads_provider.h"
#include "shop/paying/progress.h"

// The message is the platform's own, and for the log.
static void UpdateErrorPopup(const std::string& message) {
    if (message.empty()) return;
    DebugClass::DebugNormalMessage("Show Consent Form Error : " + message);
    showNotice(words("Privacy options"), "warning",
               Device::online() ? words("That didn't work. Please try again.")
                                : words("You are offline. Check your connection, then try again."));
}

void GoogleMobileAdsConsentController::onWake() {
    if (instance != this) return node().destroy();
}

Routine GoogleMobileAdsConsentController::start() {
    if (!offersAds()) co_return;
    co_await realSeconds(.2f);
    if (PlatformDetector::CurrentPlatform() == GamePlatform::Android && !Preferences::has(ConsentFormOpenOnce)) {
        while (!Device::online()) co_await realSeconds(1);
        const Task<> gathered = GatherConsent();
        co_await until([&gathered] { return gathered.done(); });
        if (!CanRequestAds()) co_return;
        Preferences::set(ConsentFormOpenOnce, "1");
    }
    AdsProvider::Instance->MobileAdsInitialize();
}

Task<> GoogleMobileAdsConsentController::GatherConsent() {
    std::string problem = co_await Ads::updateConsent();
    if (problem.empty()) problem = co_await Ads::askConsentIfRequired();
    if (problem.empty()) problem = co_await Ads::showPrivacyOptions();
    UpdateErrorPopup(problem);
}

bool GoogleMobileAdsConsentController::CanRequestAds() { return Ads::mayRequest(); }
bool GoogleMobileAdsConsentController::hasPrivacyOptions() {
    return Ads::privacyOptions() == Ads::PrivacyOptions::required;
}
Task<> GoogleMobileAdsConsentController::ShowPrivacyOptionsForm() {
    UpdateErrorPopup(co_await Ads::showPrivacyOptions());
}

static const TemplateDefinition service{"FirstScreenObjects/AdsMaster", [](Node& node) {
                                            node.attach<GoogleMobileAdsConsentController>();
                                            node.attach<AdsProvider>();
                                            node.attach<LevelCompleteAds>();
                                        }};
