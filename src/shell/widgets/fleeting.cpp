/*
 * Holds a node open, then shrinks it, starting over as long as a finger interrupts.
 */
#include "shell/widgets/fleeting.h"

static bool hasFinger(const Node& node) {
    const Node* touched = Input::down() ? Input::target() : nullptr;
    while (touched && touched != &node) touched = touched->parent();
    return touched != nullptr;
}

Routine foldAway(Ref<Node> node, float seconds, Vec2 folded, float folding) {
    for (bool touched = true; touched;) {
        node->setScale(1);
        co_await realSeconds(seconds);
        co_await until([&] { return !hasFinger(*node); });
        Tween fold = tween::scale(*node, folded, folding).real();
        // The condition itself sets `touched`: a finger ends the wait with true and the loop goes
        // round again, a finished fold leaves false and ends it.
        co_await until([&] { return (touched = hasFinger(*node)) || !fold.running(); });
        fold.stop();
    }
}
