/*
 * Opens and closes two popups: the question before leaving, and a warning of too little memory.
 * `LowRamHandler` listens for the device's signal and copies the warning from its template at most
 * once; the panel then keeps `IsActive` up to date and removes its own node after closing.
 */
#include "shell/launch/leaving.h"

#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/under_way.h"
#include "core/state/wanted.h"
#include "platform/app.h"
#include "platform/doors/device.h"
#include "platform/ui/input.h"
#include "shell/popups/popup.h"
#include "shell/widgets/in_out_popup.h"

// ------------------------------------------------------------------ Leaving the game

void ExitGameController::OpenPopup() {
    PopOpenCloseAnimInstance->IsExitPopup = true;
    PopOpenCloseAnimInstance->OpenPanel();
    IsExitPanelActivate = true;
    if (Scenes::current() != "MainScene") Wanted::moreGames(true);
    GameUtilities::ShowBannerAD(&node());
}

void ExitGameController::CloseExitPanel() {
    GameUtilities::HideBannerAD(&node());
    PopOpenCloseAnimInstance->ClosePanel();
    IsExitPanelActivate = false;
    Wanted::moreGames(false);
}

void ExitGameController::ExitGameNow() { App::quit(); }

// ------------------------------------------------------------------ Too little memory

void LowRamHandler::onWake() {
    listening_.add(Device::memoryRunsOut(), [this] { OnLowMemoryAction(); });
}

void LowRamHandler::OnLowMemoryAction() {
    // True means refused: the warning comes only on the map, with input enabled, outside a lesson,
    // and not a second time.
    IsLowMemoryCalled = isShowedOnce || Scenes::current() != "LevelScene" || !Input::enabled() || UnderWay::lesson;
    if (IsLowMemoryCalled) return;
    // Set before the copy, so a template that isn't found is not tried again.
    isShowedOnce = true;
    Node* panel = copyTemplate(panelPath, &node());
    if (!panel) return;
    spawnedpanel = panel->need<LowRamPanel>();
    spawnedpanel->OpenPanel();
}

void LowRamPanel::OpenPanel() {
    GameDelegates::RaiseOnLevelPause();
    LowRamHandler::IsActive = true;
    detetor->InAnimation([] { DebugClass::DebugNormalMessage("OnOpenPopup: LowRamPanel"); });
    if (otherPopup) otherPopup->AddThisPopup();
}

void LowRamPanel::ClosePanel() {
    detetor->OutEffectAnim();
    if (otherPopup) otherPopup->RemoveThisPopup();
    LowRamHandler::IsActive = false;
    // Leaves the closing animation three seconds to run out.
    node().destroyAfter(3);
}
