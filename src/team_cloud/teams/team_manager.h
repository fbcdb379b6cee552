// Reads and writes a team's document. Who belongs to a team changes through membership.h.
#pragma once
#include <string>
#include <vector>

#include "team_cloud/documents/team_record.h"
#include "team_cloud/module/team_world.h"

struct TeamManager {
    // Writes the fields that were changed in the record; when that fails they are taken back in the cached one.
    static Task<bool> UpdateTeamToServer(TeamDetail& team);
    // Brings what the team's document says of its members in line with theirs. For whoever has changed one of those.
    static Task<> countMembers(std::string id);

    struct Read {
        TeamPtr team;
        bool missing = false;  // for certain; without either the read failed
    };
    // Both ask the cloud only for what isn't known yet, and put what they find into AllTeams. A search that had to ask
    // answers with every team that either has fetched in this run.
    static Task<Read> GetTeamFromServerByTeamID(std::string id);
    static Task<std::vector<TeamPtr>> GetTeamsFromServerByTeamName(std::string name);
    static void forgetFetched(const std::string& id);  // the team is gone

    static TeamPtr GetTeamDetails(const std::string& id);  // none until the team world is loaded
    static bool IsJoinedTheTeam();
    static int GetOnlineTeamMembersCount();
    static int GetTotalUsersInTeamFromAllUsersData(const std::string& id);

    // --- For testers only
    static Task<bool> DeleteNulliDTeams();  // those without members, without an id, or with another's
};

// Testers move players about without the screens. A server refuses most of it to anybody but its operator.
struct FirebaseTeamChatAdmin {
    static bool CheckIsTester();  // on a tester's device, once the passcode is in

    std::string Admin_UserId, Admin_TeamId;
    void ChangeTeamLeader_OnlyAdmin() const;
    void AddUserInTeam_OnlyAdmin() const;
    void RemoveUserFromTeam_OnlyAdmin() const;
};
