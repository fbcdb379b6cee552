// The four boosters that are chosen for a whole level: where each is noted for the next level, for the running one, and
// on the pause menu.
#pragma once
#include "core/state/play_state.h"
#include "level/game_controller.h"
#include "level/panels/pause_menus.h"

struct LevelBooster {
    Ref<MyBooterButton> PauseScript::* button;
    bool AlwaysAliveScript::* chosen;
    bool GameController::* inForce;
};

// By SelectBoosterKey.
inline constexpr LevelBooster levelBoosters[] = {
    {&PauseScript::NoBurnBooster, &AlwaysAliveScript::ThisNoBurn, &GameController::NoBurnBooster},
    {&PauseScript::TwoXBooster, &AlwaysAliveScript::ThisTwoX, &GameController::TwoXBooster},
    {&PauseScript::InstaCookBooster, &AlwaysAliveScript::ThisInstaCook, &GameController::InstaCookBooster},
    {&PauseScript::AutoServeBooster, &AlwaysAliveScript::ThisAutoServeBooster, &GameController::AutoServeBooster}};
