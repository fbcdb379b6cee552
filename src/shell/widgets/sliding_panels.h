// Panels that slide out of the screen and back.
#pragma once
#include "core/engine.h"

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
    void onWake() override { defaultPos = node().position(); }

  private:
    void slide(bool away);
};
