/*
 * Slides a panel by two tweens in a row, measured from where it stands at the call, and sizes the
 * pages of a scroll to its window before the layout is settled.
 */
#include "shell/spare/sliding_panels.h"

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
    // Both offsets count from the start. To the right with distance 800 and repel 100, moving out
    // goes to -100 and then 700; moving in goes to -800 and then -700, which undoes it.
    sequence().append(to(first, moveOut ? .1f : .2f)).append(to(last, moveOut ? .2f : .1f));
}

void ScrollSnapItemUpdater::onStart() {
    for (Node* page : scrollSnap->content->children()) page->setSize(scrollSnap->node().size());
    Layout::settle(*scrollSnap->content);
}
