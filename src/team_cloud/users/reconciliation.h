// Keeps the player's record and the save in step, by the rules of documents/account_values.h: the save goes into the
// record whenever it differs, and at sign-in the record gives back what this device lacks.
#pragma once
#include <functional>
#include <string>

#include "team_cloud/documents/user_record.h"

struct CurrentUserDataManager {
    // At sign-in, before the record is written: level, restaurant, avatar, name and photos.
    static void GetLocalUpdatedUser(LBUserDetail& user, int level, const std::string& loginName);
    // At sign-in: from the current record into the save. A field that is still as this device left it is no news, and
    // must not undo what has been played here since without reaching the cloud.
    static void SetCurrentUserIntegerKeysOnLocal();
    static void noteSettled(const LBUserDetail& user);                           // the cloud has this whole record
    static void noteWritten(const std::string& id, const engine::Json& fields);  // and now these fields
    static bool IsUpdateRequireWithLocalDB();  // from the save into the current record; whether anything differed
    static void SetGreaterIntKey(int cloudValue, const std::string& key);

    // Team-mates and rivals still count the points of a contest that the player has been paid for. So while they are
    // held, the record keeps them, whatever the save counts under this key.
    static void holdScore(const char* key, bool held);
    static std::string heldKey(const std::string& score);

    static void endTeamContests();
    static void DeleteCurrentUsersEventData();
    static void DeleteCurrentUsersLoginCredentials();
};

// For a feature whose values follow a rule that no row can tell: `copy` brings save and record into step, and answers
// whether the record has changed.
struct OwnReconciliation {
    OwnReconciliation(std::function<bool(LBUserDetail&)> copy);
};
