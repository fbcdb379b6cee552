/*
 * Runs the teams' hub: its header, its tabs and the overlay while a chat loads. Signals about the
 * team, the users and signing in lead mostly to UpdateTeamIcon, which redraws the header and moves
 * the player off a tab that no longer fits. Tabs change through SideTabClick, which decides
 * between the page and the sign-in block. CreateButtonClick and ChatButtonClick do nothing until
 * isPopupOn is true, so the coroutines that open the hub wait for that flag first. Subscriptions
 * in always_ start on waking, while those in whileOpen_ last from Show to CloseClick.
 */
#include "social/team/hub.h"

#include "core/services/network.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "core/text_sound/localised_text.h"
#include "shell/hud/side_panel.h"
#include "shell/launch/scene_loader.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "shell/popups/overlays.h"
#include "shell/rewards/widgets.h"
#include "social/inbox/inbox_panel.h"
#include "social/leaderboards/leaderboard.h"
#include "social/popups/popup_manager.h"
#include "social/team/create_team.h"
#include "social/team/team_page.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/people/parts.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/users_listener.h"

using Hub = CommunityPopupCotroller;
using enum CommunityTabController::SideTab;

static CommunityTabController& tabs() { return *CommunityTabController::instance; }

// ------------------------------------------------------------------ The tabs

void CommunityTabController::SideTabClick(int index) {
    // The index is recorded even when the page is blocked, so that the same tab can be clicked
    // again once the player has signed in.
    const bool blocked = index != topTeamsTab && !SignInState::IsLoggedIn;
    CurrentOpenSideTab = index;
    SideTabs.SetTab(index);
    SideTabs.at(index).Panel->setActive(!blocked);
    ConnectFBBlock->setActive(blocked);
    // The join tab has a second row of tabs, and a pending edit opens it at the form instead of
    // the suggestions.
    if (index == joinTab) TeamsTopbarClick(CreateTeamPanel::THIS->isModifiedTeam ? createTeam : suggestedTeams);
}

void CommunityTabController::TeamsTopbarClick(int index) {
    TeamsTopbar.SetTab(index);
    if (index == createTeam) CreateTeamPanel::THIS->Show();
    // The first button's parent holds the whole row, which is hidden while the form edits an
    // existing team, so that the player can't wander to the lists halfway.
    TeamsTopbar[0].button->node().parent()->setActive(index != createTeam || !CreateTeamPanel::THIS->modifies());
}

void CommunityTabController::UpdateTab() {
    // One flag drives both buttons, so exactly one of them shows. It changes the buttons alone;
    // moving off a hidden tab is left to UpdateTeamIcon.
    const bool inTeam = SignInState::IsLoggedIn && TeamManager::IsJoinedTheTeam();
    SideTabs[joinTab].button->node().setActive(!inTeam);
    SideTabs[teamChatTab].button->node().setActive(inTeam);
}

// ------------------------------------------------------------------ The hub

void Hub::onWake() {
    THIS = this;
    TeamScreens::hub = this;
    always_.add(TeamScreens::teamChanged, [this](bool joined) { run(comeBack(joined)); });
    always_.add(Sceneloader::mapGoes, [this] {
        // The stored function captures nothing, so it can run after this hub has gone with its
        // scene.
        if (isPopupOn) Sceneloader::openAgain = [] { TeamScreens::hubWanted(); };
    });
    always_.add(TeamScreens::teamGone, [this](bool unwillingly) {
        // Or-ing keeps a flag that is already set when a willing departure follows.
        CreateTeamPanel::THIS->isAllMebersLeft |= unwillingly;
        CreateTeamPanel::THIS->isModifiedTeam = false;
        UpdateTeamIcon();
    });
    always_.add(TeamScreens::chatTabWanted, [this] { ChatButtonClick(); });
    always_.add(TeamScreens::chatLoading, [this] { LoadingActivate(1); });
    always_.add(CurrentTeam_ChatManager::onTeamPanelChatModified, [this] { LoadingDeActivate(); });
}

void Hub::Show() {
    PopupView::Show();
    // Takes any arguments, because these signals carry different ones.
    auto update = [this](auto&...) { UpdateTeamIcon(); };
    // Emptied first, so that showing the hub twice without closing it doesn't subscribe twice.
    whileOpen_.clear();
    whileOpen_.add(LeaderBoardUserDelegates::onAddUser, update);
    whileOpen_.add(LeaderBoardUserDelegates::onUpdateUser, update);
    whileOpen_.add(GameDelegates::onUpdateLeaderBoardTeams, update);
    whileOpen_.add(AllUsersListener::onUpdateCurrentTeam, update);
    whileOpen_.add(TeamScreens::onlineUsersChanged, [this] { SetOnlineUsersCount(); });
    for (Signal<>* signedIn : {&GameDelegates::onUserDataChaged, &GameDelegates::onUserDataParsed})
        whileOpen_.add(*signedIn, [this] {
            // Clicking the open tab again swaps the sign-in block for the page. When the block is
            // hidden the page is already there and stays untouched.
            if (tabs().ConnectFBBlock->activeSelf()) tabs().SideTabClick(tabs().CurrentOpenSideTab);
            UpdateTeamIcon();
        });
    // Must come before UpdateTeamIcon: -1 means that no tab is open yet, which makes that method
    // choose the chat for a member and the join tab for the others.
    tabs().CurrentOpenSideTab = -1;
    UpdateTeamIcon();
    counting_.stop();
    counting_ = run(AllUsers::followOnlineUsers([this] { SetOnlineUsersCount(); }));
    if (auto& board = LeaderBoardNewPopupController::instance; board && board->isActive) board->ClosePopup();
}

void Hub::CloseClick() {
    PopupView::CloseClick();
    whileOpen_.clear();
    // The count and the overlay's timer would otherwise go on behind a closed hub.
    counting_.stop();
    LoadingDeActivate();
    CreateTeamPanel::THIS->ClearFillData();
    if (auto& side = SideDiamondCoinPanel::instance) {
        side->CloseSideStorage();
        side->CloseSideBoosterStoragePanel();
    }
}

void Hub::onFocus(bool focused) {
    // Acts when the app regains focus without a connection: the notice opens and the hub closes.
    if (!focused || !isPopupOn || !isOffline()) return;
    InternetConnection::Instance->OpenNoInternetConnectionPanel();
    CloseClick();
}

Routine Hub::comeBack(bool toChat) {
    if (toChat) playSound("TeamJoined");
    CreateTeamPanel::THIS->ClearFillData();
    PopupManager::THIS->WhichPopupOn(SelectPopup::CommunityPopup, true);
    // The tab buttons ignore clicks until the hub is open, so the choice of tab has to wait.
    co_await until([this] { return isPopupOn; });
    UpdateTeamIcon();
    toChat ? ChatButtonClick() : CreateButtonClick();
}

Routine Hub::openForEditing() {
    PopupManager::THIS->WhichPopupOn(SelectPopup::CommunityPopup, true);
    co_await until([this] { return isPopupOn; });
    // Set before the click, since SideTabClick reads it to choose between the form and the
    // suggestions.
    CreateTeamPanel::THIS->isModifiedTeam = true;
    CreateButtonClick();
}

void Hub::UpdateTeamIcon() {
    CurrentTeam::UpdateTeam();
    const TeamPtr team = SignInState::IsLoggedIn ? PopupManager::GetCurrentTeamDetails() : nullptr;
    // Entry 0 stands for having no team.
    TeamIcon->set(TeamModuleScriptable::get().TeamIconList[team ? team->TeamIcon : 0]);
    TeamName->set(team ? playersWords(team->TeamName, 16) : words("Create Team"));
    membersButton->setActive(team != nullptr);
    inviteButton->setActive(team != nullptr);
    SetOnlineUsersCount();
    tabs().UpdateTab();

    // Read once, before the calls below can change the tab. If the team goes while the chat (3) is
    // open, CreateButtonClick moves to tab 0, yet the last test still sees 3 and shows the notice
    // of removal.
    const int open = tabs().CurrentOpenSideTab;
    const bool editing = open == joinTab && CreateTeamPanel::THIS->modifies();
    // A member is sent from the join tab to the chat, except while editing the team. World chat,
    // top teams and search suit both kinds of player and stay open.
    if (team && (open == -1 || open == joinTab) && !editing) ChatButtonClick();
    if (!team && (open == -1 || open == teamChatTab || editing)) CreateButtonClick();
    if (!team && open == teamChatTab)
        if (const std::string notice = Inbox_Message::removalNotice(); !notice.empty()) showToastAsItIs(notice);
}

void Hub::SetOnlineUsersCount() {
    const TeamPtr team = SignInState::IsLoggedIn ? PopupManager::GetCurrentTeamDetails() : nullptr;
    if (!team) return OnlineUsersText->set("");
    // The player counts as online, and the count can't exceed the size of the team: in a team of
    // 12, a count of 0 shows as 1/12 and one of 14 as 12/12.
    const int online = std::min(std::max(TeamManager::GetOnlineTeamMembersCount(), 1), team->Member);
    OnlineUsersText->set(withNumbers(words("Online : {0}/{1}"), {online, team->Member}));
}

void Hub::CreateButtonClick() {
    if (!isPopupOn) return;
    tabs().UpdateTab();
    tabs().SideTabClick(joinTab);
}

void Hub::ChatButtonClick() {
    if (!isPopupOn) return;
    tabs().UpdateTab();
    tabs().SideTabClick(teamChatTab);
    SetOnlineUsersCount();
}

void Hub::TeamIconClick() {
    if (!SignInState::IsLoggedIn || !PopupManager::GetCurrentTeamDetails()) {
        CreateButtonClick();
        // CreateButtonClick stops at the suggestions, so a second click goes on to the form.
        // Signed-out players stay at the sign-in block.
        if (SignInState::IsLoggedIn) tabs().TeamsTopbarClick(CommunityTabController::createTeam);
        return showToast("Please create or join the team!");
    }
    PopupManager::THIS->WhichPopupOn(SelectPopup::AboutLeaveTeamPopup, false);
}

void Hub::ViewTeamClick() { AboutJoinTeamPopup::open(CurrentTeam::record()); }
void Hub::InfoClick() { PopupManager::THIS->WhichPopupOn(SelectPopup::InfoPopup, false); }

void Hub::LoadingActivate(float timer) {
    auto& overlay = *CommonLoadingObject::Instance;
    // If the overlay is already up for another reason, isLoading stays false and LoadingDeActivate
    // won't take it away.
    if (!isPopupOn || overlay.loadingObj->activeSelf()) return;
    isLoading = true;
    overlay.SetLoading(true);
    loading_ = after(timer, [this] { LoadingDeActivate(); });
}

void Hub::LoadingDeActivate() {
    loading_.stop();
    // The exchange makes repeated calls harmless. An active LoaderController still needs the
    // overlay, so it is left to that.
    if (std::exchange(isLoading, false) && !LoaderController::isActive)
        CommonLoadingObject::Instance->SetLoading(false);
}

// ------------------------------------------------------------------ Changes of the team

void tellOfFailure(TeamMembership::Outcome outcome) {
    switch (outcome) {
        // Silent, because the callers have their own words for success.
        case TeamMembership::Outcome::done: return;
        case TeamMembership::Outcome::failed: return showToast("Something Went Wrong! Please Try Again Later!");
        case TeamMembership::Outcome::gone: return showToast("Team has been removed!");
        case TeamMembership::Outcome::full: return showToast("Team is full!");
        case TeamMembership::Outcome::elsewhere: return showToast("User has been already Joined other team!");
    }
}

Task<bool> awaitTeamChange(Task<TeamMembership::Outcome> change) {
    const TeamMembership::Outcome outcome = co_await LoaderController::during(std::move(change));
    tellOfFailure(outcome);
    // True for done alone, so a caller can stop on false without a message of its own.
    co_return outcome == TeamMembership::Outcome::done;
}
