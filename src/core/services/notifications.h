// Notices that the device shows while the game is closed. Not there yet.
#pragma once
#include "core/engine.h"

class LocalNotificationManager : public Component {
  public:
    static inline Ref<LocalNotificationManager> Instance;
    virtual bool Has7ClaimAvailable() const = 0;
    virtual bool OpenNotificationAllowance() = 0;
    virtual void SetClaimed7DaysRewards() = 0;
};
