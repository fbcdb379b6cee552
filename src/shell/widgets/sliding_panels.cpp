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

void TabTBLRHideShowAnimation::ResetDefault() {
    tween::stopAll(node());
    node().setPosition(defaultPos);
    isHidden = false;
}

// To the left it goes further than to the other sides, out as well as in.
void SlideAnimation::PlaySlideAnimation(bool moveOut) {
    if (!node().active()) return;
    const float way = slideDirection == up || slideDirection == right ? 1 : -1;
    const float travel = way * (slideDirection == left ? slideDistance + repelDistance : slideDistance - repelDistance);
    const float first = moveOut ? -way * repelDistance : -way * slideDistance, last = moveOut ? travel : -travel;
    const bool upright = slideDirection == up || slideDirection == down;
    const float from = upright ? node().position().y : node().position().x;
    auto to = [&](float offset, float seconds) {
        return upright ? tween::moveY(node(), from + offset, seconds) : tween::moveX(node(), from + offset, seconds);
    };
    sequence().append(to(first, moveOut ? .1f : .2f)).append(to(last, moveOut ? .2f : .1f));
}

void ScrollSnapItemUpdater::onStart() {
    for (Node* page : scrollSnap->content->children()) page->setSize(scrollSnap->node().size());
    Layout::settle(*scrollSnap->content);
}
