// Keeps AllTeams and the player's team up to date with the documents of the best teams, and of others that somebody
// asks for, and brings the members of the very best into AllUsers.
#pragma once
#include "team_cloud/documents/team_record.h"
#include "team_cloud/module/team_world.h"

struct AllTeamsListener {
    static inline bool teamlistening = false;
    static inline bool IsNeedTeamsUpdate = false;  // set by every change; a leaderboard clears it

    // False offline and outside the map; true when the teams are there.
    static void WaitTeamListenig(float delaySeconds, Done done);
    static void ResetListenerIfNeeded();
    static bool IsTeamEmpty(const TeamDetail& team);
};
