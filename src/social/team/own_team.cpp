/*
 * Handles the card of the player's own team and the answers to the questions about leaving,
 * changing or clearing the chat. The card redraws itself from signals while it is open. Leaving
 * and changing share one task, which differs by whether a new team is given, and failures are told
 * through the hub's tellOfFailure.
 */
#include "social/team/own_team.h"

#include "core/services/network.h"
#include "core/services/supplement.h"
#include "shell/notices/toast.h"
#include "social/popups/popup_manager.h"
#include "social/team/create_team.h"
#include "social/team/hub.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"

void AboutLeaveTeamPopup::onWake() {
    auto follow = [this](auto&) {
        // The subscriptions outlive the card. Without this test an update could make UpdatePopup
        // move the hub to another tab while the card is closed.
        if (isPopupOn) UpdatePopup();
    };
    always_.add(LeaderBoardTeamDelegates::onUpdateTeam, follow);
    always_.add(LeaderBoardUserDelegates::onAddUser, follow);
    always_.add(LeaderBoardUserDelegates::onUpdateUser, follow);
}

void AboutLeaveTeamPopup::Show() {
    PopupView::Show();
    UpdatePopup();
}

void AboutLeaveTeamPopup::UpdatePopup() {
    if (TeamPtr team = PopupManager::GetCurrentTeamDetails()) return SetData(*team);
    CloseClick();
    // Cleared before the click, or the hub would open the form for editing instead of the
    // suggestions.
    CreateTeamPanel::THIS->isModifiedTeam = false;
    CommunityPopupCotroller::THIS->CreateButtonClick();
}

void AboutLeaveTeamPopup::SetData(const TeamDetail& team) {
    fieldAboutTeamData.show(team);
    buttons.show(team);
}

// When it is done the hub opens anew, which closes the question.
static Task<> LeaveTeam(TeamPtr newTeam) {
    if (isOffline()) co_return showToast("Please Check Your Internet Connection");
    // With nothing left to leave, a change goes straight on to joining, and a plain departure only
    // reports that the player has no team.
    if (isBlank(CurrentUser::User().TeamID))  // removed meanwhile
        co_return newTeam ? AboutJoinTeamPopup::THIS->AboutJoinClick() : TeamScreens::teamChanged(false);
    tellOfFailure(co_await LeaveCurrentTeam::LeaveTeam_JoinNewIfProvided(CurrentUser::User().TeamID, newTeam));
}

void LeaveTeamPopup::YesClick() { LeaveTeam(nullptr); }
void ChangeTeamPopup::YesClick() { LeaveTeam(newTeam); }

void ChangeTeamPopup::SetData(const TeamPtr& oldteam, const TeamPtr& newteam) {
    if (!oldteam || !newteam) return;
    newTeam = newteam;
    // The pairs copy the references, which still point to the widgets on the popup.
    for (auto [shown, team] : {std::pair{oldBadge, oldteam}, {newBadge, newteam}}) {
        shown.img->set(TeamModuleScriptable::get().TeamIconList[team->TeamIcon]);
        shown.nametextbox->set(playersWords(team->TeamName, 16));
    }
}

static Task<> clearChat() {
    if (!co_await LoaderController::during(CurrentTeam_ChatManager::DeleteChatTypeAllMessages()))
        tellOfFailure(TeamMembership::Outcome::failed);
}

void ClearChatPopup::YesClick() {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    CloseClick();
    // The cast gives both branches the type void, and the deletion goes on after this method
    // returns.
    CurrentTeam::I_Am_TeamLeader() ? void(clearChat()) : showToast("Please Check your team!");
}
