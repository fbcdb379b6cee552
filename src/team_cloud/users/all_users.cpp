/*
 * Holds the one cache of player records and fills it with the members of teams. The loader takes
 * the ids from a team's list in AllTeams, drops those already cached, reads the rest and stores
 * them through keepIfNew. A team must therefore be in AllTeams before its members can be loaded.
 * Loads for several teams run side by side, and calls for the same team share a read that is still
 * under way.
 */
#include "team_cloud/users/all_users.h"

#include <map>

#include "core/services/supplement.h"
#include "core/state/game_events.h"
#include "platform/doors/cloud.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/user_manager.h"

// Made on first use, so it exists whatever the order in which the files' static objects are set
// up.
RecordCache<LBUserDetail>& AllUsers::Users() {
    static RecordCache<LBUserDetail> AllUsersDictionary;
    return AllUsersDictionary;
}

std::vector<UserPtr> AllUsers::GetGlobalUsersList() {
    return Users().where([](auto&) { return true; }, APIHandler::GlobalLeaderBoardUsersCount);
}
std::vector<UserPtr> AllUsers::GetLocalUsersList() {
    const std::string country = APIHandler::GetCurrentCountry();
    return Users().where([&](auto& user) { return user.Country == country; }, APIHandler::LocalLeaderBoardUsersCount);
}

// The difference is taken without its sign, because another device's clock may run ahead of this
// one. The current player needs no recent stamp, but their record must be cached.
bool AllUsers::IsUserOnline(const std::string& id) {
    const UserPtr user = GetUserDetail(id);
    return user && (id == CurrentUser::User().ID || std::abs(deviceSeconds() - user->LastUpdateTime) < onlineSeconds);
}

// Never ends by itself. The first show comes 30 seconds after the first sign, not at once.
Routine AllUsers::followOnlineUsers(std::function<void()> show) {
    while (true) {
        UserManager::giveSign();
        co_await realSeconds(30);
        show();
    }
}

// ------------------------------------------------------------------ Loading

using Loader = LoadTeamUsersFromFirebase;

static void keepIfNew(const CloudDocument& document) {
    ++APIHandler::FirebaseReadRequestCount;
    // A record that is already cached stays, so a load never replaces what is known. The read is
    // counted all the same.
    if (!document.fields || AllUsers::Users().contains(document.id)) return;
    UserPtr user = LBUserDetail::from(document);
    if (isBlank(user->DisplayName)) user->DisplayName = madeUpUserName();
    AllUsers::AddOrUpdateUserToAllUser(user);
}

// Ids that give no path are dropped as well, so what is left can be read.
static std::vector<std::string> unknownAmong(std::vector<std::string> ids) {
    std::erase_if(ids, [](auto& id) { return AllUsers::Users().contains(id) || Paths::GetLBUserData(id).empty(); });
    return ids;
}

Task<bool> Loader::LoadUsersData(std::vector<std::string> ids, Done done) {
    if (!APIHandler::isOpen()) co_return false;
    std::vector<Task<CloudRead>> reads;
    for (const std::string& id : unknownAmong(ids)) reads.push_back(Cloud::get(Paths::GetLBUserData(id)));
    if (!reads.empty()) co_await reads.back();  // answers come in the order of the calls
    for (auto& read : reads) keepIfNew(read.result().document);
    // Told even when a read has failed; that shows only in the result.
    tell(done, true);
    // Nobody waits for who has a damaged record: they are left out.
    co_return std::ranges::none_of(reads, [](auto& read) {
        return read.result().outcome == CloudRead::failed && read.result().document.id.empty();
    });
}

// One query in place of a read for each member, who is then read alone only if they have gone to another team.
static Task<bool> readMembers(std::string teamId) {
    // For a single unknown member a direct read costs no more than the query. With 12 unknown, 11
    // of them still in the team, it takes one query and one read.
    if (unknownAmong(Loader::GetUsersOfTeam(teamId)).size() > 1) {
        CloudQuery members{Paths::GetLBDataPath()};
        if (auto found = co_await Cloud::find(members.equal("TeamID", teamId)))
            for (const CloudDocument& document : *found) keepIfNew(document);
    }
    // Worked out anew, because the query has filled the cache and the team's list may have changed
    // meanwhile. The minimum below also keeps resize from padding a short list with empty ids.
    std::vector<std::string> rest = unknownAmong(Loader::GetUsersOfTeam(teamId));
    rest.resize(std::min<size_t>(rest.size(), APIHandler::MaxPlayersCountForTeam));  // the list may be a lie
    Task<bool> read = Loader::LoadUsersData(rest);
    if (!read.done()) co_await read;
    co_return read.result();
}

Task<bool> Loader::LoadUsersOfTeam(std::string teamId, Done done) {
    static std::map<std::string, Task<bool>> lastReads;
    if (!APIHandler::isOpen() || !AllTeams::find(teamId)) co_return false;
    auto last = lastReads.find(teamId);
    if (last == lastReads.end() || last->second.done())
        last = lastReads.insert_or_assign(teamId, readMembers(teamId)).first;
    // A copy, since a later call may put a new read in the map's place while this one waits.
    Task<bool> read = last->second;
    if (!read.done()) co_await read;
    // After a failure done isn't called; the caller learns of it from the result.
    if (read.result()) tell(done, true);
    co_return read.result();
}

Task<> Loader::LoadUsersOfTeams(std::vector<std::string> teamIds, Done started) {
    std::vector<Task<bool>> reads;
    for (const std::string& id : teamIds)
        if (AllTeams::find(id)) reads.push_back(LoadUsersOfTeam(id));
    // Tells that the reads are under way, not that they have finished.
    tell(started, true);
    bool all = true;
    for (auto& read : reads) {
        if (!read.done()) co_await read;
        all &= read.result();
    }
    AllUsers::SortList();
    // Once true it stays true, even if a later load fails. Teams that AllTeams doesn't know were
    // skipped above and don't count as failures.
    IsUsersOfTeamsDataLoaded |= all;
    GameDelegates::RaiseOnUpdateLeaderBoardUsers();
}

std::vector<std::string> Loader::GetUsersOfTeam(const std::string& teamId) {
    TeamPtr team = AllTeams::find(teamId);
    return team ? team->memberIds() : std::vector<std::string>();
}

// Keeps the order of the teams, and an id listed by two of them appears twice.
std::vector<std::string> Loader::GetUsersOfTeam(const std::vector<std::string>& teamIds) {
    std::vector<std::string> ids;
    for (const std::string& team : teamIds) std::ranges::move(GetUsersOfTeam(team), std::back_inserter(ids));
    return ids;
}
