/*
 * Runs the panel that opens when no more lives fit: it shows the maximum, and its buttons lead to
 * the season pass, the leaderboard or the selected level. Each click closes the panel before it
 * goes on.
 */
#include "map/lives/full_lives.h"

#include "core/state/progress.h"
#include "events/season_pass/season_passes.h"
#include "map/levels/current_level_panel.h"
#include "map/lives/lives.h"
#include "shell/popups/popup.h"
#include "team_cloud/module/map_entry.h"

// The click handlers of these two buttons use the pass and the team object without asking whether
// they exist, so they rely on the buttons being hidden here when there is none.
void EnergyAlreadyFullPop::offerMore() {
    auto* pass = SeasonPassControllerHandler::GetDefaultController();
    cookPassRedirector->setActive(pass && pass->CanPurchaseSeasonPass() && highestLevel() >= pass->unlockAtLevel);
    leaderboardButton->setActive(bool(TeamChatGenerator::instance));
}

void EnergyAlreadyFullPop::OpenEnergyAlreadyFullPanel() {
    LivesText->set(std::to_string(HeartRefillTimer::maxLifeCanHold()));
    PopOpenCloseAnimInstance->OpenPanel();
}
void EnergyAlreadyFullPop::CloseAlreadyEnergyFullPanel() { PopOpenCloseAnimInstance->ClosePanel(); }

void EnergyAlreadyFullPop::OnSeasonPassLimitIncreaseClick() {
    CloseAlreadyEnergyFullPanel();
    SeasonPassControllerHandler::GetDefaultController()->OnSeasonPassPurchaseButtonClick();
}
void EnergyAlreadyFullPop::OnSendLifeClick() {
    CloseAlreadyEnergyFullPanel();
    TeamChatGenerator::instance->LeaderBoardCommonClick();
}
void EnergyAlreadyFullPop::StartClick() {
    CloseAlreadyEnergyFullPanel();
    if (auto& next = AutoOpenLevelPanel::instance) next->PlayCurrentSelectedLevel();
}
