// Shows and hides a popup that can open over anything. It appears at once as yet, without its animation.
#pragma once
#include <functional>

#include "core/engine.h"

class IN_OUT_Pop : public Component {
  public:
    std::function<void()> OpenAction, CloseAction;
    void InAnimation(std::function<void()> open = {}, std::function<void()> close = {}) {
        OpenAction = std::move(open);
        CloseAction = std::move(close);
        node().setActive(true);
        if (OpenAction) OpenAction();
    }
    void OutEffectAnim() {
        if (CloseAction) CloseAction();
        node().setActive(false);
    }
};
