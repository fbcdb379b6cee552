// Moves players from the cloud's old layout, where a user document is named by a platform's account, to the present
// one, where it is named by the game's own id and a map lists each id's accounts. It only ever fills documents that are
// missing. For the operator's program brisolo-migrate; docs/server.md tells how to run it.
#pragma once
#include <iosfwd>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "platform/doors/cloud_direct.h"
#include "team_cloud/documents/user_record.h"

struct PlatformIds {
    std::string platform;  // or "Device"
    std::vector<std::string> ids;
};

struct UserPlatformData {
    std::string uniqueId;
    std::vector<PlatformIds> platformIds;
    bool lists(const std::string& id) const;
};

struct UserConversionData {
    std::string userToConvert;
    std::vector<std::string> convertableIds;
};

class UserDataMigrator {
  public:
    static constexpr const char *OldLBDataPath = "FBLeaderBoardNew/LeaderBoard/LBData",
                                *NewTSTLBDataPath = "FBLeaderBoardNew/LeaderBoard/LBDataNewTST",
                                *UniqueIDPlatformRoot = "UniqueIDPlatformRoot",
                                *UniqueIDPlatformRoot_NewTST = "UniqueIDPlatformRootNewTST";

    UserDataMigrator(engine::DirectCloud& cloud, std::ostream& log) : cloud_(cloud), log_(log) {}

    std::vector<LBUserDetail> allUserOldPathData, allUserNewPathData;
    std::vector<UserPlatformData> allUserPlatformData, allUserPlatformData_NewTST;
    std::vector<UserConversionData> allUsersConversionDatas;
    int64_t startNewUniqueIdFrom = 1;
    int failures = 0;  // what couldn't be found, written or deleted; each is in the log

    void LoadData();  // first; throws when a collection can't be read, as nothing is safe to write then

    // --- Everybody
    void ConvertAllData();  // in memory, except that new ids are reserved
    void WriteToNewLeaderBoardDataPath();

    // --- Single accounts, whose old documents are copied as they are
    void ConvertToNewUserPath(const std::string& uniqueId);
    void LoadAllUsersConversionData();
    void AddNewDataForAllConversionDatas();

    void ClearAllNewUsersData();

  private:
    // Finds a map's entries quickly; of several the first. None when there is none.
    class Index {
      public:
        explicit Index(std::vector<UserPlatformData> map = {});
        const UserPlatformData* withId(const std::string& uniqueId) const { return find(ids_, uniqueId); }
        const UserPlatformData* withAccount(const std::string& account) const { return find(accounts_, account); }

      private:
        using Places = std::map<std::string, size_t>;
        const UserPlatformData* find(const Places& places, const std::string& key) const;
        std::vector<UserPlatformData> entries_;
        Places ids_, accounts_;
    };

    void AddAllNewPlatformDatas();
    void AddAllNewPlatformDatasToUserDatas();
    const UserPlatformData* IsUniqueIdAlreadyCreated(const std::string& id) const;
    int64_t GetUniqueID();
    bool DoesOldLoginDataExist(const std::string& userID) const { return oldUser(userID); }
    void AddNewUserData(const LBUserDetail& newData);
    void AddNewUserData(const std::string& uniqueID, const std::string& targetOldData);
    void AddExistingPlatformUserData(const UserPlatformData& userPlatformData);

    const LBUserDetail* oldUser(const std::string& id) const;
    const LBUserDetail* sourceFor(const UserPlatformData& entry);
    bool isSomebodyElses(const UserPlatformData& entry);
    void keepCounterFrom(int64_t id);
    bool isMissing(const std::string& path);
    void fill(const std::string& path, const engine::Json& fields);
    void fail(const std::string& why);
    void attempt(const std::string& what, const std::function<void()>& step);

    engine::DirectCloud& cloud_;
    std::ostream& log_;
    Index oldMap_, storedNewMap_;  // as they were loaded
    std::map<std::string, size_t> oldUserPlaces_;
    std::set<std::string> takenIds_;  // in either map, or by a new user document
};
