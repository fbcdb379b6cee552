/*
 * Turns the map over to bonus rounds: the onMapView signal calls BonusLevelHideShow, which draws
 * an installed restaurant, loads its data and gives AutoOpenLevelPanel a callback to
 * OpenLevelPanel. The drawn truckIndex stays until the next showing, while level and sublevel are
 * drawn anew at each opening. BonusLevelButtonControls shows the round, the countdown and the
 * place, which it takes from the competition's saved record.
 */
#include "team_events/bonus_level/bonus_view.h"

#include "core/state/bonus_rounds.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "map/downloads/restaurant_content.h"
#include "map/levels/current_level_panel.h"
#include "map/levels/level_configs.h"
#include "map/levels/level_popup.h"
#include "map/restaurants/keys.h"
#include "map/restaurants/restaurant_name.h"
#include "map/upgrades/kitchen_upgrades.h"
#include "platform/text/text.h"
#include "shell/hud/map_frame.h"
#include "shell/launch/scene_loader.h"
#include "shell/popups/auto_open_queue.h"
#include "team_cloud/users/user_manager.h"
#include "team_events/bonus_level/leaderboard.h"

// ------------------------------------------------------------------ The next round

void BonusLevelUIController::BonusLevelHideShow(bool shown) {
    if (auto& next = AutoOpenLevelPanel::instance) {
        next->EnableAutoLevelButton(!shown);
        // The callback holds this view, so hiding the view replaces it with an empty one.
        next->opensBonusRound = shown ? [this] { OpenLevelPanel(); } : std::function<void()>();
    }
    if (!shown) return;
    GenerateRandomLevel();
    reveal();
    InitializeFirstTime();
}

// The view is looked up at each signal, so a signal that comes while there is none does nothing.
static const Listening mapTurns = BonusLevelStaticVariables::onMapView.add([](bool shown) {
    if (auto& view = BonusLevelUIController::instance) view->BonusLevelHideShow(shown);
});

void BonusLevelUIController::GenerateRandomLevel() {
    // The upper bound is left out: with 12 restaurants the draw gives 0 to 11, and truckIndex 1 to
    // 12. The loop ends only on one that is on the device, so there must be at least one.
    do truckIndex = 1 + randomInt(0, numbering().TruckLength());
    while (!isRestaurantOnDevice(truckIndex));
    TruckLevelConfigs::instance->LoadTruckLevelData(truckIndex);
    AlwaysAliveScript::instance->ChanceCurrentTruckIndex(truckIndex);
    if (auto& upgrades = UpgradeController::instance) upgrades->InitializeUpgrades(truckIndex, false);
    if (auto& name = TruckNameSetter::instance) name->SetTruckNameText();
    if (auto& keys = KeyStorageController::instance) keys->SetKeysToText();
}

// Never a restaurant's last level.
void BonusLevelUIController::OpenLevelPanel() {
    // With a start of 40 and an end of 50 this draws 41 to 49.
    levelIndex =
        randomInt(numbering().CurrentTruckStart(truckIndex) + 1, numbering().CurrentTruckLevelsEnd(truckIndex));
    sublevelIndex = randomInt(1, 4);
    NewLevelPanel::instance->InitAndOpenPanel(
        {NewLevelPanel::BonusLevel, ButtonState::Unlocked, levelIndex, sublevelIndex, GameKeys::noKey});
}

// On a map that is still coming, it takes its turn among the panels that open by themselves.
void BonusLevelUIController::InitializeFirstTime() {
    auto& check = BonusLevelEventStartCheck::instance;
    // The greeting calls IsOpenOnceCalled as it opens, so later showings of the map in that week
    // stop here.
    if (!check || !check->isLive() || EventSchedule::CheckIsOpenOnce(BonusLevelController::event)) return;
    auto& queue = UiPanelOpener::Instance;
    if (queue && Sceneloader::instance->IsLoadingShown())
        queue->InsertInQueue(startPanel.get());
    else
        startPanel->InitialPanelOpenCall({});
}

// ------------------------------------------------------------------ The buttons

void BonusLevelButtonControls::onStart() {
    sideMenus_ = MainUIHolder::instance->onUIHideShow.add([this](bool shown) { playButton->setActive(shown); });
    showRound();
    auto& check = BonusLevelEventStartCheck::instance;
    rankButton->setActive(bool(check));
    if (!check) return;
    check->eventTimer->showCountdownOn(*rankButtonTimerText);
    if (!check->isLive()) rankButtonTimerText->set(words("Finished"));
    SetRank();
}

void BonusLevelButtonControls::onDestroy() {
    // The listener captures this component and has to go with it; the frame itself may already be
    // gone when the scene is taken down.
    if (auto& frame = MainUIHolder::instance) frame->onUIHideShow.remove(sideMenus_);
}

void BonusLevelButtonControls::showRound() {
    playButtonText->set(withNumbers(words("Round {0}"), {BonusLevelStaticVariables::GetCurrentLevel()}));
}

void BonusLevelButtonControls::SetRank() {
    const bool takesPart = contest.load();
    // GetRank counts from 0, so the leader's 0 is shown as 1. The scores are those last saved;
    // nothing is recalculated here.
    const std::string place = takesPart ? std::to_string(contest.GetRank(CurrentUser::loginId()) + 1) : "--";
    rankButtonText->set(withValues(words("Rank : {0}"), {place}));
    endedDot->setActive(!contest.SetBonusLevelQuote());
    showRound();  // a tester may have changed it on the board
}

void BonusLevelButtonControls::OnRankButton_Clicked() {
    BonusLevelEventStartCheck::instance->eventTimer->UnlockedBtnClick();
}
