/*
 * Builds a hint on the popups' canvas, marks it to be destroyed on closing and only then shows it;
 * OpenPopupContainer must already exist.
 */
#include "events/event_hints.h"

#include "shell/popups/open_popups.h"

HintInfo& showHintSteps(const std::string& title, const std::vector<HintStep>& steps) {
    Node& canvas = *OpenPopupContainer::instance->PopTargetCanvas;
    auto& hint = canvas.build("EventHint", [&](Node& node) { buildHintSteps(node.attach<HintInfo>(), title, steps); })
                     .need<HintInfo>();
    hint.WantToDestroy = true;
    hint.ShowHint(true);
    return hint;
}
