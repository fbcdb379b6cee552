// The player "17", signed in and on an empty map, with a cloud that the test can also write as somebody else.
#pragma once
#include "../accounts/accounts_fixture.h"
#include "core/services/cloud_start.h"
#include "core/services/network.h"
#include "core/state/sign_in_state.h"
#include "team_cloud/documents/paths.h"
#include "team_cloud/module/screens.h"
#include "team_cloud/teams/all_teams.h"
#include "team_cloud/users/all_users.h"
#include "team_cloud/users/user_manager.h"

struct WithTeamWorld : WithAccounts {
    // Login and level are stored before the scene is loaded, so that whatever starts with it
    // already finds player 17. The services come first of all.
    WithTeamWorld() {
        startServices();
        SignInState::IsLoggedIn = FirebaseCommonInitilizer::IsFirebaseInitialized = true;
        SPrefs::SetString(DBKeys::Login_UserID, "17");
        SPrefs::SetString(DBKeys::Login_UserName, "Anna");
        SPrefs::SetInt(DBKeys::LastHighestLevelUnlocked, 40);
        // Static, so that the scene is defined once for all tests, though each test builds a new
        // fixture.
        static const SceneDefinition map{"LevelScene",
                                         [](Node& scene) { TeamScreens::hub = scene.attach<Component>(); }};
        Scenes::load("LevelScene");
        // Waits until the network is up and the hub exists, for at most 600 frames. Running out of
        // frames isn't reported here.
        for (int frame = 0; frame < 600 && (isOffline() || !TeamScreens::hub); ++frame) step();
    }

    // Replaces the whole record and writes no time stamp.
    void putUser(const std::string& id, int level, const std::string& team = "") {
        put(Paths::GetLBUserData(id),
            {{"DisplayName", "Cook " + id}, {"ReachLevel", level}, {"TeamID", team}, {"Country", "India"}});
    }
    // The first of the members leads it.
    void putTeam(const std::string& id, const std::vector<std::pair<std::string, int>>& members,
                 Json more = Json::object()) {
        // The list of members mustn't be empty, as its first entry is read here. Each member's own
        // record is replaced too, with this team as its TeamID.
        Json team = {{"TeamName", "Team " + id},
                     {"TeamType", "Public"},
                     {"Leader", members[0].first},
                     {"Member", members.size()}};
        std::string ids;
        int score = 0;
        for (auto& [member, level] : members) {
            putUser(member, level, id);
            ids += (ids.empty() ? "" : ",") + member;
            score += level;
        }
        team.update({{"TeamUserIDs", ids}, {"TeamScore", score}});
        // Comes last so that a test can override anything above, such as the type or the score.
        team.update(more);
        put(Paths::GetLBTeamData(id), team);
    }
    // Returns whether the world counts as loaded, which can be false after a failure. The 30 extra
    // frames let listeners and writes that follow the load settle.
    static bool loadWorld() {
        Task<> loading = APIHandler::LoadUserAndTeamsIfNotLoaded_UsingTask(false);
        for (int frame = 0; frame < 2000 && !loading.done(); ++frame) step();
        step(30);
        return APIHandler::IsLoadedUsersAndTeams();
    }
};
