/*
 * Fills the rows for players and teams and handles the taps on them. SetData keeps the record in
 * the row, and the click handlers work from that record later. Since a row can be given another
 * record, SetData has to reset whatever the former one left behind. Promoting, demoting and
 * removing a member pass mayAct and a check of the player's role, then end in endInChat, which
 * waits for the change and leads to the team's chat.
 */
#include "social/team/rows.h"

#include "accounts/prompts.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "platform/scene/at_end.h"
#include "shell/notices/toast.h"
#include "shell/popups/overlays.h"
#include "shell/widgets/fleeting.h"
#include "social/popups/popup_manager.h"
#include "social/profile/profile_popup.h"
#include "social/team/hub.h"
#include "social/team/team_page.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/membership.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

using PlayerRow = TopPlayers_LBUserDetail;

// Tells the player what is missing, so callers can just return on false. The connection is checked
// first, so at most one prompt appears.
bool isOnlineAndSignedIn() {
    if (isOffline())
        showToast("Please Check Your Internet Connection");
    else if (!SignInState::IsLoggedIn)
        askToSignIn();
    else
        return true;
    return false;
}

// ------------------------------------------------------------------ A player

void PlayerRow::SetData(const UserPtr& user, int index, SelectPopup mode) {
    // In a team's own list the row adds help, presence and roles, and drops the team's badge,
    // which would be the same for all members.
    const bool inTeam = mode == SelectPopup::AboutJoinTeamPopup;
    const TeamPtr team = TeamManager::GetTeamDetails(user->TeamID);
    CurrentPrefabUser = user;
    currentPopup = mode;
    rankblock.show(index + 1);
    profilePictureController->SetData(user);
    showName(*DisplayName, *user);
    level->set(std::to_string(user->ReachLevel));
    helpScoreText->node().setActive(inTeam);
    helpScoreText->set("<icon=art/ui/icons/heart> " + std::to_string(user->Help));
    showGender(*GenderObj, user->Gender);
    Online->setActive(inTeam && AllUsers::IsUserOnline(user->ID));
    markOwn(*card, SignInState::IsLoggedIn && user->ID == CurrentUser::User().ID);
    showTeamBadge(*Team_icon, inTeam ? nullptr : team);

    // The slogan comes first, and the team's name fills in when it is blank. A role replaces
    // either of them in the team's list.
    std::string about = playersWords(isBlank(user->Slogan) && team ? team->TeamName : user->Slogan, 30);
    if (inTeam && team && user->ID == team->Leader)
        about = "<icon=art/ui/icons/crown_stars> " + words("Leader");
    else if (inTeam && team && user->ID == team->CoLeader)
        about = "<icon=art/ui/icons/star> " + words("Co-Leader");
    showSecondLine(*DisplayName, *Slogan, about);
    // A block still open for the former player would offer its buttons for the new one.
    offering_.stop();
    KickBlockObject->setActive(false);
}

void PlayerRow::OnClick() {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    if (SignInState::IsLoggedIn && currentPopup == SelectPopup::AboutJoinTeamPopup) return offerActions();
    if (SignInState::IsLoggedIn) return NewAboutProfilePopup::instance->OpenPopup(CurrentPrefabUser);
    // A signed-out player can still look at the team of the player tapped; without a known team
    // the sign-in opens instead.
    if (TeamPtr team = TeamManager::GetTeamDetails(CurrentPrefabUser->TeamID))
        AboutJoinTeamPopup::open(team);
    else
        LoginPopupController::instance->OpenPopup();
}

void PlayerRow::offerActions() {
    const TeamDetail& team = CurrentTeam::Team();
    const LBUserDetail& member = *CurrentPrefabUser;
    const bool leads = CurrentTeam::I_Am_TeamLeader();
    // Nobody can act on the leader, on members of another team or on themselves. Of the rest, only
    // a leader or co-leader gets the block.
    if (isBlank(team.TeamID) || member.TeamID != team.TeamID || member.ID == team.Leader) return;
    if (member.ID == CurrentUser::User().ID || !(leads || CurrentTeam::I_Am_CoTeamLeader())) return;
    // A leader sees one of the two buttons, depending on whether the member is co-leader. A
    // co-leader sees neither.
    PromoteBtn->setActive(leads && member.ID != team.CoLeader);
    DemoteBtn->setActive(leads && member.ID == team.CoLeader);

    // Stopped before the new run starts, so that two of them don't animate the same block.
    offering_.stop();
    offering_ = run(offer(leads ? .7f : 1.5f));
}

Routine PlayerRow::offer(float seconds) {
    if (auto* list = node().above<RecycledList>()) list->keepUnder(*KickBlockObject);
    tween::stopAll(*KickBlockObject);
    KickBlockObject->setActive(true);
    // Hides the block when the coroutine's scope ends, so no return path needs to do it.
    const AtEnd closed([this] { KickBlockObject->setActive(false); });
    KickBlockObject->setScale({1, 0});
    co_await tween::scale(*KickBlockObject, {1, 1}, .25f).ease(Ease::backOut).real();
    co_await foldAway(KickBlockObject, seconds, {1, 0}, .25f);
}

// Asked again at each button, because the connection or the sign-in may have changed while the
// block was open. The roles are checked afresh by the callers for the same reason.
bool PlayerRow::mayAct() const {
    return isOnlineAndSignedIn() && APIHandler::IsLoadedUsersAndTeams() &&
           CurrentPrefabUser->ID != CurrentTeam::Team().Leader;
}

// The team's chat has the notice.
static Task<> endInChat(Task<TeamMembership::Outcome> change, void (*tell)()) {
    // A failure has already been told by awaitTeamChange. The popups may have gone during the
    // wait, hence the second test.
    if (!co_await awaitTeamChange(change) || !PopupManager::THIS) co_return;
    tell();
    PopupManager::THIS->WhichPopupOff(SelectPopup::AboutJoinTeamPopup);
    CommunityPopupCotroller::THIS->ChatButtonClick();
}

void PlayerRow::PromoteBtnClick() {
    if (!mayAct()) return;
    if (!CurrentTeam::I_Am_TeamLeader()) return showToast("You can't promote!");
    endInChat(TeamMembership::setCoLeader(CurrentPrefabUser->ID), [] { showToast("User has been promoted by you"); });
}

void PlayerRow::DemoteBtnClick() {
    if (!mayAct()) return;
    if (!CurrentTeam::I_Am_TeamLeader()) return showToast("You can't demote!");
    // A team has one co-leader id, so demoting means setting it to empty.
    endInChat(TeamMembership::setCoLeader(""), [] { showToast("User has been demoted"); });
}

void PlayerRow::KickBtnClick() {
    if (!mayAct() || !(CurrentTeam::I_Am_TeamLeader() || CurrentTeam::I_Am_CoTeamLeader())) return;
    const std::string name = playersWords(CurrentPrefabUser->DisplayName, 16);
    // The id is copied, because the row may show another player by the time the question is
    // answered.
    askFirst(withValues(words("Remove {0} from your team?"), {name}), [id = CurrentPrefabUser->ID] {
        endInChat(TeamMembership::kick(id), [] { showToast("User has been removed"); });
    });
}

// ------------------------------------------------------------------ A team

static bool isMine(const TeamDetail& team) {
    return SignInState::IsLoggedIn && team.TeamID == CurrentUser::User().TeamID;
}

static void openIfThere(const TeamPtr& team) {
    // The row's record may be out of date, so the team is looked up again, and one without member
    // ids counts as deleted.
    TeamPtr cached = AllTeams::find(team->TeamID);
    if (!cached || isBlank(cached->TeamUserIDs)) return showToast("Team Is Deleted And All User of Team Left!");
    AboutJoinTeamPopup::open(cached);
}

void TopTeam_LBTeamDetail::SetData(const TeamPtr& team, int index) {
    teamDetail = team;
    // Indices start at 0 and ranks at 1, so index 0 shows as rank 1.
    rankblock.show(index + 1);
    Team_badge->set(TeamModuleScriptable::get().TeamIconList[team->TeamIcon]);
    Team_name->set(playersWords(team->TeamName, 16));
    showSecondLine(*Team_name, *Team_dec, playersWords(team->TeamDESC));
    Members->set(memberCount(team->Member));
    Score->set(std::to_string(team->TeamScore));
    markOwn(*card, isMine(*team));
}

void TopTeam_LBTeamDetail::OnClick() {
    isOffline() ? showToast("Please Check Your Internet Connection") : openIfThere(teamDetail);
}

void JoinTeam_LBTeamDetail::SetData(const TeamPtr& team, int) {
    teamDetail = team;
    Team_badge->set(TeamModuleScriptable::get().TeamIconList[team->TeamIcon]);
    Team_name->set(playersWords(team->TeamName, 16));
    showSecondLine(*Team_name, *Team_Desc, playersWords(team->TeamDESC));
    // Counts the members from the commas between their ids: "a,b,c" has two, which makes three
    // members.
    Members->set(memberCount(int(std::ranges::count(team->TeamUserIDs, ',')) + 1));
    privateMark->setActive(team->isPrivate());
}

void JoinTeam_LBTeamDetail::JoinClick() {
    if (!isOnlineAndSignedIn()) return;
    // Opens the team's page, where joining goes on, instead of joining from the row.
    isMine(*teamDetail) ? showToast("It's your Team!") : openIfThere(teamDetail);
}
