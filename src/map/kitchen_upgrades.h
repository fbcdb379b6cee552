// The screen on which the player improves the kitchen.
#pragma once
#include "core/engine.h"

class UpgradeController : public Component {
  public:
    static inline Ref<UpgradeController> instance;
    virtual void InitializeUpgrades(int restaurant, bool force) = 0;
    bool isInitializationRunning = false;
    virtual bool IsInUpgradeScene() const = 0;
    virtual void ChangeToUpgradeScene() = 0;
    virtual void OnUpgradeButtonClicked() = 0;
    virtual void OnUpgradeSceneLoadComplete() = 0;
};
