/*
 * Steps through what giving up would cost, one page a call, and counts on ResetPanel to start
 * afresh. While it is up, the offer is hidden and its title kept aside.
 */
#include "level/panels/extra_chance_warning.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"

void ExtraChanceEventWarn::ResetPanel() {
    if (!offersTitle_.empty()) setPanelTitle(*parentObj->parent(), std::exchange(offersTitle_, {}));
    for (auto& offer : objectsToDisable) offer->setActive(true);
    parentObj->setActive(false);
    firstPage = showSecondPage = false;
    losses->destroyChildren();
    step2Obj->destroyChildren();
}

bool ExtraChanceEventWarn::IsAnyEventRunning() {
    // The first call gathers the stakes, the second turns to the question if there is one. After
    // that the answer is false, and the caller may quit.
    if (std::exchange(firstPage, true)) {
        if (!std::exchange(showSecondPage, false)) return false;
        step1Obj->setActive(false);
        step2Obj->setActive(true);
        return true;
    }
    const std::vector<Stake> stakes = EventsInLevel::atStake();
    if (stakes.empty()) return false;
    for (const Stake& stake : stakes) {
        addLoss(stake);
        // Only the first stake with a question gets the second page; those without one don't use
        // up the flag.
        if (!stake.question.empty() && !std::exchange(showSecondPage, true)) addQuestion(stake);
    }
    for (auto& offer : objectsToDisable) offer->setActive(false);
    Node& panel = *parentObj->parent();
    offersTitle_ = panel.at("Ribbon/Title").need<Label>().text();
    setPanelTitle(panel, words("Really want to quit?"));
    parentObj->setActive(true);
    step1Obj->setActive(true);
    step2Obj->setActive(false);
    return true;
}
