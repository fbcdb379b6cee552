/*
 * Keeps whether things take taps, and how many quick taps throw food away. Buttons follow one
 * common signal while they are enabled. The chosen count is saved, held in a static and shown on
 * the pause panel, and QuickTaps compares a thing's releases with it.
 */
#include "kitchen/tap.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/text_sound/number_words.h"
#include "platform/text/text.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"

void InputButton::onEnable() {
    listening_.add(InputManager::onSetInputButtonState, [this](bool state) { SetIntrectable(state); });
}
// The callback holds `this`, so it must not stay subscribed after the button is switched off.
void InputButton::onDisable() { listening_.clear(); }

void InputButton::MultipleClicked() {
    // The action is taken out before it runs, so it runs once and may set a new one itself.
    if (auto action = std::exchange(itemDoubleClickedAction, nullptr)) action();
}

// The count is static, so it can be loaded without the pause panel's button.
void InputManager::onWake() { MoveToDustbinTouchMode::Load(); }

// ------------------------------------------------------------------ How many taps throw food away

void MoveToDustbinTouchMode::Load() {
    // Without a saved choice, 2 is stored and then read back like any other.
    if (!SPrefs::HasKey(DBKeys::MoveToDustbinMode)) MyDB::SETDATA(DBKeys::MoveToDustbinMode, 2);
    TouchCount = SPrefs::GetInt(DBKeys::MoveToDustbinMode);
}

void MoveToDustbinTouchMode::onStart() {
    Load();
    UpdateMode();
}

void MoveToDustbinTouchMode::choose(int taps) {
    if (TouchCount == taps) return;
    MyDB::SETDATA(DBKeys::MoveToDustbinMode, taps);
    TouchCount = taps;
    UpdateMode();
}

void MoveToDustbinTouchMode::UpdateMode() {
    if (TouchCount != 2 && TouchCount != 3) return;
    bool two = TouchCount == 2;
    doubleTouchBackImg->sprite = two ? "card_gold" : "card_white";
    tripleTouchBackImg->sprite = two ? "card_white" : "card_gold";
    doubleTouchRightTickObj->setActive(two);
    tripleTouchRightTickObj->setActive(!two);
    setButtonWords(*pausePanelCounter, std::to_string(TouchCount));
    pausePanelWords->set(quickTapsText(TouchCount));
}

bool QuickTaps::complete(int wanted) {
    const double now = gameTime();
    // Each release replaces the last time, even one that comes too late. With .5 seconds allowed,
    // releases at 1.0, 1.4 and 2.1 count 1, 2 and again 1.
    if (now > std::exchange(last_, now) + longest_) count_ = 0;
    if (++count_ < wanted) return false;
    // The next release begins a new series, so a third quick tap doesn't complete a pair again.
    count_ = 0;
    return true;
}

void MoveToDustbinTouchMode::OpenPanel() { panel->OpenPanel(); }
void MoveToDustbinTouchMode::ClosePanel() { panel->ClosePanel(); }
