// Shows and hides a popup that can open over anything, such as the notices about the network and the clock. It knows
// neither the stack nor the list of the other popups. On the popup's node; of what that holds, "Dimmer" fades and
// "Panel" bounces.
#pragma once
#include <functional>

#include "core/engine.h"

class OtherPopup;

class IN_OUT_Pop : public Component {
  public:
    std::function<void()> OpenAction, CloseAction;  // when it has come in, and when it is gone

    void InAnimation(std::function<void()> open = {}, std::function<void()> close = {});
    void OutEffectAnim();

    void onDestroy() override { tween::stopAll(this); }

  private:
    Node& panel() const;
    void dim(float alpha, float seconds);
};

// Animates a plain popup whenever it is switched on, and lets the back key close it.
class PopOnOffHelper : public Component {
  public:
    Ref<IN_OUT_Pop> instance;
    void onEnable() override;
    void onDisable() override;

  private:
    OtherPopup& entry();
};

// While `popup` is switched on, the back key calls `close`.
void closeOnBack(Node& popup, std::function<void()> close);
