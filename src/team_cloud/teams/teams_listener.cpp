/*
 * Listens to the teams with the highest scores and passes each change on to AllTeams, the player's
 * own team and the delegates. WaitTeamListenig starts the listening unless it already runs;
 * TeamsListening clears what an earlier run left behind and opens the listener with hear and
 * matters. The first batch may call for further reads, of the player's record and of teams below
 * the best, and whoever waits is answered after those. Later batches also refresh the members of
 * the top teams and of the player's own.
 */
#include "team_cloud/teams/teams_listener.h"

#include <set>

#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "core/state/sign_in_state.h"
#include "platform/doors/cloud.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/teams/team_manager.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"
#include "team_cloud/users/users_listener.h"

namespace {

constexpr int mostTeams = 3000;  // with the longest texts they still fit into one answer of a server

CloudListener allteamlistener;
Done waiting;
// True once the first batch has come, whereas teamlistening is true from the request on. Only both
// together mean that the teams are there.
bool heard = false;
int64_t lowestScore = 0;         // of the best
std::set<std::string> askedFor;  // others

bool isMine(const TeamDetail& team) { return SignInState::IsLoggedIn && team.TeamID == CurrentUser::User().TeamID; }

void AfterListenerGetSnapShotAction(const CloudChange& change) {
    TeamPtr team = TeamDetail::from(change.document);
    if (change.kind == CloudChange::removed) {
        ++APIHandler::FirebaseDeleteRequestCount;
        // Both caches must let go of the team, or GetTeamFromServerByTeamID would go on answering
        // with it.
        AllTeams::RemoveTeam(team->TeamID);
        TeamManager::forgetFetched(team->TeamID);
        if (isMine(*team)) CurrentTeam::Initialize();
        return LeaderBoardTeamDelegates::onRemoveTeam(team);
    }
    // Tested after the removal above, so that a team which was emptied before it was deleted is
    // still dropped.
    if (AllTeamsListener::IsTeamEmpty(*team)) return;
    AllTeams::AddOrUpdateTeamToAllTeam(team);
    if (isMine(*team)) CurrentTeam::UpdateTeamWithGivenTeamDetails(team);
    const bool added = change.kind == CloudChange::added;
    ++(added ? APIHandler::FirebaseReadRequestCount : APIHandler::FirebaseUpdateRequestCount);
    (added ? LeaderBoardTeamDelegates::onAddTeam : LeaderBoardTeamDelegates::onUpdateTeam)(team);
}

void AddTeamMembersToAllUser(const std::vector<CloudChange>& changes) {
    const auto global = AllTeams::GetTopGlobalTeam(), local = AllTeams::GetTopLocalTeam();
    for (const CloudChange& change : changes) {
        const std::string& id = change.document.id;
        if (id != CurrentUser::User().TeamID && !std::ranges::count(global, id) && !std::ranges::count(local, id))
            continue;
        LoadTeamUsersFromFirebase::LoadUsersOfTeam(id);
        // Members the cache still places in this team but the list no longer names are read again.
        // With a, b, c cached and a, c listed, that is b.
        const auto listed = LoadTeamUsersFromFirebase::GetUsersOfTeam(id);
        for (const UserPtr& member : AllTeams::GetTeamMembers(id))  // nobody tells when a record is deleted
            if (!std::ranges::count(listed, member->ID)) AllUsersListener::readAgain(member->ID);
    }
}

// Then the player has been accepted or kicked, or has moved on another device, since their record was read.
bool contradictsOwnRecord(const std::string& id) {
    const TeamPtr team = AllTeams::find(id);
    const LBUserDetail& me = CurrentUser::User();
    // A team that isn't in AllTeams lists nobody, so for the player's own TeamID it counts as a
    // contradiction too. The other way to one is being listed by a team their record doesn't name.
    const bool listed = team && std::ranges::count(team->memberIds(), me.ID) > 0;
    return SignInState::IsLoggedIn && !me.ID.empty() && listed != (me.TeamID == id);
}

// With lowestScore at 0 every score from 0 up passes, and a document without a score, read as -1,
// needs one of the other reasons. With 420 as the lowest of the best, a team at 419 passes only if
// it is cached, the player's own or asked for.
bool matters(const CloudDocument& document) {
    return document.number("TeamScore", -1) >= lowestScore || AllTeams::Teams().contains(document.id) ||
           document.id == CurrentUser::User().TeamID || askedFor.contains(document.id);
}

// The player's team, and the best of their country, may be far from the world's best.
Task<> readOthers() {
    // A copy, as the player's TeamID may change during the waits below.
    const std::string own = CurrentUser::User().TeamID;
    // Started before the query and awaited after it, so that the two reads run side by side.
    Task<TeamManager::Read> mine = TeamManager::GetTeamFromServerByTeamID(own);
    CloudQuery neighbours{Paths::GetLBTeamPath()};
    neighbours.equal("Country", APIHandler::GetCurrentCountry()).descending("TeamScore");
    const auto found = co_await Cloud::find(neighbours.limit(APIHandler::LocalLeaderBoardTeamCount));
    if (!mine.done()) co_await mine;
    if (found)
        for (const CloudDocument& document : *found)
            if (!AllTeams::find(document.id)) AfterListenerGetSnapShotAction({CloudChange::added, document});
    AllTeams::SortAllTeams();
    if (mine.result().team && contradictsOwnRecord(own)) co_await AllUsersListener::readAgain(CurrentUser::User().ID);
}

// The player's record comes first, because readOthers starts from the TeamID in it. With neither
// flag set the answer goes out without a wait.
Task<> answerWhenSettled(bool recordIsStale, bool hasOthers) {
    if (recordIsStale) co_await AllUsersListener::readAgain(CurrentUser::User().ID);
    if (hasOthers) co_await readOthers();
    // Emptied before the call, so that the callback is told once and may itself ask again.
    tell(std::exchange(waiting, {}), true);
}

void hear(const std::vector<CloudChange>& changes) {
    AllTeamsListener::IsNeedTeamsUpdate = true;
    for (const CloudChange& change : changes)
        guarded("a team's change", [&] { AfterListenerGetSnapShotAction(change); });
    AllTeams::SortAllTeams();
    // Only a first batch of exactly 3000 suggests that there are more teams. With 2999 the
    // listener already has them all and nothing else needs to be asked for.
    const bool isFirst = !std::exchange(heard, true), hasOthers = isFirst && changes.size() == mostTeams;
    if (hasOthers) {
        // The query sorts by falling score, so the last one is the lowest.
        lowestScore = changes.back().document.number("TeamScore");
        AllTeams::onAskedInVain.add([](const std::string& id) {
            // The set lets each id through once for as long as this listening lasts.
            if (askedFor.insert(id).second) allteamlistener.want(id);
        });
    }
    if (!isFirst) AddTeamMembersToAllUser(changes);  // the first time the load queue does
    // Must be set before answerWhenSettled, which may call back at once.
    AllTeams::isTeamsLoaded = true;
    auto isStale = [](const CloudChange& change) { return contradictsOwnRecord(change.document.id); };
    answerWhenSettled(std::ranges::any_of(changes, isStale), hasOthers);
    GameDelegates::RaiseOnUpdateLeaderBoardTeams();
}

Task<> TeamsListening(float delaySeconds) {
    if (delaySeconds > 0) co_await delay(int(delaySeconds * 1000));
    if (APIHandler::isOpen() && Paths::IsFirebaseInitialized()) {
        if (!AllTeams::IsInitialized()) AllTeams::Initialize();
        AllTeams::isTeamsLoaded = heard = false;
        lowestScore = 0;
        askedFor.clear();
        // Goes together with askedFor: hear adds its handler anew in each run.
        AllTeams::onAskedInVain.clear();
        CloudQuery best{Paths::GetLBTeamPath()};
        allteamlistener = Cloud::listen(best.descending("TeamScore").limit(mostTeams), hear, matters);
        if (allteamlistener) co_return;
    }
    AllTeamsListener::ResetListenerIfNeeded();  // the next request begins again
    tell(std::exchange(waiting, {}), false);
}

}  // namespace

void AllTeamsListener::WaitTeamListenig(float delaySeconds, Done done) {
    if (!APIHandler::isOpen() || Scenes::current() != "LevelScene") return tell(done, false);
    if (teamlistening && heard) return tell(done, true);
    if (done) waiting = std::move(done);
    // The flag goes up before TeamsListening runs, since that can fail without any wait and take
    // it down again through ResetListenerIfNeeded. While a listening is under way, a further
    // call's delay has no effect.
    if (!std::exchange(teamlistening, true)) TeamsListening(delaySeconds);
}

// The lowest score and the ids asked for stay until TeamsListening clears them at the next start.
void AllTeamsListener::ResetListenerIfNeeded() {
    allteamlistener.stop();
    teamlistening = heard = false;
}

bool AllTeamsListener::IsTeamEmpty(const TeamDetail& team) { return team.Member == 0 || isBlank(team.TeamUserIDs); }
