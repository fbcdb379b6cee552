/*
 * Answers questions about teams from memory: a cache of teams, made on first use, and a pointer to
 * the player's own team. UpdateTeam() takes that pointer from the cache by the current user's team
 * id, so the user's record must be up to date first. Members and strangers are looked for in the
 * users' cache, where each player's own record says which team they are in.
 */
#include "team_cloud/teams/all_teams.h"

#include "accounts/social_network.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/time/event_schedule.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

static std::optional<RecordCache<TeamDetail>> AllTeamsDictionary;

static RecordCache<TeamDetail>& cache() {
    if (!AllTeamsDictionary) AllTeams::Initialize();
    return *AllTeamsDictionary;
}

RecordCache<TeamDetail>& AllTeams::Teams() {
    // The test must come before cache(), which creates the cache and would make it fail.
    if (!IsInitialized()) isTeamsLoaded = true;
    return cache();
}
void AllTeams::Initialize() { AllTeamsDictionary.emplace(); }
bool AllTeams::IsInitialized() { return AllTeamsDictionary.has_value(); }
TeamPtr AllTeams::find(const std::string& id) {
    // Doesn't create the cache, so before Initialize() each lookup is a miss. A miss is signalled
    // unless the id is blank.
    TeamPtr team = IsInitialized() ? cache().find(id) : nullptr;
    if (!team && !isBlank(id)) onAskedInVain(id);
    return team;
}
void AllTeams::AddOrUpdateTeamToAllTeam(const TeamPtr& team) { cache().put(team->TeamID, team); }
void AllTeams::RemoveTeam(const std::string& id) { cache().erase(id); }
void AllTeams::SortAllTeams() { cache().sortDescending(&TeamDetail::TeamScore); }

static std::vector<std::string> idsOf(const std::vector<TeamPtr>& teams) {
    std::vector<std::string> ids;
    for (const TeamPtr& team : teams) ids.push_back(team->TeamID);
    return ids;
}

std::vector<std::string> AllTeams::GetTopGlobalTeam() {
    return idsOf(cache().where([](auto&) { return true; }, APIHandler::GlobalLeaderBoardTeamCount));
}
std::vector<std::string> AllTeams::GetTopLocalTeam() {
    const std::string country = APIHandler::GetCurrentCountry();
    return idsOf(
        cache().where([&](auto& team) { return team.Country == country; }, APIHandler::LocalLeaderBoardTeamCount));
}

std::vector<UserPtr> AllTeams::GetTeamMembers(const std::string& teamId) {
    // A blank id would match the players who have no team.
    if (isBlank(teamId)) return {};
    auto members = AllUsers::Users().where([&](auto& user) { return user.TeamID == teamId; });
    RecordCache<LBUserDetail>::sortDescending(members, &LBUserDetail::ReachLevel);
    return members;
}

std::optional<std::vector<std::string>> AllTeams::GetCurrentTeamMembersIds() {
    // The braces give an empty optional, so a caller can tell "not loaded" from a team without
    // other members.
    if (!APIHandler::IsLoadedUsersAndTeams()) return {};
    std::vector<std::string> ids = CurrentTeam::Team().memberIds();
    // The team's list may name players who aren't cached or whose own record names another team;
    // their own record decides.
    std::erase_if(ids, [me = CurrentUser::loginId()](const std::string& id) {
        UserPtr user = AllUsers::GetUserDetail(id);
        return id == me || !user || user->TeamID != CurrentTeam::Team().TeamID;
    });
    return ids;
}

bool AllTeams::IsCurrentInterval(const std::string& eventName, int64_t time, bool isCheckPrevious) {
    constexpr int64_t ticksADay = 864'000'000'000, lastTick = 3'155'378'975'999'999'999;
    if (time <= 0 || time > lastTick) return time == 0;
    if (!isCheckPrevious) return EventSchedule::CheckEvent_LastupdateTime(eventName, time);
    // Whole days, cut off: with an interval of 7, a score 7 days and 23 hours old gives 7 and
    // counts, one 8 days old doesn't.
    const int64_t days = (GameUtilities::Now().ticks - time) / ticksADay;
    return 0 <= days && days <= EventSchedule::GetEventInterval(eventName);
}

// ------------------------------------------------------------------ The player's team

static TeamPtr CurrentTeamDetails;

const TeamPtr& CurrentTeam::record() {
    // Keeps Team() from following a null pointer, also after a null team was handed in.
    if (!CurrentTeamDetails) Initialize();
    return CurrentTeamDetails;
}
void CurrentTeam::UpdateTeamWithGivenTeamDetails(TeamPtr team) { CurrentTeamDetails = std::move(team); }
void CurrentTeam::Initialize() { CurrentTeamDetails = std::make_shared<TeamDetail>(); }
void CurrentTeam::UpdateTeam() {
    // A team missing from the cache leaves the former record in place. Where a blank one is wanted
    // then, Initialize() has to come first.
    if (TeamPtr team = AllTeams::find(CurrentUser::User().TeamID)) CurrentTeamDetails = team;
}

bool CurrentTeam::I_Am_TeamLeader() { return CurrentUser::is(Team().Leader); }
bool CurrentTeam::I_Am_CoTeamLeader() { return CurrentUser::is(Team().CoLeader); }
std::vector<UserPtr> CurrentTeam::GetMembers() {
    return AllUsers::Users().where([](auto& user) { return user.TeamID == CurrentUser::User().TeamID; });
}

// ------------------------------------------------------------------ Lists

std::vector<TeamPtr> HelperFunctions::SortingccordingToReachLevel(std::vector<TeamPtr> teams) {
    RecordCache<TeamDetail>::sortDescending(teams, &TeamDetail::TeamScore);
    return teams;
}

std::vector<std::string> HelperFunctions::GetNearerUsers(int reachLevel, int MaxUsers,
                                                         const std::vector<std::string>& joinedUsers) {
    constexpr int widening = 100;
    std::vector<std::string> near;
    if (!APIHandler::IsLoadedUsersAndTeams()) return near;
    // Closer levels are taken first: the window widens by 100 until enough are found or it reaches
    // the number of players. Among 250 players, windows of 100 and 200 are tried.
    for (int window = widening; std::ssize(near) < MaxUsers && window < std::ssize(AllUsers::Users());
         window += widening)
        for (const UserPtr& user : AllUsers::Users()) {
            if (std::ssize(near) >= MaxUsers) break;
            if (user->ID.empty() || CurrentUser::is(user->ID) || !IsNearer(reachLevel, user->ReachLevel, window))
                continue;
            // Each wider pass meets the earlier finds again, so `near` is searched too.
            if (!std::ranges::count(near, user->ID) && !std::ranges::count(joinedUsers, user->ID) &&
                !IsFriendWithUser(user->ID))
                near.push_back(user->ID);
        }
    MyListSupplement::Shuffle(near);
    return near;
}

bool HelperFunctions::IsFriendWithUser(const std::string& userID) {
    auto& network = facebookLoginScript::instance;
    return (TeamScreens::isPlaymate && TeamScreens::isPlaymate(userID)) || (network && network->IsFbFriend(userID));
}

bool HelperFunctions::IsNearer(int CurrentLevel, int OpponentLevel, int Range) {
    // With a range of 100, levels 50 and 149 are near, 50 and 150 aren't. The 64 bits keep the
    // difference from overflowing.
    return CurrentLevel == OpponentLevel || std::abs(int64_t(CurrentLevel) - OpponentLevel) < Range;
}
