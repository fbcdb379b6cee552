/*
 * Runs the lesson steps that wait for a press on a real button. The kinds of step find their
 * target in begin() or prepare(), then share one path: pause touches, wait, check that the button
 * can be pressed, lift it and listen. The press completes the step, and release() puts the buttons
 * back. What the kinds differ in goes through the virtual prepare() and pressOf().
 */
#include "kitchen/lessons/button_steps.h"

#include "core/services/debug_log.h"
#include "kitchen/lessons/overlay.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_buttons.h"
#include "map/levels/level_pages.h"
#include "map/levels/level_popup.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "map/upgrades/upgrade_hints.h"
#include "platform/ui/ui.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup.h"
#include "shell/widgets/button_effects.h"
#include "shell/widgets/input_switch.h"

Routine StepUIButtonClick::prepare() { co_await realSeconds(waitAtStart); }

// Ends in one of three ways: the step gives way to a popup, gives up, or shows its view with the
// button raised.
Routine StepUIButtonClick::raiseLater() {
    {
        // Lives to the end of this block, so touches come back before the button is looked for and
        // raised.
        InputPause pause;
        event();
        co_await prepare();
    }
    // Looked for only after the wait, as the event or prepare() may be what brings the button up.
    if (!inputButton) inputButton = Scenes::find(buttonName);
    if (auto& popups = OpenPopupContainer::instance; inputButton && popups && popups->isCovered(inputButton.get()))
        co_return TutorialManager::instance->giveWay();
    if (!inputButton || !inputButton->active() || !pressOf(*inputButton))
        co_return giveUp(inputButton ? inputButton->name : buttonName);
    lightLatestOrder();
    // A target that a derived begin() has already chosen is kept.
    if (!viewData.transformCircleTarget) viewData.pointAt(*inputButton);
    AddListener();
    showView();
    // A tap anywhere is passed on as a click of the button, so its own action runs too.
    if (viewData.getTapFromScreen)
        TutorialView::shared()->SetScreenClickAction([button = Ref(inputButton->get<Button>())] {
            if (button) button->click();
        });
}

Signal<>* StepUIButtonClick::pressOf(Node& thing) const {
    auto* button = thing.get<Button>();
    return button ? &button->clicked : nullptr;
}

void StepUIButtonClick::AddListener() {
    raise(*inputButton);
    if (sameButton && sameButton->active()) raise(*sameButton);
}

void StepUIButtonClick::raise(Node& button) {
    // The Ref lets a press that comes after the step is gone do nothing.
    auto pressed = [self = Ref(this)] {
        if (self) self->OnStepComplete();
    };
    raised_.push_back({button, pressOf(button)->add(pressed), {}});
    // The order must be read before it is overwritten below. A button without one keeps this
    // empty, and RemoveListener() then clears the order instead of setting it.
    if (button.hasOrder()) raised_.back().ownOrder = button.order();
    button.setOrder(raisedButtonOrder);
}

void StepUIButtonClick::RemoveListener() {
    // The exchange empties the list first, so a second call finds nothing to undo. Buttons that
    // have gone in the meantime are skipped.
    for (auto& [button, press, ownOrder] : std::exchange(raised_, {})) {
        if (!button) continue;
        pressOf(*button)->remove(press);
        ownOrder ? button->setOrder(*ownOrder) : button->clearOrder();
    }
}

void StepUIButtonClick::release() {
    RemoveListener();
    TutorialStepWithView::release();
}

// ------------------------------------------------------------------ Buttons of their own kind

Signal<>* StepUIButtonClickEvent::pressOf(Node& thing) const {
    auto* button = thing.get<ButtonClickEvent>();
    return button ? &button->event : nullptr;
}

void StepUILevelButtonClick::begin() {
    // levelIndex counts from 1: 3 takes element 2, while 0 or a number past the end gives the step
    // up.
    auto& levels = LevelsInitializer::instance;
    if (!levels || levelIndex < 1 || levelIndex > std::ssize(levels->AllActiveButtons))
        return giveUp("level button " + std::to_string(levelIndex));
    MyLevelButtonNew& level = *levels->AllActiveButtons[size_t(levelIndex - 1)];
    // Turns to the level's page first, so that its button is there to be pointed at.
    if (auto& pages = LevelNextPreviousController::instance) pages->JumpToLevel(level.CurrentTruckID, level.LevelID);
    Node& look = level.GetButtonObject();
    inputButton = look.above<Button>()->node();
    DebugClass::DebugNormalMessage(inputButton->name);
    viewData.pointAt(look);
    // This button is raised too if it is active, and a press on either completes the step.
    if (auto& next = AutoOpenLevelPanel::instance) sameButton = next->autoLevelButton;
    StepUIButtonClick::begin();
}

// Who comes back from the upgrades finds the panel open.
bool StepUILevelButtonClick::isDone() const {
    const auto& panel = NewLevelPanel::instance;
    return panel && panel->PopAnimInstance->isPopupOn;
}

void StepUpgradeItemClick::begin() {
    UpgradeController& upgrades = *UpgradeController::instance;
    // With no such tile, inputButton isn't set here and the shared path falls back on buttonName.
    if (UpgradeItemHandler* tile = upgrades.GetUpgradeItemData(ItemID)) {
        inputButton = tile->node();
        viewData.pointAt(*inputButton);
        viewData.transformHandTarget = tile->itemImage->node();
        upgrades.SetRecommendToItem(tile->GetParentForRecommendation());
    }
    StepUIButtonClick::begin();
}

void StepSideUpgradeItemClick::suggestItem() {
    // Without a handler the shortcut panel keeps the suggestion it had.
    ItemHandler = UpgradeController::instance->SetSideUpgradeForTutorial(ItemID);
    if (!ItemHandler) return;
    UpgradeLevelPanelShortcut::instance->SetUpgradeItem(ItemHandler);
    UpgradeLevelPanelShortcut::instance->ResetUpgradeItem();
}

void StepSideUpgradeItemClick::begin() {
    // This suggestion comes before the wait; prepare() makes it again after the wait in any case.
    if (wantToResetAtStart) suggestItem();
    StepUIButtonClick::begin();
}

// Replaces the plain wait. With waitAtStart at 1, the panel is shown after 1 second and gets
// another 0.5 to settle, all with touches off.
Routine StepSideUpgradeItemClick::prepare() {
    co_await realSeconds(waitAtStart);
    suggestItem();
    UpgradeLevelPanelShortcut::instance->ShowPanelTutorial();
    co_await realSeconds(waitAtStart / 2);
}
