/*
 * Shows how far the level's target has been reached as a bar that fills up from empty whenever its
 * panel is enabled. addTargetBar builds the nodes, and onEnable reads the figures from the running
 * level.
 */
#include "level/panels/target_bar.h"

#include "core/state/level_aims.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/number_words.h"
#include "level/game_controller.h"
#include "platform/ui/ui.h"

void TargetBar::onEnable() {
    auto& level = GameController::instance;
    if (!level || !level->MyLevel) return;
    const int target = level->MyLevel->targetValue, achieved = level->GetCurrentAchievedValue();
    icon_->set(lookOf(level->MyLevel->levelTarget).icon);
    fill_->setFillAmount(0);
    // The floor of 1 avoids a division by zero, and the cap keeps the bar from overflowing: 30 of
    // 40 fills .75, 50 of 40 fills 1.
    tween::fill(fill_->node(), std::min(1.f, float(achieved) / float(std::max(1, target))), .7f).delay(.2f).real();
    text_->set(achieved < target ? outOfText(achieved, target) : words("Goal reached!"));  // a broken rule may lose it
}

Node& addTargetBar(Node& panel, Vec2 at, bool withNumbers) {
    constexpr float width = 420;
    Node& bar = panel.add("Target bar", at);
    Picture& fill = addBar(bar, "gold", {}, width);
    Label& text = addLabel(bar, {}, style::heading(22), {0, 1}, {300, 30});
    // Only hidden if not wanted, because onEnable sets the text in both cases.
    text.node().setActive(withNumbers);
    Picture& icon = addIcon(bar, "coin", {-width / 2, 2}, 48);
    bar.attach<TargetBar>(icon, fill, text);
    return bar;
}
