/*
 * Sets the slower timings of two hints, brings the second one's content in with a clip, and tells
 * whether two players are close enough in level to meet.
 */
#include "events/spare/event_parts.h"

#include "events/spare/calls.h"
#include "platform/scene/clip.h"

EventsHintScript::EventsHintScript() {
    blackBGFadeMax = .75f;
    slideSeconds = {1.5f, .8f, 1.2f, 1};
}

void EventsHintScript::SetParentToOffTransform() {
    if (offParent) node().setParent(offParent.get(), false);
}

BaseHintUIView::BaseHintUIView() {
    blackBGFadeMax = .85f;
    fadeSeconds = .8f;
}

// The last wait keeps the opening going for as long as the clip runs.
void BaseHintUIView::bringContentIn(Sequence& opening) {
    hintInAnimator->node().setActive(false);
    opening.wait(.2f)
        .call([this] {
            hintInAnimator->node().setActive(true);
            if (hintInAnimator->has(hintInAnimationID)) hintInAnimator->play(hintInAnimationID, 0);
        })
        .wait(hintInAnimator->length(hintInAnimationID));
}

bool EventLevelGroup::IsUserInMyGroup(int myLevel, int userLevel) const {
    if (eventLevelGroupType == SAME_LEVEL) return myLevel == userLevel;
    // In groups of 100, levels 120 and 199 meet, but 199 and 200 don't.
    return isInLevelGroup(myLevel, userLevel, groupInNumber, eventUnlockLevel);
}
