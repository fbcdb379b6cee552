/*
 * Brings the duel into a level: an entrance before play and both scores on the results.
 * introduce() waits for a free screen and builds the entrance, whose panel holds the time until a
 * tap or the end of its animation calls Click(). After a win, countWin() calls
 * UpdateScoreAtLevelComplete().
 */
#include "team_events/lightning_clash/in_level.h"

#include "core/save/secure_store.h"
#include "level/panels/level_start_panel.h"
#include "platform/scene/clip.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/widgets.h"
#include "shop/more_games/side_panel.h"
#include "team_events/lightning_clash/duel.h"

using enum OnlineEventState;
static constexpr const char* timeHolder = "the duel's entrance";

// ------------------------------------------------------------------ Before the level

void LightningClash_LevelCompletePanel::onStart() {
    if (duel.IsSet && duel.eventState == Running) run(introduce());
}

static bool isScreenFree() {
    const auto& popups = OpenPopupContainer::instance;
    return !FoodHintCanvasScript::instance && !popups->IsActiveAnyPopup() && !popups->CheckTutorialIsRunning();
}

Routine LightningClash_LevelCompletePanel::introduce() {
    co_await realSeconds(1);
    co_await until([] { return isScreenFree(); });
    // The wait has no limit, so the scores and the state are brought up to date just before the
    // entrance is built.
    duel.UpdateScore();
    OpenPopupContainer::instance->PopTargetCanvas->build("DuelEntrance", buildDuelEntrance);
}

void LightningClash_GamePlayStartPanel::onEnable() {
    holdTime(timeHolder);
    animator->bind("GamePlayStartAnim_Complete", [this] { Click(); });
    animator->bind("GamePlayEndAnim_Complete", [this] { node().destroy(); });
    playSound("DuelThunder");
}

// Covers a panel that goes away before Click() has released the time; the level would otherwise
// stay held.
void LightningClash_GamePlayStartPanel::onDisable() { releaseTime(timeHolder); }

void LightningClash_GamePlayStartPanel::Click() {
    // A tap and the end of the animation can both arrive here; the first sets the flag, and the
    // second does nothing.
    if (std::exchange(IsClicked, true)) return;
    releaseTime(timeHolder);
    node().need<Group>().touchable = false;
    animator->play("ClashEnd_Anim");
    SPrefs::SetBool("IsOpenOnce_InGamePlayScene", true);
}

// ------------------------------------------------------------------ On the results

void LightningClash_LevelCompletePanel::UpdateScoreAtLevelComplete() {
    if (!duel.record || !((duel.eventState == Running && duel.IsSet) || duel.eventState == Win)) return;
    IsActivate = true;
    if (auto& games = MoreAppsSidePanel::instance) {
        games->CloseMoreAppsPanel();
        games->isPlaceTaken = [] { return instance && instance->IsActivate; };
    }
    // Must be read before UpdateScore(), or the rope would have no old place to move from.
    const float before = duel.ropeAt(duel.CurrentScore(), duel.OppponentScore());
    duel.UpdateScore();
    addDuelScores(*OpenPopupContainer::instance->PopTargetCanvas, before);
}
