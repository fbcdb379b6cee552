// A level from its start to its end: what it shows, counts, banks, and how it stops and goes on.
#include "level/extra_chance.h"
#include "level/level_complete_panel.h"
#include "level/level_end.h"
#include "level/level_failed_panel.h"
#include "level/level_start_panel.h"
#include "level/pause_menus.h"
#include "level_fixture.h"
#include "platform/ui.h"

TEST_F(RunningLevel, Pictures) {
    SPrefs::SetString("NewTruckPunjab", "Done");
    AlwaysAliveScript::instance->ThisNoBurn = true;
    load(12, 3, true);
    // Waits for a state and not for a time, since loading may take any number of frames. The fixed
    // waits after it only choose the moments of the pictures.
    until([] { return FoodHintCanvasScript::instance->TargetInfoHolder->active(); });
    wait(.7f);
    picture("start");
    wait(.6f);
    picture("flight");
    until([] { return GameController::instance->isGameStarted; });
    wait(2);
    picture("play");
    PauseScript::instance->PauseGamePlay();
    wait(1);
    picture("pause");
    // The confirmation is left by its way back to the pause panel, so the same level can be
    // resumed and go on to the extra chance and its failure.
    PauseScript::instance->OpenQuitConfirmation();
    wait(1);
    picture("quit");
    QuitConfirmationScript::instance->OpenPausePanel();
    wait(1);
    PauseScript::instance->ResumeGamePlay(true);
    wait(1);
    ExtraChanceScript::instance->OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Customer);
    wait(1);
    picture("extra");
    ExtraChanceScript::instance->CloseButtonClicked();
    wait(1);
    picture("failed");
}

TEST_F(RunningLevel, Won) {
    enter(12, 2, true);
    GameController::instance->AddCoinsToPocket(1000);
    wait(1);
    picture("progress");
    GameCompleteManager::instance->GameCompleted();
    // The four pictures fall about 0.6, 1.2, 2.2 and 5.2 seconds after the win.
    wait(.6f);
    picture("won1");
    wait(.6f);
    picture("won2");
    wait(1);
    picture("won3");
    wait(3);
    picture("won4");
}
