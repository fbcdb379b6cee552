// A tap router for kitchens whose clips let a plate bounce. No clip does.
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
