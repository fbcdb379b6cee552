// Panels and bars that slide out of the screen and back.
#pragma once
#include "core/engine.h"

class SlideAnimation : public Component {
  public:
    enum SlideDirection { up, down, left, right };
    SlideDirection slideDirection = up;
    float slideDistance = 0, repelDistance = 100;  // the second is a wind-up before it goes
    void PlaySlideAnimation(bool moveOut);
};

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
