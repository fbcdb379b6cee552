// Ways in which a button could answer to a tap. None is built with them: every button gives way under the finger by
// itself (platform/ui/ui.h).
#pragma once
#include <functional>

#include "core/engine.h"
#include "platform/ui/ui.h"
#include "shell/spare/object_animations.h"

// Squashes and stretches its node, with the sound of a tap.
class NewButtonClickEffectScript : public Component {
  public:
    enum DetectType { PointDown, Click };
    enum ClickEffectType { ClickEffect1, ClickEffect2, ClickEffect3, ClickEffect4 };
    Ref<Node> AnimatableObject;  // its own unless set
    DetectType ChoosenDetectType = PointDown;
    ClickEffectType ChoosenClickEffectType = ClickEffect1;
    void DirectPlayClickEffect();
    void onPress(Vec2) override;
    void onRelease(Vec2) override;
    void onDisable() override;

  private:
    Sequence clickSequence_;
};

// A pulse of its button at every click.
class ClickAnimation : public Component {
  public:
    enum Sizes { Default, Size2, Size3, Size4, Size5 };
    Sizes SelectSize = Default;
    void DoClickAnimation();
    void onWake() override;
};

// Grows and shrinks along two curves when it is tapped, and tells of the tap before or after that.
class ButtonClickEffect : public Component, public ScaleCurves {
  public:
    Ref<Node> me;                        // its own node unless set
    float speed = .2f;                   // seconds
    bool reanimateOnPress = true;        // a tap while it moves starts it anew instead of being ignored
    bool execute = true;                 // tells of the tap,
    bool executeAfterAnimation = false;  // when it has moved
    bool playSound = false;
    float difference = 10;  // how far the finger may stray
    Signal<> onClicked;

    ButtonClickEffect() { startSize = {.5f, .5f}, endSize = {1.5f, 1.5f}; }
    void RegisterMousePosition() { pressedAt_ = Input::at(); }
    bool CheckIfMoveable() const { return (Input::at() - pressedAt_).length() <= difference; }
    bool GetButtonStatus() const;
    void Play();

    void onPress(Vec2) override { RegisterMousePosition(); }
    void onRelease(Vec2) override;
    void onDisable() override { moving_.stop(); }

  private:
    void click(bool after);
    Vec2 pressedAt_;
    Tween moving_;
};

// Goes from one scale to another along a curve when it is tapped.
class ButtonAnimation : public Component {
  public:
    Vec2 actualScale{1, 1}, targetScale{1, 1};
    Curve animationCurve;
    float speed = 5;  // rounds a second
    void AnimateNow();
    void AssignFromSize1() { actualScale = targetScale = node().scale(); }
    void onRelease(Vec2) override { AnimateNow(); }
};

// Comes in from nothing; a clip of its own waits for that.
class ButtonScaleBig : public Component {
  public:
    void onWake() override;
};
// Shrinks to nothing and is gone.
class ButtonScaleSmall : public Component {
  public:
    void onStart() override;
};

struct ButtonExtension {
    template <class T>
    static void AddEventListner(Button& button, T argument, std::function<void(T)> action) {
        button.clicked.add([=] { action(argument); });
    }
};
