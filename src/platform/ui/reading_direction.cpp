#include "platform/text/by_language.h"
#include "platform/ui/ui.h"

namespace engine {

// Whatever stands in something larger that has a direction goes along with that.
void ReadingDirection::settle() {
    settledFor_ = readsRightToLeft();
    const Node* parent = node().parent();
    auto* around = parent ? parent->above<ReadingDirection>() : nullptr;
    if (around) around->settle();
    const bool mirroredAround = around && around->runsLeft_;
    runsLeft_ = !fixed_ && (around ? mirroredAround : settledFor_);
    node().setMirrored(runsLeft_ != mirroredAround);
}

// The player may have chosen another language meanwhile.
void ReadingDirection::onShow(Appearance& look) {
    if (settledFor_ == readsRightToLeft()) return;
    const bool before = node().mirrored();
    settle();
    look.mirrored ^= before != node().mirrored();
}

}  // namespace engine
