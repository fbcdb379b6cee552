// A player as the team world knows them: the profile that others see, and a copy of what some features have saved, for
// the player's next device. A record remembers its document as it last was, so that only what changed is written.
#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <variant>

#include "platform/json_fwd.h"

namespace engine {
struct CloudDocument;
}

struct LBUserDetail;
using UserPtr = std::shared_ptr<LBUserDetail>;

struct LBUserDetail {
    // --- The profile
    std::string ID, DisplayName, EmailId, Country = "India", Gender, Slogan;
    int ReachLevel = 0, ReachTruck = 0;  // the highest unlocked level and restaurant
    int AvtarPic = 0, AvtarFrame = 0;    // avatar 0 is the photo
    int ZodiacSigns = 0, SetCompleted = 0, CardFound = 0, MaxWinStreak = 0;
    bool IsActive = true, IsSelectFBPhoto = false, IsAllLevelCompleted = false, IsVIP = false,
         IsPurchasedCookPass = false;
    std::string FBUserID, FBDisplayName, FBProfilePicUrl, GoogleProfileUrl;
    std::string ViewedUsers;     // ids, joined by ","
    int64_t SinceLoginDate = 0;  // ticks
    int64_t LastUpdateTime = 0;  // Unix seconds

    // --- The team and the chats
    std::string TeamID;                                                  // "" for none
    std::string IsUserRemovedBytheLeader;                                // "id:name" of the team that did it
    int Help = 0, Request = 0;                                           // lives given and received
    int64_t GlobalLifetime = 0, TeamLifeTime = 0, PlaymateLifetime = 0;  // ticks: asked for lives

    // --- What others read of events
    int TeamTournamentScore = 0, TeamTreasureScore = 0;
    int64_t TeamTournamentScore_Date = 0, TeamTreasureScore_Date = 0;  // ticks
    std::string TeamQuestPrefsDatastring;
    std::string SeasonPassStartTime, SeasonPassCompleteTime;  // of the cook pass
    int seasonPassCollectedKeyCount = 0;

    // --- Copies of what features keep in the save, by a rule of their own; the others are found by `field`
    std::string AchievementDataKey, ProgressDictKey, ProgressDateDictKey, TotalTrucksUpgardedKey;
    std::string FoodRushData;  // read, but never written

    // The member with this name in the document, or else the copy that a feature has announced (accounts/saved_keys.h).
    std::variant<std::string*, bool*, int*, int64_t*> field(const std::string& name);

    static UserPtr from(const engine::CloudDocument& document);  // what it lacks is empty, 0 or false
    engine::Json ToDictionary() const;

    // --- For those who write documents
    void read(const engine::Json& fields);
    LBUserDetail asStored() const;
    engine::Json changes() const;  // against the document
    void markStored(const engine::Json& fields);
    void adopt(const engine::Json& fields) { read(fields), markStored(fields); }  // they are in the document

  private:
    std::map<std::string, std::variant<std::string, bool, int>, std::less<>> copies_;  // those that aren't empty
    std::shared_ptr<const engine::Json> stored_;
};
