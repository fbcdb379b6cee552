/*
 * Opens and closes the popup about a row of wins, keeping the results panel's hint and the side
 * purse out of its way, and works out how many players are behind.
 */
#include "level/results/streak.h"

#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "level/results/level_complete_panel.h"
#include "shell/hud/side_panel.h"
#include "team_cloud/users/all_users.h"

void StreakHintPanel::PanelOn() {
    fill(SPrefs::GetInt(DBKeys::StreakCount));
    if (auto& results = LevelCompleteScript::instance) {
        // Remembered so that closing brings the hand back only if it was showing.
        isHandActive = results->handHintWatchAd->activeSelf();
        results->handHintWatchAd->setActive(false);
    }
    if (auto& side = SideDiamondCoinPanel::instance) side->CloseSideStorage();
}

void StreakHintPanel::ClosePopup() {
    close();
    if (auto& side = SideDiamondCoinPanel::instance) side->OpenSideStorage();
    // The exchange clears the flag, so a second close leaves the hand alone.
    if (std::exchange(isHandActive, false)) LevelCompleteScript::instance->handHintWatchAd->setActive(true);
}

float UsersWonPercentage::GetPercentage(int level) {
    if (const auto& users = AllUsers::Users(); !users.empty()) {
        // With 3 of 8 players below the level, 37.5 is stored.
        const auto below = std::ranges::count_if(users, [level](auto& user) { return user->ReachLevel < level; });
        SPrefs::SetFloat(WonUsers_Percentage,
                         GameUtilities::RoundToDigits(100.f * float(below) / float(users.size()), 2));
    }
    return SPrefs::GetFloat(WonUsers_Percentage);
}
