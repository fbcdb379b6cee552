// Switches for advertisements that a remote configuration would set. The game asks no such service and uses these
// values.
#pragma once
#include "core/engine.h"

class RemoteConfigController : public First<RemoteConfigController> {
  public:
    static constexpr const char* interstitial_min = "interstitial_min";
    static constexpr const char* IsAppOpenAdDisplay = "IsAppOpenAdDisplay";
    static constexpr const char* IsNativeAdDisplay = "IsNativeAdDisplay";
    static inline int interstitial_min_Value = 10;
    static inline bool IsAppOpenAdDisplay_Value = true;
    static inline bool IsNativeAdDisplay_Value = true;

    void Test();
    void FetchDataAsync();

    void onStart() override;

  private:
    Subscriptions listening_;
};
