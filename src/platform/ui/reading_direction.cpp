#include "platform/text/by_language.h"
#include "platform/ui/ui.h"

namespace engine {

// Whatever stands in something larger that has a direction goes along with that.
void ReadingDirection::onStart() {
    const Node* above = node().parent();
    if (fixed_ || !readsRightToLeft() || (above && above->above<ReadingDirection>())) return;
    mirrored_ = true;
    node().setScale(node().scale() * Vec2{-1, 1});
    node().setPivot({1 - node().pivot().x, node().pivot().y});  // it stays where it is
}

}  // namespace engine
