/*
 * Runs a team's page and the small card of a player. `open` loads the members, switches the popup
 * on and hands the team to `SetData`, which takes the known record, mends it by the members, trims
 * the list, redraws and decides whether to follow a join request. While the page is open, a change
 * to its team leads back to `SetData`, and a change of online users refreshes the rows.
 * `CloseClick` ends those subscriptions and the listener for the request.
 */
#include "social/team/team_page.h"

#include "accounts/prompts.h"
#include "core/services/country.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "shell/notices/toast.h"
#include "social/popups/popup_manager.h"
#include "social/team/hub.h"
#include "social/team/own_team.h"
#include "social/team/rows.h"
#include "team_cloud/chat/chat_operations.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/people/avatar.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"
#include "team_cloud/users/users_listener.h"

using Page = AboutJoinTeamPopup;

void AboutTeam::show(const TeamDetail& team) const {
    teamIcon->set(TeamModuleScriptable::get().TeamIconList[team.TeamIcon]);
    teamName->set(playersWords(team.TeamName, 16));
    teamSlogan->set(playersWords(team.TeamDESC));
    teamID->set(playersWords(team.TeamID, 12));
    teamType->set(team.isPrivate() ? words("Private") : words("Public"));
    typeIcon->set(team.isPrivate() ? "art/ui/icons/lock" : "art/ui/icons/lock_open");
    teamScore->set(std::to_string(team.TeamScore));
    requiredLevel->set(std::to_string(team.RequiredLevel));
    helps->set(std::to_string(team.Help));
    members->set(memberCount(team.Member));
}

// ------------------------------------------------------------------ The player's own team

void OwnTeamButtons::show(const TeamDetail& team) const {
    for (auto& button : {EditBtn, ClearChatBtn}) button->setActive(team.Leader == CurrentUser::User().ID);
}

void OwnTeamButtons::LeaveClick() {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    PopupManager::THIS->WhichPopupOn(SelectPopup::LeaveTeamPopup, false);
}

void OwnTeamButtons::ChangeClick(PopupView& from) {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    // Leadership may have changed since the button was shown, so it is tested again at the tap.
    if (!CurrentTeam::I_Am_TeamLeader()) return;
    from.CloseClick();
    CommunityPopupCotroller::THIS->EditTeamClick();
}

void OwnTeamButtons::ClearChatHistoryClick(PopupView& from) {
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    if (isBlank(CurrentUser::User().TeamID)) return showToast("Please Check your team!");
    from.CloseClick();
    PopupManager::THIS->WhichPopupOn(SelectPopup::ClearChatPopup, false);
}

// ------------------------------------------------------------------ The page

void Page::onWake() {
    THIS = this;
    // Kept in `always_`, so that a closed page can still be asked to open; `Show` and `CloseClick`
    // clear just `whileOpen_`.
    always_.add(TeamScreens::teamPageWanted, open);
}

// `team` is taken by value because it has to last through the wait for its members. The page
// itself may be gone after that wait, hence the test of `THIS` before anything is shown.
Task<> Page::open(TeamPtr team) {
    const bool loaded = co_await LoaderController::during(AllUsersListener::readMembers(team->TeamID));
    if (!THIS) co_return;
    if (isOffline()) co_return showToast("Please Check Your Internet Connection");
    // Without its members the team would pass for deleted, or get a new leader.
    if (!loaded && AllTeams::find(team->TeamID)) co_return tellOfFailure(TeamMembership::Outcome::failed);
    // The popup goes on first, as `SetData` returns at once while `isPopupOn` is false.
    PopupManager::THIS->WhichPopupOn(SelectPopup::AboutJoinTeamPopup, false);
    THIS->SetData(team);
    THIS->scrollRect->scroll().setShare({});
}

void Page::Show() {
    PopupView::Show();
    // Cleared here too, so that a second `Show` without a close in between doesn't subscribe
    // twice.
    whileOpen_.clear();
    counting_.stop();
    whileOpen_.add(LeaderBoardTeamDelegates::onUpdateTeam, [this](const TeamPtr& team) {
        if (teamDetail && team->TeamID == teamDetail->TeamID) run(OnMyTeamUpdate(team));
    });
    // Swaps members for the records known now and keeps those that aren't known. Order and number
    // stay the same, so the rows need a refresh and no reload.
    auto follow = [this] {
        for (UserPtr& member : members)
            if (UserPtr known = AllUsers::GetUserDetail(member->ID)) member = known;
        scrollRect->refresh();
    };
    whileOpen_.add(TeamScreens::onlineUsersChanged, follow);
    counting_ = run(AllUsers::followOnlineUsers(follow));
}

// Loading starts at once, and the routine goes on when both the half second and the load are over.
// By then the page may show another team, so the ID is compared once more; after a failed load the
// page stays as it was.
Routine Page::OnMyTeamUpdate(TeamPtr team) {
    Task<bool> loading = LoadTeamUsersFromFirebase::LoadUsersOfTeam(team->TeamID);
    co_await realSeconds(.5f);  // its members' documents come after it
    co_await until([&loading] { return loading.done(); });
    if (loading.result() && teamDetail->TeamID == team->TeamID) SetData(team);
}

void Page::CloseClick() {
    PopupView::CloseClick();
    whileOpen_.clear();
    counting_.stop();
    request_.stop();
    // Forgotten on closing, else opening the same team again would look like a request already
    // followed, and `SetData` would start no new listener.
    followed_.clear();
    IsViewTeam = false;
}

void Page::SetData(TeamPtr team) {
    if (!isPopupOn) return;
    // The record from `AllTeams` is preferred; the one handed in serves when the team isn't found
    // there.
    teamDetail = AllTeams::find(team->TeamID) ? AllTeams::find(team->TeamID) : team;
    members = AllTeams::GetTeamMembers(teamDetail->TeamID);
    IsViewTeam = SignInState::IsLoggedIn && teamDetail->TeamID == CurrentUser::User().TeamID;
    // Mending comes before the card and the buttons, which read the leader, score and member count
    // it sets. The trim needs it as well, since it spares the leader.
    mendRecord();
    aboutTeam.show(*teamDetail);
    releaseBeyondFifty();
    // The list asks for rows by their index in `members`, so it is reloaded after the trim with
    // the new size.
    scrollRect->reload(int(members.size()));
    otherTeamBlock->setActive(!IsViewTeam);
    ownTeamBlock->setActive(IsViewTeam);
    ownButtons.show(*teamDetail);

    setButtonWords(*JoinBtn, teamDetail->isPrivate() ? words("Ask to join") : words("Join"));
    const bool asks = !members.empty() && !IsViewTeam && teamDetail->isPrivate() && SignInState::IsLoggedIn;
    // A redraw of the team already being followed leaves its listener and the shown button alone.
    // When the team differs, or there is nothing to ask, both routines are stopped and the Join
    // button is put back first.
    const std::string wanted = asks ? teamDetail->TeamID : "";
    if (!asks || wanted != followed_) {
        asking_.stop();
        request_.stop();
        showRequesting(false);
        // A team without members can't be joined. For a private team `followRequest` switches the
        // button off again until the first read arrives.
        JoinBtn->interactable = !members.empty();
        if (asks) followRequest();
    }
    followed_ = wanted;
    if (!members.empty()) return;
    showToast("Team has been deleted by Leader!");
    // `open` calls this right after switching the popup on, so the page isn't taken away at once
    // but after `animationduration`.
    after(animationduration, [this] { PopupManager::THIS->WhichPopupOff(kind); });
}

// By the members as they are known here. Only a member writes it back, and only for a new leader.
void Page::mendRecord() {
    TeamDetail& team = *teamDetail;
    // With no members the old leader stays; otherwise one who isn't among them is replaced by a
    // random member.
    const bool leaderless = !members.empty() && !std::ranges::count(members, team.Leader, &LBUserDetail::ID);
    if (leaderless) team.Leader = GameUtilities::GetRandomElement(members)->ID;
    if (leaderless && IsViewTeam) TeamManager::UpdateTeamToServer(team);

    // Summed in 64 bits and then bounded: two levels of 2,000,000,000 already make 4,000,000,000,
    // more than a 32-bit int holds. An empty team gets a score and count of 0 but keeps its list
    // of IDs.
    int64_t score = 0;
    std::vector<std::string> ids;
    for (const UserPtr& member : members) score += member->ReachLevel, ids.push_back(member->ID);
    team.Member = int(members.size());
    team.TeamScore = boundedInt(score);
    if (team.memberIds().size() != ids.size() && !ids.empty()) team.TeamUserIDs = joinedByCommas(ids);
}

void Page::releaseBeyondFifty() {
    const TeamDetail& team = *teamDetail;
    const std::string& me = CurrentUser::User().ID;
    // Runs from the back, so erasing doesn't shift the places still to be visited. With a maximum
    // of 50 and 52 members it looks at places 51 and 50, then stops. The player, the leader and
    // the co-leader are passed over, so the list can stay longer than the maximum.
    for (size_t place = members.size(); place-- > APIHandler::MaxPlayersCountForTeam;) {
        // A copy, because `erase` drops the member it came from and `kick` needs the ID
        // afterwards.
        const std::string id = members[place]->ID;
        if (id == me || id == team.Leader || id == team.CoLeader) continue;
        members.erase(members.begin() + ptrdiff_t(place));
        // For anyone but the leader or co-leader of this team the trim changes just what the page
        // shows.
        if (IsViewTeam && (me == team.Leader || me == team.CoLeader)) TeamMembership::kick(id);
    }
}

// ------------------------------------------------------------------ Joining

void Page::showRequesting(bool asked) {
    // Which of the two buttons is active is also state: `followRequest` reads it to know whether a
    // request was waiting.
    JoinBtn->node().setActive(!asked);
    RequestingBtn->setActive(asked);
}

// It waits among the player's own messages in the team's chat until the team has answered.
void Page::followRequest() {
    // Off until the first read tells whether a request is waiting already, so that a second one
    // isn't sent meanwhile.
    JoinBtn->interactable = false;
    request_ =
        Cloud::listen(Paths::GetChatUserDoc(teamDetail->TeamID, CurrentUser::User().ID), [this](const CloudRead& own) {
            JoinBtn->interactable = true;
            const auto entries = own.document.fields ? ChatEntry::allOf(own.document) : std::vector<ChatEntry>();
            const bool asked = std::ranges::count(entries, MessageType::RequestToJoinTeamType, &ChatEntry::kind);
            // Answered means that a request was shown as waiting and is now gone. On a first read
            // without a request the Requesting button is still hidden, so this is false and Join
            // is simply shown.
            const bool answered = !asked && RequestingBtn->activeSelf();
            if (!answered) return showRequesting(asked);
            // Emptied so that the `SetData` at the end of the update starts afresh, with a new
            // listener if the team still has to be asked.
            followed_.clear();
            run(OnMyTeamUpdate(teamDetail));  // who has been let in is about to find their own team here
        });
}

// Shows the request as sent before it is, and takes that back if sending fails. After a success
// the buttons are left to the listener in `followRequest`.
Routine Page::askToJoin() {
    showRequesting(true);
    Task<bool> sent = MessageSendHalper::SendJoinRequest(CurrentUser::User(), teamDetail->TeamID);
    co_await until([&sent] { return sent.done(); });
    if (sent.result()) co_return;
    showRequesting(false);
    tellOfFailure(TeamMembership::Outcome::failed);
}

// A coroutine outlives the call that starts it, so it takes its own copy of the ID.
static Task<> join(std::string teamId) {
    if (!co_await awaitTeamChange(TeamMembership::join(teamId))) co_return;
    TeamScreens::teamChanged(true);
    showToast("You Joined the Team");
}

void Page::AboutJoinClick() {
    // Null for a player without a team, which is why it is tested before its ID is compared.
    const TeamPtr own = PopupManager::GetCurrentTeamDetails();
    if (!SignInState::IsLoggedIn) return askToSignIn("Please login-first!");
    if (isOffline()) return showToast("Please Check Your Internet Connection");
    if (own && own->TeamID == teamDetail->TeamID) return showToast("It's Your team!");
    if (TeamMembership::isFull(TeamManager::GetTotalUsersInTeamFromAllUsersData(teamDetail->TeamID)))
        return showToast("Team is full!");
    if (CurrentUser::User().ReachLevel < teamDetail->RequiredLevel)
        return showToast("Your level is not enough for this team!");

    // Of private teams, one is refused while the player has a team and asked otherwise. A public
    // one is joined at once, or goes through `ChangeTeamPopup` when there is a team to leave.
    if (teamDetail->isPrivate() && own) return showToast("First You have to Leave Your Current Team");
    if (teamDetail->isPrivate()) {
        // Kept in `asking_`, so that `SetData` can stop it when the page turns to another team.
        asking_ = run(askToJoin());
    } else if (own) {
        PopupManager::THIS->WhichPopupOn(SelectPopup::ChangeTeamPopup, false);
        ChangeTeamPopup::THIS->SetData(own, teamDetail);
    } else {
        join(teamDetail->TeamID);
    }
}

// ------------------------------------------------------------------ A player's small card

void AboutUserPopup::open(UserPtr user) {
    PopupManager::THIS->WhichPopupOn(SelectPopup::AboutUserPopup, false);
    THIS->SetData(user);
}

void AboutUserPopup::SetData(const UserPtr& user) {
    // An ID such as "1234567" is shown as "12345*******". The number of stars is fixed, so it
    // doesn't give away the length; an ID of five characters or fewer is shown whole.
    constexpr size_t shownDigits = 5;
    ID->set(playersWords(user->ID.substr(0, shownDigits)) + (user->ID.size() > shownDigits ? "*******" : ""));
    AvtarPic->SetData(user);
    showName(*DisplayName, *user);
    Country->set(playersWords(countryWords(user->Country), 32));
    ReachLevel->set(std::to_string(user->ReachLevel));
    Help->set(std::to_string(user->Help));
    RequestHeart->set(std::to_string(user->Request));
    // A team that `AllTeams` doesn't know is treated like none, even if the player's record names
    // one.
    getTeamdetail = AllTeams::find(user->TeamID);
    TeamID->set(getTeamdetail ? playersWords(user->TeamID, 12) : "---");
    teamTab->setActive(getTeamdetail != nullptr);
    // The tab is hidden by now, so whatever an earlier player left in its texts isn't seen.
    if (!getTeamdetail) return;
    teamIcon->set(TeamModuleScriptable::get().TeamIconList[getTeamdetail->TeamIcon]);
    teamName->set(playersWords(getTeamdetail->TeamName, 16));
    teamDescription->set(playersWords(getTeamdetail->TeamDESC));
}

void AboutUserPopup::ShowTeamDetail() {
    if (!getTeamdetail) return;
    if (getTeamdetail->TeamID == CurrentUser::User().TeamID) return showToast("It's Your Team!");
    AboutJoinTeamPopup::open(getTeamdetail);
}
