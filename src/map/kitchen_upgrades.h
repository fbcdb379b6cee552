// The screen on which the player improves the kitchen.
#pragma once
#include "core/engine.h"

class UpgradeController : public Component {
  public:
    static inline Ref<UpgradeController> instance;
    virtual void InitializeUpgrades(int restaurant, bool force) = 0;
};
