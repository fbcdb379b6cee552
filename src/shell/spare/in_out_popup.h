// Another way for a popup to come and go, along curves. No popup is built with it.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

// Scales a popup along a curve; that of a main popup darkens what lies behind it, and its parts leave before it does.
class PopUpInOutAnimation : public Component {
  public:
    std::vector<Ref<PopUpInOutAnimation>> SubChilds;
    bool isMainPop = false, animateOnEnable = false, isAnimating = false;
    Ref<Graphic> backgroundBlackImage;
    Color bgColor{0, 0, 0, .75f};
    Curve popUpAnimatonInCurve, popUpAnimatonOutCurve;
    Curve bgAnimatonInCurve, bgAnimatonOutCurve{{{0, 1}, {1, 0}}};  // how much of the colour is there
    Vec2 poUpStartScale, popUpEndScale{1, 1};
    float inSpeed = .25f, outSpeed = .2f;  // seconds

    void AnimateIn(std::function<void()> over = {});
    void AnimateOut(bool deactivateSelf, std::function<void()> over = {});
    void ClosePanel();

    void onEnable() override;
    void onDisable() override;

  private:
    void animate(Vec2 from, Vec2 to, float seconds, const Curve& size, const Curve& darkness,
                 std::function<void()> over);
    Routine close();
};
