/*
 * Shows why a level was lost, records the loss, and offers the ways out. LevelFailed does the
 * counting, lets showAims fill the cards, and opens the panel. Each way out ends in QuitGamePlay,
 * which leaves by GameCompleteManager::QuitGame. tryAgain and QutiToUpgrade differ from it only by
 * a note in static state, which has to be written before they leave.
 */
#include "level/results/level_failed_panel.h"

#include "core/save/save_store.h"
#include "core/services/utilities.h"
#include "core/state/event_restaurant.h"
#include "core/state/level_aims.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "level/customers/customer_pool.h"
#include "level/game_controller.h"
#include "level/panels/extra_chance.h"
#include "level/results/level_complete_panel.h"
#include "level/results/level_end.h"
#include "level/results/level_report.h"
#include "map/next_job.h"
#include "platform/text/text.h"
#include "shell/popups/popup.h"
#include "shell/widgets/guest.h"
#include "shop/more_games/side_panel.h"
#include "shop/offers/no_ads.h"
#include "shop/offers/starter_packs.h"

void LevelFailedScript::onStart() {
    // 0 stands for no wish, so a level noted by an earlier tryAgain doesn't outlast the start of
    // this one.
    FindLatestLevel::levelToTryAgain = 0;
    GameController::instance->onLevelTextUpdate.add([this](auto& text) { levelTxt->set(text); });
}

// Before, the map has other things to show.
static bool leadsToUpgrades() { return highestLevel() > 7; }

void LevelFailedScript::LevelFailed() {
    AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    // A build event skips the flags, the counters and the report of the loss, but still gets the
    // whole panel below.
    if (!play.IsBuildEvent) {
        StaticGameVariables::GameFailed = StaticGameVariables::IsLevelFailed = true;
        StaticGameVariables::LastFailedLevel = play.GetCurrentLevel().level;
        MyDB::Count(DBKeys::GameFailedCounterSpecailOffer);
        MyDB::Count(DBKeys::GameLevelFailCount);
        reportLevelFailed();
    }
    GameController::instance->SetOnInputBlocker();
    showAims();
    // The view makes no such button in a build event, hence the check. Elsewhere it takes both a
    // highest level of 8 or more and something to improve: at level 7 it stays hidden whatever the
    // prices are.
    if (upgradeButton) upgradeButton->setActive(leadsToUpgrades() && !GameCompleteManager::upgradePrices().empty());
    addGuestAtEdge(*popOpenCloseAnim->MyPanel,
                   dressedFor(kitchenInPlay(), CustomerPoolController::instance->lastGuest()), "Sad", -430);
    popOpenCloseAnim->OpenPanel();
    if (auto& header = LevelCompleteScript::instance->levelHeader) tween::fade(*header, 0, .3f).real();
    if (auto& sound = SoundManager::instance)
        sound->playFanfare(sound->HEART_BREAK);  // the life that the level has cost stays lost
    GameUtilities::ShowBannerAD(&node());
    if (auto& apps = MoreAppsSidePanel::instance) apps->OpenMoreAppsPanel();
    if (!StarterPackStaticVariables::CanShow() && newestRestaurant() > 1) StarterPackStaticVariables::InitializeShow();
    // Comes last, when the panel is already open, so trouble with these entries can't keep the
    // player from the buttons. An extra shift writes no level data.
    guarded("LevelFailed TestDocEntry-Time Error", [] {
        TestDocEntryLevelDoc::AddEntryForLevelFailCount(1);
        recordPendingTarget();
        if (!FirebaseTestDocFormats::IsCurrentLevelExtraShift) FirebaseTestEventController::WriteLevelData();
    });
}

void LevelFailedScript::showAims() {
    const LevelConfig& level = *GameController::instance->MyLevel;
    LevelTargetImage->set(lookOf(level.levelTarget).icon);
    const int achieved = GameController::instance->GetCurrentAchievedValue(), missing = level.targetValue - achieved;
    LevelTargetText->set(std::to_string(missing));
    // From four fifths of the target on, in whole numbers to avoid rounding: for a target of 50,
    // 40 achieved gives 200 >= 200 and shows it, while 39 gives 195 and doesn't. The first check
    // keeps it away when nothing is missing.
    soClose->setActive(missing > 0 && achieved * 5 >= level.targetValue * 4);
    soClose->setScale(0);
    tween::scale(*soClose, 1, .35f).ease(Ease::backOut).delay(1).real();  // the bar has filled

    const bool hasRule = level.specialConstraint != SpecialConstraint::NO_CONSTRAINT;
    const auto& chance = ExtraChanceScript::instance;
    // Having a rule isn't enough: the last extra chance must have been about it. A level with a
    // rule that was lost for want of time or customers still shows the goal.
    const bool isBroken =
        hasRule && chance && chance->currentTypeSelected == ExtraChanceScript::ExtraChanceType::Constraint;
    // Exactly one of the two is on, as they share the same place. The WithConstaint card is part
    // of missed and disappears along with it.
    missed->setActive(!isBroken);
    brokenRule.card->setActive(isBroken);
    WithConstaint.card->setActive(hasRule);
    if (!hasRule) return;
    const AimLook& look = lookOf(level.specialConstraint);
    // Both cards are filled, whichever is visible. The loop runs over copies, but their Refs lead
    // to the same picture and label.
    for (const Rule& rule : {WithConstaint, brokenRule}) {
        rule.icon->set(look.icon);
        rule.text->set(words(look.words));
    }
}

// The entries are guarded so that the way to the map stays open when they fail.
void LevelFailedScript::QuitGamePlay() {
    guarded("QuitGamePlay AddEntryForPendingTarget Error", [] {
        TestDocEntryLevelDoc::AddEntryForLevelQuitCount(1);
        recordPendingTarget();
    });
    GameUtilities::HideBannerAD(&node());
    GameCompleteManager::instance->QuitGame(0);
}

// By way of its start panel: another try costs a life, and may want a booster.
void LevelFailedScript::tryAgain() {
    FindLatestLevel::levelToTryAgain = AlwaysAliveScript::instance->GetCurrentLevel().level;
    QuitGamePlay();
}

void LevelFailedScript::QutiToUpgrade() {
    bool offerIsDue = NoAdsPopupController::HasAutoOpen();
    // Three cases: an offer that is due sets this to false and so goes first, a player past level
    // 7 without one gets true, and for anyone else the value stays as it was.
    if (offerIsDue || leadsToUpgrades()) StaticGameVariables::ForceOpenUpgrade = !offerIsDue;
    QuitGamePlay();
}

void recordPendingTarget() {
    const GameController& level = *GameController::instance;
    // A target of 100 with 70 achieved gives an entry of 30. With nothing missing the function
    // returns early, and the level structure isn't saved either.
    int missing = int(level.TargetValue) - level.GetCurrentAchievedValue();
    if (missing <= 0) return;
    TestDocEntryLevelDoc::AddEntryForPendingTarget(
        FirebaseTestDocFormats::TargetClass::of(level.MyLevel->levelTarget, missing));
    FirebaseTestDocFormats::SaveCurrentLevelStructure();
}
