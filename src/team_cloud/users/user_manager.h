// The signed-in player's own record, and the reading and writing of any player's document. Features change their keys
// in the save and call UpdatedUserIfRequire; what isn't in the save is changed in the record and sent with
// UpdateUserToServer. Offline nothing is read or written.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "team_cloud/documents/user_record.h"
#include "team_cloud/module/team_world.h"

struct CurrentUser {
    static constexpr const char* teamKey = "CurrentUser_TeamID";  // in the save, for when no record is loaded
    // For which the saved points were won. It travels with them: the player's next device ends no contest twice, and
    // what is won there before it hears of another team stays with the old one.
    static constexpr const char* pointsTeamKey = "ContestsTeamID";
    static constexpr const char* seenRemovalKey = "SeenTeamRemoval";  // as the record tells of it

    // A blank record until one is loaded. Another takes its place whenever the document changes: don't keep the
    // reference over a wait.
    static LBUserDetail& User() { return *record(); }
    static const UserPtr& record();
    static bool is(const std::string& id);  // not while no record is loaded
    static void SetCurrentUser(UserPtr user);
    static void Initialize();  // a blank one
    static bool IsInitialize();
    static bool IsCurrentUserLoaded();  // also while signed out
    static UserPtr fromSave();          // how the player looks, also without an account
    // In the save, whenever it may have changed. The contests of a team end for whoever is no longer in it, by choice
    // or not, here or on another device.
    static void noteTeam();
    static std::string loginId();  // "Login_UserID"
};

struct UserManager {
    // After signing in: reads the player's record and settles it with the save, or makes their first one.
    static Task<> CreateOrUpdateCurrentUserDetails(Done done = {});
    // Copies the save into the record, calls `compared`, and writes the record if anything differed.
    static void UpdatedUserIfRequire(const std::function<void()>& compared = {});
    static inline bool isBehind = false;  // the record may lack something that is in the save

    // Writes the fields that were changed in the record. What fails goes with the next write for the player's own
    // record, and is taken back in another's. Teams are joined and left through teams/membership.h.
    static Task<bool> UpdateUserToServer(LBUserDetail& user);
    static void giveSign();                              // of being here, unless the record has one of the last minute
    static Task<bool> AddUser(LBUserDetail& user);       // replaces the whole document
    static Task<bool> DeleteUserRecord(std::string id);  // and all that this device knows of the player's team

    struct Read {
        UserPtr user;
        bool missing = false;  // for certain; without either the read failed
    };
    static Task<Read> readUser(std::string id);
    // These three put what they find into AllUsers.
    static Task<UserPtr> GetUserFromServerByID(std::string id);
    static Task<std::vector<UserPtr>> GetUsersFromServerByName(std::string name);

    static UserPtr GetUserFromFBUserId(const std::string& socialId);  // among the cached
};

struct ProfilePictureLinkProvider {
    static std::string GetProfilePictureLink(const std::string& userId);  // "" when they show a drawn avatar
};
