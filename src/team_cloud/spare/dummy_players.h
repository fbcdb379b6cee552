// Makes up players and teams, and writes them into the cloud: for a developer who wants to see full lists. Scripts have
// "world 150 12", which needs no running game.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"

struct DummyPlayers {
    std::vector<LBUserDetail> AllUserList;
    std::vector<TeamDetail> AllTeamList;

    void TestUsersGenerator() { GenerateDummyUsers(200); }
    void GenerateDummyUsers(int totaluser);  // and their teams. Only once the team world is loaded
    void GenerateDummyTeams();
    Task<> LoadUsersAndTeamsOnServer();

    void AddUserIfNotExist(const LBUserDetail& user);
    void AddTeamIfNotExist(const TeamDetail& team);
    static std::string GetCountryFromIndex(int index);
    std::string GetUniqueId() const;  // that none of these has either
};

int GetRandomTeamId();  // which a team may have
// The names in a text: each once, and those of two letters not at all.
std::vector<std::string> GenerateNameList(const std::string& NameTextFile);

// A picture and a name for each tab of the teams' hub.
enum class SelectSideType { CreateTeam, Teams, TopTeams, TopPlayers, Chat, MyTeam, GlobalChat };
struct SideTab {
    SelectSideType selectSideType{};
    std::string icon, name;
};
const SideTab& GetSideTabClass(const std::vector<SideTab>& SideTabList, SelectSideType kind);  // or the first
