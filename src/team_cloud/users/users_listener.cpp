/*
 * Keeps the in-memory table of players in step with the cloud: two ranked lists are read once, and
 * a listener on records stamped from then on brings the changes. WaitUserListenig lets one start
 * run at a time through userListening, and listsRead answers later requests at once. Changes that
 * pass matters enter the waiting queue, which AddUsersListening works off in portions and hands to
 * add, modify or readAgain. A record of the signed-in player also goes through takeOwnRecord,
 * which updates the current user and then the team.
 */
#include "team_cloud/users/users_listener.h"

#include <deque>

#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "team_cloud/chat/current_chat.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

namespace {

constexpr int alwaysTakenBelowLevel = 100;

bool userListening = false, listsRead = false;
CloudListener alluserlistener;
Done FinalAction;
int LastlocalUserIndex = 0;  // the lowest level among the best of the country
std::deque<CloudChange> waiting;
bool working = false;

// The callback is moved out before it is called, so it is answered once and may itself ask again:
// a FinalAction set during the call isn't wiped.
void CallAndRemoveFinalAcionIfExist(bool answer) { tell(std::exchange(FinalAction, {}), answer); }

// ------------------------------------------------------------------ The player's own record

bool IsCurrentUser(const LBUserDetail& user) { return SignInState::IsLoggedIn && user.ID == CurrentUser::loginId(); }

// The ids are taken by value because the coroutine may be waiting for the server when the caller's
// records are gone.
Task<> UpdateCurrentTeamIfNeeded(std::string was, std::string is) {
    if (was == is) co_return;
    if (isBlank(is)) {
        if (!TeamChatHistory::CurrentTeamChatHistoryData().empty()) {
            TeamChatHistory::ClearTeamChatHistory();
            CurrentTeam_ChatManager::FlusOldChatPanel();
            CurrentTeam_ChatManager::onTeamPanelChatModified();
            if (TeamPtr left = AllTeams::find(was)) AllUsersListener::onRemoveCurrentTeam(left);
        }
        co_return CurrentTeam::Initialize();
    }
    TeamPtr team = AllTeams::find(is);
    if (!team) {
        TeamManager::Read read = co_await TeamManager::GetTeamFromServerByTeamID(is);
        // The player may have changed teams again during the read; without the second test a late
        // answer would put them back into a team they have left.
        if (!read.team || CurrentUser::User().TeamID != is) co_return;
        AllTeams::AddOrUpdateTeamToAllTeam(team = read.team);
    }
    CurrentTeam::UpdateTeamWithGivenTeamDetails(team);
    AllUsersListener::onUpdateCurrentTeam(team);
}

// What this game has changed and not yet sent stays changed.
void takeOwnRecord(const UserPtr& user) {
    const UserPtr before = CurrentUser::record();
    // Unsent local changes are laid over the arriving record only when it is of the same account,
    // so that one account's changes never end up in another's.
    if (before->ID == user->ID) user->read(before->changes());
    CurrentUser::SetCurrentUser(user);
    CurrentUser::noteTeam();
    if (before->TeamID != user->TeamID) post([] { UserManager::UpdatedUserIfRequire(); });  // without the old points
    UpdateCurrentTeamIfNeeded(before->TeamID, user->TeamID);
}

void add(const UserPtr& user) {
    AllUsers::AddOrUpdateUserToAllUser(user);
    if (!IsCurrentUser(*user)) return;
    takeOwnRecord(user);
    LeaderBoardUserDelegates::onAddUser(user);
}

void modify(const UserPtr& user) {
    if (isBlank(user->DisplayName)) user->DisplayName = madeUpUserName();
    AllUsers::AddOrUpdateUserToAllUser(user);
    if (IsCurrentUser(*user)) {
        takeOwnRecord(user);
        CurrentTeam::UpdateTeam();
        LeaderBoardUserDelegates::onUpdateUser(user);
    }
}

}  // namespace

Task<> AllUsersListener::readAgain(std::string id) {
    UserManager::Read read = co_await UserManager::readUser(id);
    if (read.user) add(read.user);
    // A failed read removes nobody: the entry is erased only when the answer says that the record
    // is missing.
    if (!read.missing) co_return;
    AllUsers::Users().erase(id);
    CurrentTeamChatListener::forget(id);
    GameDelegates::RaiseOnUpdateLeaderBoardUsers();
    if (id != CurrentUser::User().ID) co_return;
    CurrentUser::Initialize();
    CurrentTeam::Initialize();
}

Task<bool> AllUsersListener::readMembers(std::string teamId) {
    const bool loaded = co_await LoadTeamUsersFromFirebase::LoadUsersOfTeam(teamId);
    for (const std::string& id : LoadTeamUsersFromFirebase::GetUsersOfTeam(teamId))
        if (const UserPtr known = AllUsers::GetUserDetail(id); known && known->TeamID != teamId) co_await readAgain(id);
    co_return loaded;
}

namespace {

// ------------------------------------------------------------------ Changes

bool matters(const CloudDocument& document) {
    // With LastlocalUserIndex at 250, an unknown player of the same country at level 180 passes
    // and one at 300 doesn't, unless they share the player's team. Whoever is already in AllUsers
    // passes at any level, so that known entries stay up to date.
    const LBUserDetail& me = CurrentUser::User();
    const int64_t level = document.number("ReachLevel");
    return level < alwaysTakenBelowLevel || AllUsers::Users().contains(document.id) ||
           (level < LastlocalUserIndex && document.text("Country") == me.Country) ||
           (CurrentUser::IsCurrentUserLoaded() && document.text("TeamID") == me.TeamID);
}

void UserDocumentChangeOperation(const CloudChange& change) {
    switch (change.kind) {
        case CloudChange::added:
            ++APIHandler::FirebaseReadRequestCount;
            return add(LBUserDetail::from(change.document));
        case CloudChange::modified:
            ++APIHandler::FirebaseUpdateRequestCount;
            return modify(LBUserDetail::from(change.document));
        case CloudChange::removed:  // or only out of the query, stamped by somebody whose clock is behind
            ++APIHandler::FirebaseDeleteRequestCount;
            AllUsersListener::readAgain(change.document.id);
    }
}

// One line for all batches, so that a later change is never overtaken by an earlier one.
void AddUsersListening() {
    // Each change is popped only after it was handled. With 45 waiting, this turn takes 20, the
    // next 20 and the last 5; only then is the list sorted and marked as loaded. An empty batch
    // gets there directly.
    for (int taken = 0; !waiting.empty() && taken < AllUsersListener::processUsersPerFrame; waiting.pop_front()) {
        guarded("a player's change", [] { UserDocumentChangeOperation(waiting.front()); });
        ++taken;
    }
    working = !waiting.empty();
    if (working) return post(AddUsersListening);
    AllUsers::isUsersLoaded = true;
    AllUsers::SortList();
    TeamScreens::onlineUsersChanged();
    GameDelegates::RaiseOnUpdateLeaderBoardUsers();
}

void hear(const std::vector<CloudChange>& changes) {
    AllUsers::IsUsersNeedToRearrange = true;
    waiting.insert(waiting.end(), changes.begin(), changes.end());
    // While working is set, a posted turn is already due and will find the new changes at the end
    // of the queue.
    if (!working) AddUsersListening();
}

// ------------------------------------------------------------------ Starting

// The level of the last one; none when the list couldn't be read.
Task<std::optional<int>> loadTopList(CloudQuery query) {
    auto found = co_await Cloud::find(query);
    if (!found) co_return std::nullopt;
    // The query is in descending order, so the last level read is the lowest: 310, 280, 250 gives
    // 250. An empty list gives 0, which still counts as read.
    int lowest = 0;
    for (const CloudDocument& document : *found) {
        UserPtr user = LBUserDetail::from(document);
        add(user);
        lowest = user->ReachLevel;
    }
    co_return lowest;
}

Task<std::optional<int>> LoadGlobalLeaderBoardUser() {
    CloudQuery best{Paths::GetLBDataPath()};
    return loadTopList(best.descending("ReachLevel").limit(APIHandler::GlobalLeaderBoardUsersCount));
}

Task<std::optional<int>> LoadLocalLeaderBoardUser() {
    CloudQuery best{Paths::GetLBDataPath()};
    best.equal("Country", APIHandler::GetCurrentCountry());
    return loadTopList(best.descending("ReachLevel").limit(APIHandler::LocalLeaderBoardUsersCount));
}

// The next request begins again.
void giveUp() {
    AllUsersListener::ResetListener();
    AllUsers::isUsersLoaded = false;
    CallAndRemoveFinalAcionIfExist(false);
}

Task<> UsersListening(float delaySeconds) {
    if (delaySeconds > 0) co_await delay(int(delaySeconds * 1000));
    if (!APIHandler::isOpen() || !Paths::IsFirebaseInitialized()) co_return giveUp();
    AllUsers::isUsersLoaded = false;
    // Both lists are under way before either is awaited, and the listener is set up before the
    // waiting too, so that records stamped meanwhile aren't missed.
    auto global = LoadGlobalLeaderBoardUser(), local = LoadLocalLeaderBoardUser();
    CloudQuery active{Paths::GetLBDataPath()};
    active.greater("LastUpdateTime", deviceSeconds()).descending("LastUpdateTime").descending("ReachLevel");
    alluserlistener = Cloud::listen(active, hear, matters);
    co_await local;
    if (!global.done()) co_await global;
    // One of the two lists is enough to go on. Without the local one the bound becomes 0, and then
    // no level from 0 up is admitted by country alone.
    if (!alluserlistener || (!global.result() && !local.result())) co_return giveUp();
    LastlocalUserIndex = local.result().value_or(0);
    AllUsers::SortList();
    listsRead = true;
    CallAndRemoveFinalAcionIfExist(true);
}

}  // namespace

void AllUsersListener::WaitUserListenig(float delaySeconds, Done done) {
    // Stored before the tests because each answer below goes through FinalAction. While an earlier
    // request is still reading, a further one starts nothing and its delay isn't used.
    FinalAction = std::move(done);
    if (!APIHandler::isOpen() || Scenes::current() != "LevelScene") return CallAndRemoveFinalAcionIfExist(false);
    if (listsRead) return CallAndRemoveFinalAcionIfExist(true);
    if (!std::exchange(userListening, true)) UsersListening(delaySeconds);
}

void AllUsersListener::ResetListener() {
    alluserlistener.stop();
    userListening = listsRead = false;
}
