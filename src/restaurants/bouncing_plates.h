// The tap router of kitchens whose clips may let a plate bounce.
#pragma once
#include "kitchen/taps/tap_router.h"

class BouncingPlatesRouter : public TapRouter {
  public:
    // At most once a second.
    void PlateAnime() {
        if (IsAnimated || !CommanClickAnimator->in("Idle")) return;
        PlayItemClickEffect();
        IsAnimated = true;
        after(1, [this] { IsAnimated = false; });
    }

  private:
    bool IsAnimated = false;
};
