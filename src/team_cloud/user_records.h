// What other players see of a player. Nothing is kept in the cloud yet.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"

struct LBUserDetail {
    std::string ID, DisplayName, Country, Slogan;
    int AvtarPic = 0, AvtarFrame = 0, ReachTruck = 0, ReachLevel = 0, ZodiacSigns = 0;
    bool IsSelectFBPhoto = false;
    std::string FBUserID{}, FBProfilePicUrl{};
};
struct CurrentUser {
    static inline LBUserDetail currentUserDetail;
    static LBUserDetail& User() { return currentUserDetail; }
    static bool IsCurrentUserLoaded() { return false; }
};
struct AllUsers {
    static inline std::vector<LBUserDetail> Users;
    static const LBUserDetail* find(const std::string& /*id*/) { return nullptr; }
};

struct UserManager {
    static void UpdatedUserIfRequire() {}
    static void CreateOrUpdateCurrentUserDetails() {}
    static void UpdateUserToServer(const LBUserDetail&) {}
    // True once the record is gone.
    static Task<bool> DeleteUserRecord(std::string) { co_return true; }
};

class APIHandler : public Component {
  public:
    static inline Ref<APIHandler> THIS;
    virtual bool IsLoadedUsersAndTeams() const = 0;
};
