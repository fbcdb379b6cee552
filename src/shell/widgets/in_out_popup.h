// Shows and hides a popup that can open over anything, such as the notices about the network and the clock. It knows
// neither the stack nor the list of the other popups. On the popup's node; of what that holds, "Dimmer" fades and
// "Panel" bounces.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

class OtherPopup;

class IN_OUT_Pop : public Component {
  public:
    enum PopUpAnimationType { DEFAULT, MILD_SCALE };
    using Nodes = std::vector<Ref<Node>>;
    PopUpAnimationType popUpAnimationType = DEFAULT;   // the mild one begins at full size
    std::function<void()> OpenAction, CloseAction;     // when it has come in, and when it is gone
    Nodes AffectableObject, ButtonObjects;             // then pop in one after another, the buttons last
    Nodes RotateObjects;                               // each spins in with the affectable object of its number
    Nodes JustInsideAnimation;                         // bounce instead of the panel, without an OpenAction
    Ref<Node> OutSideParentObject;                     // a frame around it that comes and goes along
    float WaitFactor = .05f, ButtonWaitFactor = .05f;  // seconds from one to the next

    void InAnimation(std::function<void()> open = {}, std::function<void()> close = {});
    void OutEffectAnim();

    void onDestroy() override { tween::stopAll(this); }

  private:
    Node& panel() const;
    void dim(float alpha, float seconds);
    Sequence bounce(Node& part, float from, float wait = 0);
    float popIn(const Nodes& parts, float from, float gap, float wait);
    void popInParts();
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
