// Shows advertisements, for features that ask for one.
#pragma once
#include <string>

#include "core/engine.h"

enum class BannerAdPoss { CenterLeft, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center };

class AdsProvider : public Component {
  public:
    static inline Ref<AdsProvider> Instance;
    std::string BannerPlacement;
    virtual void ShowBannerAd(BannerAdPoss position) = 0;  // a medium rectangle
    virtual void HideBannerAd() = 0;
};
