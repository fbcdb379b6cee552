// The teams that this game has read, the best and the player's own among them, and what screens and contests ask about
// them. Nothing here touches the cloud.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "team_cloud/documents/record_cache.h"
#include "team_cloud/documents/team_record.h"
#include "team_cloud/documents/user_record.h"

struct AllTeams {
    static inline bool isTeamsLoaded = false;

    // By score after every change. The first to ask for a cache that nobody has filled marks the teams as loaded.
    static RecordCache<TeamDetail>& Teams();
    static void Initialize();  // an empty cache
    static bool IsInitialized();
    static TeamPtr find(const std::string& id);
    static inline Signal<const std::string&> onAskedInVain;  // for a team that isn't here yet, or no more
    static void AddOrUpdateTeamToAllTeam(const TeamPtr& team);
    static void RemoveTeam(const std::string& id);
    static void SortAllTeams();

    static std::vector<std::string> GetTopGlobalTeam();
    static std::vector<std::string> GetTopLocalTeam();                      // of the player's country
    static std::vector<UserPtr> GetTeamMembers(const std::string& teamId);  // the cached ones, by level
    // Without the player; none until the team world is loaded.
    static std::optional<std::vector<std::string>> GetCurrentTeamMembersIds();

    // Whether a score of that time (ticks; 0 always does) counts in the event's present run, or the one just past.
    static bool IsCurrentInterval(const std::string& eventName, int64_t time, bool isCheckPrevious);
};

struct CurrentTeam {
    // A blank record without a team. As with the current user, another takes its place when the document changes.
    static TeamDetail& Team() { return *record(); }
    static const TeamPtr& record();
    static void UpdateTeamWithGivenTeamDetails(TeamPtr team);
    static void Initialize();  // no team
    static void UpdateTeam();  // from the cache

    static bool I_Am_TeamLeader();
    static bool I_Am_CoTeamLeader();
    static std::vector<UserPtr> GetMembers();  // in the cache's order
};

struct HelperFunctions {
    static std::vector<TeamPtr> SortingccordingToReachLevel(std::vector<TeamPtr> teams);  // by score
    // Strangers of about that level, shuffled. There are none in a world of a hundred players or fewer.
    static std::vector<std::string> GetNearerUsers(int reachLevel, int MaxUsers,
                                                   const std::vector<std::string>& joinedUsers);
    static bool IsFriendWithUser(const std::string& userID);  // in the game, asked to be, or on the social network
    static bool IsNearer(int CurrentLevel, int OpponentLevel, int Range);
};
