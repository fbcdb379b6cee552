// The harvest events. Not there yet.
#pragma once
#include "core/engine.h"
#include "shell/popups/auto_open_queue.h"

class HarvestUnlockNotification : public Component, public IBasePanelOpenConditionInterface {
  public:
    static inline Ref<HarvestUnlockNotification> instance;
    virtual bool CanShowPanel() const = 0;
};
