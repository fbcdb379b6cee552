/*
 * Ends a level: decides between won and lost, carries a win through to the results, and leads back
 * to the map. CheckGameCustomer starts a wait until the level has settled, then GameCompleted
 * fixes the figures and starts one of two routines. A loss opens the extra chance panel; a win is
 * banked first, then told to the listeners, then shown. The steps of a win share one WonLevel, and
 * step keeps a failure in one of them from stopping the next. The failed panel leaves by QuitGame
 * and SceneLoadDelay too.
 */
#include "level/results/level_end.h"

#include "accounts/cloud_save.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/state/bonus_rounds.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/telemetry.h"
#include "core/text_sound/sound_manager.h"
#include "core/time/play_time.h"
#include "events/event_definition.h"
#include "kitchen/lessons/lesson_files.h"
#include "kitchen/lessons/one_off_hints.h"
#include "kitchen/lessons/tutorial.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_report.h"
#include "map/downloads/restaurant_downloads.h"
#include "rewards/achievements.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/scene_loader.h"
#include "shop/ads/pacing.h"
#include "shop/offers/no_ads.h"
#include "team_cloud/users/user_manager.h"

void GameCompleteManager::onStart() {
    tutorials = lessons::load(node(), lessons::common, "level");
    if (auto& queue = TutorialManager::instance) queue->Init(tutorials);
    if (StaticGameVariables::BonusLevelOn) BonusLevelStaticVariables::RaiseOnBonusLevelStatusUpdate(true);
    NoAdsPopupController::IsAutoOpenActive = false;
}

// The whole row goes into the field before the same amount is taken off: after 5 wins the field
// keeps 5 and the stored count falls to 0. Saving at once means that a kill in the middle of the
// level finds the row already ended.
void GameCompleteManager::EndRowUnlessWon() {
    if (!Journey::goesOnIn(kindOfLevel())) return;  // a win wouldn't count, either
    LevelCompleteWithOutFailedCounter = AchievementStaticClass::GetAmount(Achievements::WithoutFailedLevel);
    AchievementStaticClass::TakeOff(Achievements::WithoutFailedLevel, LevelCompleteWithOutFailedCounter);
    AchievementStaticClass::SaveProgress();  // a win brings it back
}

// ------------------------------------------------------------------ Won or lost?

void GameCompleteManager::CheckGameCustomer() {
    if (GameController::instance->mainconstraintvalue == 0) run(endCustomers());
}

Routine GameCompleteManager::endCustomers() {
    // GameCompleted reads the achieved value at one moment, so the level has to settle before it
    // is called.
    co_await until([] { return GameController::instance->IsSettled(); });
    GameCompleted();
}

void GameCompleteManager::GameCompleted() {
    GameController& level = *GameController::instance;
    // The flag alone is enough for a win below, so it is cleared for whoever is no tester.
    if (!CheckIsTester()) IsAutoCompleted = false;
    LevelCompleteScript::instance->IsLevelEnd = true;
    MyDB::Count(DBKeys::GameFailedCounterSpecailOffer);
    TargetValue = level.TargetValue;
    AchievedTargetValue = float(level.GetCurrentAchievedValue());
    // A timed level that gets here is won without a look at the target. The others need the target
    // reached, or the tester's flag.
    bool won = level.isTimed() || level.IsTargetReached() || IsAutoCompleted;
    run(won ? GameCompletedFunction() : GameFailedFuntion());
    recordPlayTime();
    // Raised for a loss as well, and before the extra chance panel opens, since GameFailedFuntion
    // waits at least a frame. Listeners can't take it for a win.
    GameDelegates::RaiseOnLevelEnd();
}

void GameCompleteManager::recordPlayTime() {
    int played = int(GameController::instance->gameTime);
    GameTimeRecord::SetUserMinLevelPlayedTime(played);
    GameTimeRecord::SetUserMaxLevelPlayedTime(played);
    // Whole hours only: 7300 seconds give 2, and 7199 give 1. The amount is set only when it
    // grows, so a shorter session later doesn't lower it.
    if (int hours = GameTimeRecord::TimeSinceStart / 3600;
        hours > AchievementStaticClass::GetAmount(Achievements::Play1hourStraight))
        AchievementStaticClass::SetAmount(Achievements::Play1hourStraight, hours, true);
}

// Nothing is counted as lost here. The routine ends with the offer of an extra chance, and
// LevelFailedScript::LevelFailed does the counting of a loss.
Routine GameCompleteManager::GameFailedFuntion() {
    DebugClass::DebugNormalMessage("------------------LevelFailed OutOFCustomers--------------------");
    co_await nextFrame();
    co_await until([] { return !timeHeld(); });  // a broken rule is settled first
    ExtraChanceScript::instance->OpenExtraChancePanel(ExtraChanceScript::ExtraChanceType::Customer);
}

void GameCompleteManager::GameCompletedOnEditor() {
    if (!CheckIsTester()) return;
    // Must be set before the call, as GameCompleted reads it for its decision.
    IsAutoCompleted = true;
    GameCompleted();
}
bool GameCompleteManager::CheckIsTester() const { return CheckQOR_STORE::IsTester(); }

// ------------------------------------------------------------------ A win

void GameCompleteManager::step(const std::string& what, const std::function<void()>& call) {
    // Runs the call at once, so lambdas may hold the caller's locals by reference. What the call
    // had changed before it threw stays changed. Only what derives from std::exception stops here;
    // anything else goes on to the caller.
    try {
        call();
    } catch (const std::exception& failure) {
        auto play = AlwaysAliveScript::instance->GetCurrentLevel();
        // The key joins step and place: "LevelWin" on level 12, sub-level 1 gives
        // "LevelWin_Level_12_1".
        CrashlyticsInitializer::ReportCustomKeyException(
            CrashlyticsInitializer::CustomKey::TruckSpec,
            what + "_Level_" + std::to_string(play.level) + "_" + std::to_string(play.subLevel));
        reportFailure(what + " Error ", failure);
    }
}

static void recordExtraTarget(const GameController& level) {
    TestDocEntryLevelDoc::AddEntryForInfLifeTime(MyDB::GetInfLifeTime());
    // 130 achieved for a target of 100 gives an entry of 30. A target met exactly gives 0 and no
    // entry, as does a win below the target, by time or by a tester. The level structure is saved
    // in each case.
    if (int extra = level.GetCurrentAchievedValue() - int(level.TargetValue); extra > 0)
        TestDocEntryLevelDoc::AddEntryForExtraTarget(
            FirebaseTestDocFormats::TargetClass::of(level.MyLevel->levelTarget, extra));
    FirebaseTestDocFormats::SaveCurrentLevelStructure();
}

// From the banking on all in one frame: a kill leaves either all that the level has brought, or a level not yet won.
Routine GameCompleteManager::GameCompletedFunction() {
    // Set before the wait below, so the level already counts as won while a burn hint is still
    // running. That hint is looked at every two seconds, so the banking may follow a little after
    // its end.
    IsGameCompleted = true;
    step("AddEntryForExtraTarget", [] { recordExtraTarget(*GameController::instance); });
    while (FoodBurnTutorial::instance && FoodBurnTutorial::instance->isFoodBurnHintRunning) co_await seconds(2);

    GameController& level = *GameController::instance;
    // Put together once, after the wait and before the banking, so that bank and tell work from
    // the same figures.
    const WonLevel won{.kind = kindOfLevel(),
                       .hasKey = AlwaysAliveScript::instance->ThisContainsKey,
                       .coins = level.AchievedTargetValueF()};
    step("CheckForAutoDownload", TruckDownloader::CheckForAutoDownload);  // asks before the key is counted
    EventsInLevel::banks([&] { bank(won); });
    // Has to follow the banking: the server call and the listeners should meet a save that already
    // holds the win.
    tell(won);
    level.LowTimerRedBlink->setActive(false);
    LevelCompleteScript::instance->LevelComplete();
    holdTime("results");
}

void GameCompleteManager::tell(const WonLevel& won) {
    step("CallAnalyticLogEvent", reportLevelWin);
    // Gardens and bonus rounds are reported to analytics and go no further: no server call, no
    // onLevelWin, no document entries.
    if (won.kind == LevelKind::garden || won.kind == LevelKind::bonusRound) return;
    step("LevelComplete_WriteToServerCall", LoginServerReadWriteController::LevelComplete_WriteToServerCall);
    step("UpdatedUserIfRequire", [] { UserManager::UpdatedUserIfRequire(); });
    step("LevelWin", GameDelegates::RaiseOnLevelWin);
    step("Doc Entry", [&won] {
        TestDocEntryLevelDoc::AddEntryForCoinsGetFromLevelCompleted(won.coins);
        // Read after the banking, so the entry has the lives as the win left them.
        TestDocEntryLevelDoc::AddEntryForLevelLifeCount(SPrefs::GetInt(DBKeys::LifeStorage));
        TestDocEntryLevelDoc::AddEntryForInfLifeTime(MyDB::GetInfLifeTime());
    });
}

// ------------------------------------------------------------------ Back to the map

Routine GameCompleteManager::SceneLoadDelay(float time) {
    // Real time, because the results hold the game's time, and a wait in game time could stand
    // still.
    co_await realSeconds(time);
    if (auto& side = SideDiamondCoinPanel::instance) side->CloseSideStorage();
    ShowInstAdsIfAvailable();
    // Both scenes are named before the load is asked for.
    Sceneloader::instance->SetCurrentAndTargetScenes(Sceneloader::GameplayScene, Sceneloader::LevelScene);
    Sceneloader::instance->LoadLevelScene(Sceneloader::throughEmptyScene);
    if (auto& sound = SoundManager::instance) {
        sound->StopAllAudio(true);
        sound->ResumeGameplayAudioAndMusic();  // the player may come from the pause
        sound->TurnOffExtraAudioSources();
    }
}

void GameCompleteManager::ShowInstAdsIfAvailable() {
    DebugClass::DebugErrorMessage("ShowInstAdsIfAvailable fun called");
    NoAdsPopupController::IsAutoOpenActive = false;
    LevelCompleteAds::OnLevelWin(highestLevel());
}
