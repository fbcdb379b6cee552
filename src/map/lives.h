// The refill of the player's lives, and the panel that offers more.
#pragma once
#include "core/engine.h"

class EventButtonTimer;

class HeartRefillTimer : public Component {
  public:
    static inline Ref<HeartRefillTimer> instance;
    virtual void OpenMainHeartPanel() = 0;
    virtual void StartConditions() = 0;
};

// Unlimited lives for a while.
class HeartInfiniteTimer : public Component {
  public:
    static inline Ref<HeartInfiniteTimer> instance;
    Ref<EventButtonTimer> unlimitedHeartTimeTimer;
    void ReCheckTimer() {}
    static inline bool startedLevelWithUnlimitedLife = false;
};

// The daily hour of unlimited lives.
class Free1HrUnlimitedTime : public Component {
  public:
    static inline Ref<Free1HrUnlimitedTime> instance;
    virtual bool CheckForDailyInfiniteHeart() = 0;
};
