// What the map knows of an event: whether it runs, and whether the player has reached it.
#pragma once
#include "core/engine.h"

class NewsFeedEventBtnState : public Component {
  public:
    bool IsInitilized = false;
    bool IsAlwaysActiveOnLevelScene = false;  // its icon stays while the event doesn't run
    virtual bool IsEventActive() const = 0;
    virtual bool IsEventUnlocked() const = 0;
};
