// A cap flies from a served customer to the level's count of caps.
#include "solo_events/chef_fortune/fortune.h"

#include "shell/rewards/widgets.h"

void ChefFortuneEventHelper::showCapFrom(const Node& customer) {
    Node& counter = *ChefFortuneCounterText->node().parent()->parent();
    Node& cap = addPicture(*counter.parent(), capPicture, Screen::fromWorld(customer.worldPosition()), {64, 64}).node();
    playSound("FortuneCap");
    tween::jump(cap, counter.toWorld({0, 12}), 90, 1, .7f).real().done([this, &cap, &counter] {
        ChefFortuneCounterText->set(std::to_string(CapCounter));
        burst(counter, "sparkle");
        cap.destroy();
    });
}
