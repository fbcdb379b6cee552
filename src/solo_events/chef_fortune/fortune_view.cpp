// The caps in a level: their count beside the pause button, and a cap that flies there from a served customer.
#include "solo_events/chef_fortune/fortune.h"

#include "shell/rewards/widgets.h"
#include "shell/scene_parts.h"

void ChefFortuneEventHelper::addCounter() {
    Node& screen = node().add("Caps");
    screen.attach<Screen>(screen_order::scene + 1, true);
    Node& pill = addFrame(screen, "pill", {-132, -37}, {92, 42});
    pill.name = "ChefFortunePanel";
    pill.setAnchor({1, 1});
    pill.attach<FadesBehind>(1);
    addPicture(pill, capPicture, {-38, 2}, {56, 56});
    ChefFortuneCounterText = addLabel(pill, "0", style::heading(26), {14, 1}, {44, 34});
}

void ChefFortuneEventHelper::showCapFrom(const Node& customer) {
    Node& pill = *ChefFortuneCounterText->node().parent();
    Node& cap = addPicture(*pill.parent(), capPicture, Screen::fromWorld(customer.worldPosition()), {64, 64}).node();
    playSound("FortuneCap");
    tween::jump(cap, pill.toWorld({-38, 2}), 90, 1, .7f).real().done([this, &cap, &pill] {
        ChefFortuneCounterText->set(std::to_string(CapCounter));
        burst(pill, "sparkle");
        cap.destroy();
    });
}
