// The players whom this game has read: the best ones, those who play while it listens, the members of the best teams
// and of the player's own, and playmates. Whoever needs others asks the loader for them first.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "team_cloud/documents/record_cache.h"
#include "team_cloud/documents/user_record.h"
#include "team_cloud/module/team_world.h"

struct AllUsers {
    static inline bool isUsersLoaded = false;
    static inline bool IsUsersNeedToRearrange = false;  // set by every change; a leaderboard clears it
    static constexpr int64_t onlineSeconds = 5 * 60;

    static RecordCache<LBUserDetail>& Users();  // by level after every load
    static void Initialize() { Users() = {}; }
    static UserPtr GetUserDetail(const std::string& id) { return Users().find(id); }
    static void AddOrUpdateUserToAllUser(const UserPtr& user) { Users().put(user->ID, user); }
    static void SortList() { Users().sortDescending(&LBUserDetail::ReachLevel); }

    static std::vector<UserPtr> GetGlobalUsersList();
    static std::vector<UserPtr> GetLocalUsersList();  // of the player's country
    // Nobody tells that they leave, so whoever has given a sign in the last minutes counts as online. A sign is a
    // change of the own record, which is the same for all who look: it comes with every start, level and map.
    static bool IsUserOnline(const std::string& id);
    // For the screens that show who is online: calls `show` when that may have changed by the time that passes, and
    // gives signs of this player.
    static Routine followOnlineUsers(std::function<void()> show);
};

// Reads those who aren't in AllUsers yet. Offline, and for a team that isn't in AllTeams, the task is false and `done`
// isn't called. The task is also false when the cloud didn't answer for somebody.
struct LoadTeamUsersFromFirebase {
    static inline bool IsUsersOfTeamsDataLoaded = false;

    static Task<bool> LoadUsersData(std::vector<std::string> ids, Done done = {});
    static Task<bool> LoadUsersOfTeam(std::string teamId, Done done = {});
    static Task<> LoadUsersOfTeams(std::vector<std::string> teamIds,
                                   Done started = {});  // told before the first answer

    static std::vector<std::string> GetUsersOfTeam(const std::string& teamId);
    static std::vector<std::string> GetUsersOfTeam(const std::vector<std::string>& teamIds);
};
