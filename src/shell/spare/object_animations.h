// Small animations that a screen could start by itself: sizes along a curve, changing colours, a menu that folds,
// moments in a clip. No screen does.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"

// The way from one size to another, along a curve for each side.
struct ScaleCurves {
    Vec2 startSize, endSize{1, 1};
    Curve xCurve, yCurve;
    Vec2 sizeAt(float progress) const;
};

// Scales its node along such curves whenever it is switched on.
class ItemAnimation : public Component, public ScaleCurves {
  public:
    float speed = 1;  // rounds a second
    bool useLoop = false;
    void Animate() { setEnabled(true); }
    virtual void Reset();
    void onFrame() override;
    void onDisable() override { Reset(); }

  private:
    float progress_ = 0;
};
// The same for what is out of sight while it rests.
class ItemAnimationScript : public ItemAnimation {
  public:
    void Reset() override;
};

// Fades a picture from colour to colour, over and over: slowly by itself, in time with `colorLerpTime` after StartAnim.
class ColorAnimation : public Component {
  public:
    Ref<Graphic> image;
    std::vector<Color> colorsToAnimate;
    float colorLerpTime = .1f;  // the share of the way in a second, or the seconds of a colour
    size_t currentColor = 0;
    void StartAnim();
    void onStart() override;
    void onFrame() override;

  private:
    void next();
    float way_ = 0;
    Tween cycle_;
};

// What a clip calls, by these names, for a screen that wants to hear of a moment in it. Beside the Animator.
class AnimationEventCallback : public Component {
  public:
    Signal<> animationCallbackOne, animationCallbackTwo, animationCallbackThree;
    void OnAnimationCallbackOne() { animationCallbackOne(); }
    void OnAnimationCallbackTwo() { animationCallbackTwo(); }
    void OnAnimationCallbackThree() { animationCallbackThree(); }
    void onWake() override;
};

// A menu whose blocks fold away one after another.
class LevelSceneMenuAnimation : public Component {
  public:
    std::vector<Ref<Node>> blockTransforms;
    Ref<Node> harvestItem;  // takes the place of the folded menu
    bool isAnimating = false, isMenuOpen = false;
    float speed = .1f;  // seconds for all blocks
    void Menu_ButtonClicked();
    void Animate(Vec2 scale, std::function<void()> over);
};
