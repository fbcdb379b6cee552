// The season passes. Who buys one gets more out of a season, and holds more lives. There are none yet.
#pragma once
#include "core/engine.h"

class SeasonPassController : public Component {
  public:
    int unlockAtLevel = 0;
    virtual bool IsSeasonPassPurchased() const = 0;
    virtual void OnSeasonPassPurchaseButtonClick() = 0;  // shows what the pass costs and gives
};

struct SeasonPassControllerHandler {
    static inline Ref<SeasonPassController> defaultSeasonPassController;
};
