#include "shell/widgets/sliding_panels.h"

void TabTBLRHideShowAnimation::SetTargetPos(Direction way, float value) {
    direction = way;
    targetDistance = way == Up || way == Right ? value : -value;
}

void TabTBLRHideShowAnimation::slide(bool away) {
    if (std::exchange(isMoving, true)) return;
    isHidden = away;
    const bool upright = direction == Up || direction == Down;
    const float to = away ? targetDistance : upright ? defaultPos.y : defaultPos.x;
    Tween way = upright ? tween::moveY(node(), to, .2f) : tween::moveX(node(), to, .2f);
    way.stopped([this] { isMoving = false; });
}
