// Shows and hides a popup that can open over anything, such as the notices about the network and the clock. It knows
// neither the stack nor the list of the other popups.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "platform/draw.h"

class OtherPopup;

class IN_OUT_Pop : public Component {
  public:
    std::vector<Ref<Node>> AffectableObject, ButtonObjects;  // pop in one after another
    std::vector<Ref<Node>> JustInsideAnimation;              // these pop in instead of the panel
    float WaitFactor = .05f, ButtonWaitFactor = .05f;        // seconds between them
    Ref<Graphic> BlackBG;
    float BGEndAplhaValuew = .8f;
    std::function<void()> OpenAction, CloseAction;  // when it has come in, and when it is gone
    float offsetTest = .9f;                         // of the durations
    Ease CustomEase = Ease::linear;

    void InAnimation(std::function<void()> open = {}, std::function<void()> close = {});
    void OpenPanelInAnimation();
    void ClosePanelOutAnimation();
    void OutEffectAnim() { ClosePanelOutAnimation(); }

    void onDestroy() override { tween::stopAll(this); }

  private:
    Group& group();
    Sequence popIn(Node& object, std::initializer_list<std::pair<float, float>> steps, float wait = 0);
    void dim(float alpha);
};

// Animates a plain popup whenever it is switched on, and lets the back key close it.
class PopOnOffHelper : public Component {
  public:
    Ref<IN_OUT_Pop> instance;
    Ref<OtherPopup> otherPopup;
    void onEnable() override;
    void onDisable() override;
};
