/*
 * Fills two lists with made-up players and teams, and writes them into the cloud when asked.
 * GenerateDummyUsers() refuses to run while players exist, and ends by drawing teams from those
 * who have none. LoadUsersAndTeamsOnServer() sends what the lists hold at that time, players
 * before teams. None of these steps goes ahead until the team world is loaded.
 */
#include "team_cloud/spare/dummy_players.h"

#include "core/services/debug_log.h"
#include "team_cloud/documents/texts.h"
#include "team_cloud/people/team_module.h"
#include "team_cloud/spare/calls.h"
#include "team_cloud/users/user_manager.h"

void DummyPlayers::GenerateDummyUsers(int totaluser) {
    if (!APIHandler::IsLoadedUsersAndTeams()) return;
    if (!AllUserList.empty()) return DebugClass::DebugNormalMessage("Already Generated!");
    const TeamModuleScriptable& module = TeamModuleScriptable::get();
    for (int i = 0; i < totaluser; ++i) {
        LBUserDetail user;
        user.ID = GetUniqueId();
        user.DisplayName =
            module.NameList.empty() ? module.GetRandomName() : module.NameList[size_t(i) % module.NameList.size()];
        user.AvtarPic = randomInt(0, module.AvtarSpritePicList.size() - 1);
        user.AvtarFrame = randomInt(0, module.AvtarFrameList.size());
        user.ReachLevel = randomInt(10, 100);
        user.Country = GetCountryFromIndex(randomInt(0, 5));
        user.Help = randomInt(0, 5);
        user.Request = randomInt(0, 5);
        AddUserIfNotExist(user);
    }
    GenerateDummyTeams();
}

void DummyPlayers::GenerateDummyTeams() {
    constexpr int teams = 10, leastLevelOfLeader = 21;
    if (!APIHandler::IsLoadedUsersAndTeams())
        return DebugClass::DebugErrorMessage("Please Loaded AllUsers And Teams First!");
    AllTeamList.clear();
    // These point into AllUserList, so nothing may be added to that list while teams are drawn.
    std::vector<LBUserDetail*> free;
    for (LBUserDetail& user : AllUserList)
        if (user.TeamID.empty()) free.push_back(&user);
    auto join = [&](TeamDetail& team) {
        auto drawn = free.begin() + randomInt(0, int(free.size()));
        LBUserDetail& user = **drawn;
        free.erase(drawn);
        user.TeamID = team.TeamID;
        // Raised before it is added to the score: a player of level 25 who joins a team that
        // requires 40 becomes level 40, and the score grows by 40.
        user.ReachLevel = std::max(user.ReachLevel, team.RequiredLevel);
        team.TeamUserIDs += (team.TeamUserIDs.empty() ? "" : ",") + user.ID;
        ++team.Member;
        team.TeamScore += user.ReachLevel;
        team.Help += user.Help;
        team.TeamRequest += user.Request;
        return &user;
    };
    const TeamModuleScriptable& module = TeamModuleScriptable::get();
    for (int i = 0; i < teams && !free.empty(); ++i) {
        TeamDetail team;
        team.TeamID = GetUniqueId();
        team.TeamName = "Team" + module.GetRandomName();
        team.TeamDESC = "Desc" + module.GetRandomName();
        team.Country = GetCountryFromIndex(randomInt(0, 5));
        team.TeamIcon = randomInt(0, module.TeamIconList.size());
        LBUserDetail& leader = *join(team);
        // The round is spent without a team, and the player isn't drawn again, having left `free`.
        // There may thus be fewer than ten teams.
        if (leader.ReachLevel < leastLevelOfLeader) {
            leader.TeamID.clear();
            continue;
        }
        team.Leader = leader.ID;
        // Set only now, so that the next to join is lifted to the leader's level.
        team.RequiredLevel = leader.ReachLevel;
        if (randomInt(0, 2) && !free.empty()) join(team);
        AddTeamIfNotExist(team);
    }
}

Task<> DummyPlayers::LoadUsersAndTeamsOnServer() {
    if (!APIHandler::IsLoadedUsersAndTeams()) co_return;
    for (LBUserDetail& user : AllUserList) co_await UserManager::AddUser(user);
    for (TeamDetail& team : AllTeamList) co_await AddNewTeamToServer(team);
}

void DummyPlayers::AddUserIfNotExist(const LBUserDetail& user) {
    if (!user.ID.empty() && !std::ranges::count(AllUserList, user.ID, &LBUserDetail::ID)) AllUserList.push_back(user);
}
void DummyPlayers::AddTeamIfNotExist(const TeamDetail& team) {
    if (!team.TeamID.empty() && !std::ranges::count(AllTeamList, team.TeamID, &TeamDetail::TeamID))
        AllTeamList.push_back(team);
}

std::string DummyPlayers::GetUniqueId() const {
    std::string id;
    // Draws again until neither list has the id, so a player and a team never share one.
    do id = TeamModuleScriptable::GetUniqueId();
    while (std::ranges::count(AllUserList, id, &LBUserDetail::ID) ||
           std::ranges::count(AllTeamList, id, &TeamDetail::TeamID));
    return id;
}

std::string DummyPlayers::GetCountryFromIndex(int index) {
    static const std::vector<std::string> countries{"Chaina", "USA", "Canada", "Japan"};
    // 1 to 4 pick from the list; 0 and whatever lies outside it give India.
    return index >= 1 && index <= int(countries.size()) ? countries[size_t(index) - 1] : "India";
}

int GetRandomTeamId() { return randomInt(1'000'000, 99'999'999); }

std::vector<std::string> GenerateNameList(const std::string& NameTextFile) {
    std::vector<std::string> names;
    for (std::string& name : piecesOf(NameTextFile, " \n"))
        if (name.size() > 2 && !std::ranges::count(names, name)) names.push_back(std::move(name));
    return names;
}

const SideTab& GetSideTabClass(const std::vector<SideTab>& SideTabList, SelectSideType kind) {
    auto found = std::ranges::find(SideTabList, kind, &SideTab::selectSideType);
    // An empty list makes at() throw. The result refers into the caller's list, which must outlive
    // it.
    return found == SideTabList.end() ? SideTabList.at(0) : *found;
}
