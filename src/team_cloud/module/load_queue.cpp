// The steps that make the team world ready, one after another. A new run takes the place of one that is still going.
#include <deque>

#include "core/services/cloud_start.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/supplement.h"
#include "core/state/sign_in_state.h"
#include "team_cloud/module/team_world.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/teams_listener.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"
#include "team_cloud/users/users_listener.h"

// Without a login id there is nobody to load. That counts as success, so the queue goes on for a
// player who isn't signed in.
void APIHandler::CheckAndLoadCurrentUserIfNotLoaded(Done done) {
    if (CurrentUser::IsCurrentUserLoaded() || CurrentUser::loginId().empty()) return tell(done, true);
    UserManager::CreateOrUpdateCurrentUserDetails(std::move(done));
}

namespace {

// A step reports through its Done: true starts the next step, false ends the run. One that never
// reports holds the queue until the time limit.
struct Step {
    const char* name;
    void (*run)(Done);
};

std::deque<Step> QueueAction;  // the running step is at its head
double NextCheck = 0;          // game time
// The number of the latest run. Callbacks carry the number they started with and do nothing once
// it differs.
int currentRun = 0;
bool showsOverlay = false;

void InitFirebase(Done done) {
    if (FirebaseCommonInitilizer::IsFirebaseInitialized) return done(true);
    Task<bool> started = FirebaseDataSave::InitializeFirebase_UsingTask();
    // The flag is what gets reported, not the task's own result.
    started.then([done] { done(FirebaseCommonInitilizer::IsFirebaseInitialized); });
}

void ShowLoading(Done done) {
    showsOverlay = true;
    LoaderController::On();
    done(true);
}

void LoadLocalAndGlobalUsersIfNotLoaded(Done done) {
    AllUsers::isUsersLoaded ? done(true) : AllUsersListener::WaitUserListenig(0, done);
}

// The flag alone doesn't tell: AllTeams::Teams may have set it.
void LoadLocalAndGlobalTeamsIfNotLoaded(Done done) {
    AllTeams::isTeamsLoaded&& AllTeamsListener::teamlistening ? done(true)
                                                              : AllTeamsListener::WaitTeamListenig(0, done);
}

void LoadUsersOfTeamsIfNotLoaded(Done done) {
    if (LoadTeamUsersFromFirebase::IsUsersOfTeamsDataLoaded) return done(true);
    // Both top lists, then the player's own team, which may be in neither. A team that is in more
    // than one of them is passed on more than once.
    std::vector<std::string> teams = AllTeams::GetTopGlobalTeam();
    for (const std::string& id : AllTeams::GetTopLocalTeam()) teams.push_back(id);
    if (!isBlank(CurrentUser::User().TeamID)) teams.push_back(CurrentUser::User().TeamID);
    LoadTeamUsersFromFirebase::LoadUsersOfTeams(teams, done);
}

// Starts the update without waiting for it and reports true at once, so a failed update doesn't
// stop the queue.
void CheckForUpdateUser(Done done) {
    if (!CurrentUser::IsCurrentUserLoaded())
        UserManager::CreateOrUpdateCurrentUserDetails();
    else if (SignInState::IsLoggedIn)
        UserManager::UpdatedUserIfRequire();
    done(true);
}

void ExecutionWait(Done done) {
    post([done] {
        AllUsers::isUsersLoaded = true;
        // Lifts the one-second pause, so the next request is looked at straight away.
        NextCheck = 0;
        done(true);
    });
}

void endRun(int run) {
    // A run can end by an emptied queue, a failed step or the time limit, and the first of these
    // wins. The number is compared first, so an outdated run can't clear the flag of the one that
    // replaced it. Clearing the flag releases those who wait.
    if (run != currentRun || !std::exchange(APIHandler::isUserAndTeamLoading, false)) return;
    ++currentRun;  // whatever reports from now on is too late
    // The overlay is taken down only if this queue put it up. If a new run replaced one that
    // showed it, the end of the new run takes it down.
    if (std::exchange(showsOverlay, false)) LoaderController::Off();
    // Steps that are left mean that the one at the head failed or hung. A run of seven that stops
    // at its third step reports 5.
    if (QueueAction.empty()) return;
    DebugClass::DebugMessageWithColor(
        "TaskFail At " + std::to_string(QueueAction.size()) + " Method : " + QueueAction.front().name, "yellow");
}

void StartExecutionOfQueue(int run) {
    if (QueueAction.empty()) return endRun(run);
    QueueAction.front().run([run](bool status) {
        // Must come before the pop: a late answer to run 4 would otherwise drop the first step of
        // run 5.
        if (run != currentRun) return;
        if (!status) return endRun(run);
        QueueAction.pop_front();
        StartExecutionOfQueue(run);
    });
}

// False when there is nothing to wait for.
bool beginRun(bool canShowLoading) {
    // At most one look per second of game time: a call at 10.0 moves NextCheck to 11.0, so one at
    // 10.4 returns false and its caller doesn't wait, even if a run is still going. One at 11.2
    // starts afresh if something isn't loaded yet.
    if (isOffline() || gameTime() < NextCheck) return false;
    NextCheck = gameTime() + 1;
    if (APIHandler::IsLoadedUsersAndTeams() && LoadTeamUsersFromFirebase::IsUsersOfTeamsDataLoaded) return false;
#define STEP(name) \
    Step { #name, name }
    QueueAction = {STEP(InitFirebase),
                   STEP(APIHandler::CheckAndLoadCurrentUserIfNotLoaded),
                   STEP(LoadLocalAndGlobalUsersIfNotLoaded),
                   STEP(LoadLocalAndGlobalTeamsIfNotLoaded),
                   STEP(LoadUsersOfTeamsIfNotLoaded),
                   STEP(CheckForUpdateUser),
                   STEP(ExecutionWait)};
    if (canShowLoading) QueueAction.push_front(STEP(ShowLoading));  // a tap is answered at once
#undef STEP
    // The flag and the number are set before the first step, because steps may report at once and
    // endRun ignores a run that isn't marked as loading.
    APIHandler::isUserAndTeamLoading = true;
    const int run = ++currentRun;
    delay(LoaderController::MaxLoadSeconds * 1000).then([run] { endRun(run); });  // a listener may stay silent
    StartExecutionOfQueue(run);
    return true;
}

}  // namespace

Routine APIHandler::LoadUserAndTeamsIfNotLoaded(bool canShowLoading) {
    // The wait also ends when the run fails or times out, so being past it doesn't prove that
    // users and teams are loaded.
    if (beginRun(canShowLoading)) co_await until([] { return !isUserAndTeamLoading; });
}

Task<> APIHandler::LoadUserAndTeamsIfNotLoaded_UsingTask(bool canShowLoading) {
    if (beginRun(canShowLoading)) co_await waitUntil([] { return !isUserAndTeamLoading; });
}
