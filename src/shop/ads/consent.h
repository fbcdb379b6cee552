// Starts advertising. On an Android device it first sees to the consent that some countries want; no advertisement is
// asked for until that is settled, and what went wrong is tried again at the next launch.
#pragma once
#include <string>

#include "core/engine.h"

class GoogleMobileAdsConsentController : public First<GoogleMobileAdsConsentController> {
  public:
    static constexpr const char* ConsentFormOpenOnce = "ConsentFormOpenOnce";  // a plain preference

    static bool CanRequestAds();
    static bool hasPrivacyOptions();  // the settings have a button for them
    static Task<> ShowPrivacyOptionsForm();

    void onWake() override;
    void onStart() override { run(start()); }

  private:
    Routine start();
    static Task<> GatherConsent();
};
