/*
 * Two lessons set off by what the player does: burning food, and leaving the map untouched for a
 * while. Each component loads its lesson in onStart, keeps it, and hands it to the shared
 * TutorialManager when its moment comes. The burnt food lesson locks the kitchen until handBack
 * opens it again; the idle one runs off a countdown in onFrame.
 */
#include "kitchen/lessons/one_off_hints.h"

#include "core/services/debug_log.h"
#include "kitchen/lessons/kitchen_steps.h"
#include "kitchen/lessons/lesson_files.h"
#include "level/game_controller.h"
#include "level/results/level_end.h"
#include "map/restaurants/new_restaurant_gift.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "platform/ui/input.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/open_popups.h"

// Takes the first lesson still to be played, or null when there is none. Both users count on that
// null: one hint then reports itself unavailable, the other switches itself off.
static Ref<Tutorial> loadOne(Node& owner, const char* occasion) {
    auto lessons = lessons::load(owner, lessons::common, occasion);
    return lessons.empty() ? nullptr : lessons.front();
}

// ------------------------------------------------------------------ Burnt food

void FoodBurnTutorial::onStart() { burnHint = loadOne(node(), "burnt"); }

bool FoodBurnTutorial::IsFoodBurnHintAvailable() {
    return instance && instance->burnHint && instance->burnHint->CanStartTutorial() &&
           !TutorialManager::instance->IsTutorialAvailable() && !GameCompleteManager::instance->IsGameCompleted;
}

void FoodBurnTutorial::StartFoodBurnTutorial(InputButton* burnt) {
    if (!burnt) return DebugClass::DebugNormalMessage("InputButtonScriptNull");
    TutorialManager& lessons = *TutorialManager::instance;
    // The step must know its button before the lesson is handed over. A lesson without steps, or
    // with another kind of step first, throws here.
    dynamic_cast<ItemClickedTwice&>(*burnHint->steps.at(0)).SetInputButton(burnt);
    lessons.AddEventsTutorial(*burnHint);
    // Leaving before the lock matters: with no lesson to start, handBack would not be called and
    // the kitchen would stay locked.
    if (!lessons.IsTutorialAvailable()) return;
    GameController::instance->SetGameplayIntractable(false);
    isFoodBurnHintRunning = true;
    lessons.StartTutorial([this] { handBack(); });
}

void FoodBurnTutorial::handBack() {
    GameController& level = *GameController::instance;
    level.SetGameplayIntractable(true);
    isFoodBurnHintRunning = false;
    level.EndCall();  // plates that serve themselves have stopped for the lesson
}

// ------------------------------------------------------------------ Doing nothing on the map

void IdleHintForPlayBtn::onStart() {
    tutorial = loadOne(node(), "idle");
    ResetTimeOnClicks();
    // onFrame dereferences the lesson unchecked, so without one it must not run.
    setEnabled(bool(tutorial));
}

void IdleHintForPlayBtn::ResetTimeOnClicks() {
    isTutorialStarted = false;
    currentTime = timeAfterHintShow;
}

static bool isMapBusy() {
    auto& upgrades = UpgradeController::instance;
    auto& gift = NewTruckGiftSpawner::instance;
    auto& loader = Sceneloader::instance;
    return TutorialManager::instance->tutorialRunning || OpenPopupContainer::instance->IsActiveAnyPopup() ||
           (upgrades && upgrades->IsInUpgradeScene()) ||
           (gift && gift->hasCloneGenerated && NewTruckGiftSpawner::IsGiftOwed()) || !Input::enabled() ||
           (loader && loader->IsLoadingShown());
}

// A touch restarts the wait even while the map is busy, but a busy stretch without touches only
// pauses it: 2 of the 3 seconds gone before a popup are still gone after it. Once started, the
// hint waits for a touch before counting again.
void IdleHintForPlayBtn::onFrame() {
    if (Input::down() || Input::releasedNow()) ResetTimeOnClicks();
    if (isTutorialStarted || isMapBusy()) return;
    currentTime -= gameDelta();
    if (currentTime > 0) return;
    currentTime = timeAfterHintShow;
    isTutorialStarted = true;
    TutorialManager::instance->AddEventsTutorial(*tutorial);
    TutorialManager::instance->StartTutorial();
}

static const TemplateDefinition templates[] = {
    {"Lessons/BurntFood", [](Node& node) { node.attach<FoodBurnTutorial>(); }},
    {"Lessons/IdleOnMap", [](Node& node) { node.attach<IdleHintForPlayBtn>(); }},
};
