// Shows others in the player's record what the save holds, as the rows of the saved values say (accounts/saved_keys.h).
#pragma once
#include <string>

#include "accounts/saved_keys.h"
#include "team_cloud/documents/user_record.h"

struct CurrentUserDataManager {
    // At sign-in, before the record is written: level, restaurant, avatar, name and photos.
    static void GetLocalUpdatedUser(LBUserDetail& user, int level, const std::string& loginName);

    // An account lends its name and its photograph (face 0), or the game makes a name up, until the player chooses
    // theirs, which then go before all that are lent, also when devices meet.
    static constexpr const char *chosenKey = "IsNameChosen", *lentKey = "LentName", *faceKey = "IsFaceChosen";
    static void choose(const std::string& name, int face);
    static void lendName(const std::string& name);
    static void noteChosen();  // in an older game's save

    static bool IsUpdateRequireWithLocalDB();  // from the save into the current record; whether anything differed
    static engine::Json savedIn(LBUserDetail& record);  // as the cloud's save would hold it

    // Team-mates and rivals still count the points of a contest that the player has been paid for. So while they are
    // held, the record keeps them, whatever the save counts under this key.
    static void holdScore(const char* key, bool held);
    static std::string heldKey(const std::string& score);

    // While the program starts: the records that an event keeps for its present run (core/time/event_schedule.h).
    static void endRunWith(SavedKey::EndsWith end, const std::string& event);
    static void endTeamContests();
    static void DeleteCurrentUsersEventData();
};
