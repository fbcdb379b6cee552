// Short animations that features play when the level map opens, one after another.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"

class BaseLevelSceneStartAnimation : public Component {
  public:
    std::function<void()> actionToCallOnAnimationOver;
    virtual bool CheckForAnimationPlay() = 0;
    // Derived classes call this and start.
    virtual void OnPlayAnimation(std::function<void()> over) { actionToCallOnAnimationOver = std::move(over); }
    virtual void OnAnimationOver() {
        if (actionToCallOnAnimationOver) actionToCallOnAnimationOver();
    }
};
