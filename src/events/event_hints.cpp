#include "events/event_hints.h"

#include "platform/scene/clip.h"
#include "shell/popups/open_popups.h"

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

void BaseHintUIView::bringContentIn(Sequence& opening) {
    hintInAnimator->node().setActive(false);
    opening.wait(.2f)
        .call([this] {
            hintInAnimator->node().setActive(true);
            if (hintInAnimator->has(hintInAnimationID)) hintInAnimator->play(hintInAnimationID, 0);
        })
        .wait(hintInAnimator->length(hintInAnimationID));
}

HintInfo& showHintSteps(const std::string& title, const std::vector<HintStep>& steps) {
    Node& canvas = *OpenPopupContainer::instance->PopTargetCanvas;
    auto& hint = canvas.build("EventHint", [&](Node& node) { buildHintSteps(node.attach<HintInfo>(), title, steps); })
                     .need<HintInfo>();
    hint.WantToDestroy = true;
    hint.ShowHint(true);
    return hint;
}
