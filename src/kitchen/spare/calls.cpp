/*
 * Small operations on stations, hints, figures and lessons, which mostly set a flag or pass the
 * call on to the object they are given.
 */
#include "kitchen/spare/calls.h"

#include <algorithm>
#include <iterator>
#include <sstream>

#include "core/save/secure_store.h"
#include "kitchen/stations/ways.h"
#include "level/game_controller.h"
#include "level/panels/level_start_panel.h"
#include "rewards/achievements/achievements_popup.h"
#include "shell/widgets/pointing_hand.h"

void SetTags(TagsController& known, std::string codes) {
    // Hyphens become spaces and the stream splits at white space, so "a-b c" gives three tags. If
    // no word is found, the known tags stay.
    std::ranges::replace(codes, '-', ' ');
    std::istringstream words(codes);
    std::vector<std::string> tags{std::istream_iterator<std::string>(words), {}};
    if (!tags.empty()) known.TagList = std::move(tags);
}

bool AddOptionalToppings(NonAutoItemScript& station, std::string_view topping, std::string_view only, std::string_view,
                         std::string_view final, Node* tapped) {
    return station.addOrRefuse(kitchen::oneOfTwo(topping, only, final), tapped);
}

void ResetOff(CongratsWatchAdPlayPanel& help) {
    help.IsAlreadyAdPlayRunning = false;
    help.CloseRopePanel();
}

bool CheckFirstTimeHintPanel() { return SPrefs::GetInt(CongratsWatchAdPlayPanel::FirstTimeShowAdCongratePanel) == 1; }

void LockPointerUpForTime(GameplayHintIndicator& hand, float seconds) {
    hand.isPointerUpLocked = true;
    hand.after(seconds, [&hand] { hand.isPointerUpLocked = false; });
}

Routine RestlessFigure::ChangeAnimContinues() {
    co_await realSeconds(3);
    PlayRandomAnimationSelect();
}

// Runs without end and waits before each change; being in real time, it goes on while the game's
// time is held.
Routine RestlessFigure::PlayRandomContinues() {
    for (;;) {
        co_await realSeconds(1);
        PlayRandomAnimationSelect();
    }
}

void RestlessFigure::SetOnHandAnimation() {
    // Also hides the hand if the game has not started or a tap to continue is awaited. Without a
    // GameController nothing changes.
    if (GameController::instance) node().child(1).setActive(FoodHintCanvasScript::isGameStarted && !isTapToContinue);
}

void RestlessFigure::SetOffHandAnimation() {
    if (GameController::instance) node().child(1).setActive(false);
}

void RemoveKey(const Tutorial& lesson) { SPrefs::SetInt(lesson.prefsKey, 1); }

void CheckForTutorial(Tutorial& lesson, bool wanted) {
    if (wanted && AchievementPopupController::IsAvailable()) TutorialManager::instance->AddEventsTutorial(lesson);
}
void testHint(SequentialHintController& hints) {
    // A waiting lesson goes first, so the hint sequence starts from its beginning when there is
    // none.
    if (!TutorialManager::instance->IsTutorialAvailable() && AchievementPopupController::IsAvailable())
        hints.ActivateHint(0);
}

void ShowGameplayTapConditionHintFor(GameplayHintIndicator& hand, const std::string& item, RecepieStepType type) {
    // The lock and the hint time are set before the search, so they hold even if no target turns
    // up.
    hand.isPointerUpLocked = true;
    hand.lastCalculatedHintTime = hand.showAfterTapTime;
    auto kitchen = hand.search();
    // Steps of another type than COOKING_TOOL have no target here and end the call.
    Node* target = kitchen && type == RecepieStepType::COOKING_TOOL ? kitchen->conditionTarget({item, type}) : nullptr;
    if (!target) return;
    float away = (reachOnScreen(*target).middle() - hand.hintHandObject->node().worldPosition()).length();
    // A hand already within .2 world units of the target is left where it is, so repeated calls do
    // not show it anew.
    if (away > .2f * worldUnit) hand.ShowHintHandObjectAt(*target);
}
