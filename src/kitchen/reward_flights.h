// What flies to the player's counters. Not there yet.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

class ExtraChanceMoveAnimation : public Component {
  public:
    static inline Ref<ExtraChanceMoveAnimation> instance;
    virtual void GoToPosition(std::function<void()> landed, const std::string& sprite) = 0;
};
