// Panels that slide out of the screen and back, and pages side by side.
#pragma once
#include "core/engine.h"
#include "platform/ui/ui.h"

class TabTBLRHideShowAnimation : public Component {
  public:
    enum Direction { Up, Down, Left, Right };
    Direction direction = Up;
    float targetDistance = 0;  // where it is hidden, on its axis
    Vec2 defaultPos;
    bool isMoving = false, isHidden = false;

    void SetTargetPos(Direction direction, float value);
    void HideTab() { slide(true); }
    void ShowTab() { slide(false); }
    void ResetDefault();
    void onWake() override { defaultPos = node().position(); }

  private:
    void slide(bool away);
};

// The same from wherever the panel is, with a little swing back.
class SlideAnimation : public Component {
  public:
    enum SlideDirection { up, down, left, right };
    SlideDirection slideDirection = up;
    float slideDistance = 0, repelDistance = 100;
    void PlaySlideAnimation(bool moveOut);
};

// Makes the pages of a list as large as its window.
class ScrollSnapItemUpdater : public Component {
  public:
    Ref<Scroll> scrollSnap;
    void onStart() override;
};
