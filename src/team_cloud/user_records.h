// What other players see of a player. Nothing is kept in the cloud yet.
#pragma once
#include <string>

#include "core/engine.h"

struct LBUserDetail {
    std::string ID, DisplayName, Country, Slogan;
    int AvtarPic = 0, AvtarFrame = 0, ReachTruck = 0, ReachLevel = 0, ZodiacSigns = 0;
    bool IsSelectFBPhoto = false;
};
struct CurrentUser {
    static inline LBUserDetail currentUserDetail;
    static LBUserDetail& User() { return currentUserDetail; }
};

struct UserManager {
    static void UpdatedUserIfRequire() {}
    static void CreateOrUpdateCurrentUserDetails() {}
    // True once the record is gone.
    static Task<bool> DeleteUserRecord(std::string) { co_return true; }
};

class APIHandler : public Component {
  public:
    static inline Ref<APIHandler> THIS;
    virtual bool IsLoadedUsersAndTeams() const = 0;
};
