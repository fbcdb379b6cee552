/*
 * While enabled, each look hears the bonus signal and swaps its picture or colour.
 */
#include "shell/widgets/bonus_look.h"

#include "core/state/bonus_rounds.h"
#include "platform/text/text.h"

void BonusLevelLook::onEnable() {
    listening_.add(BonusLevelStaticVariables::onBonusLevelDesignChange, [this](bool bonus) { change(bonus); });
}

void BonusLevelLook::onDisable() { listening_.clear(); }

// Read once on waking: a colour set later is lost at the next change.
void BonusLevelTextChanger::onWake() { base_ = node().need<Label>().style.color; }

void BonusLevelTextChanger::change(bool bonus) {
    const Color bonusLevelColor = Color::hex(0xfff08a);
    node().need<Label>().style.color = bonus ? bonusLevelColor : base_;
}
