// The saved values that the cloud doesn't get. Those of the device stay when another account signs in on it, the others
// go with the player. `*` stands for any letters. Nothing that was bought, won or claimed belongs here.
#include "accounts/saved_keys.h"
#include "core/save/save_keys.h"

const std::vector<std::string>& SavedKey::ofDevice() {
    static const std::vector<std::string> keys = {DBKeys::MusicVolume,
                                                  DBKeys::SoundVolume,
                                                  DBKeys::Notification,
                                                  DBKeys::Hint,
                                                  DBKeys::MultiLagSelect,
                                                  "Language",
                                                  "FirstMulti",
                                                  DBKeys::NotificationAllowedLevel,
                                                  DBKeys::isLocalNotificationSet,
                                                  DBKeys::Country,
                                                  DBKeys::TwoLetterISORegionName,
                                                  DBKeys::IsTier1Country,
                                                  "ClockStatus",
                                                  "lastUpdateVersion",
                                                  "ReDownloadKey",
                                                  "BuilupEventUpdateVersion",
                                                  DBKeys::IsNewFormat,
                                                  DBKeys::UserUniqueIDForDataSave,
                                                  DBKeys::EmailEntrysForDBDocument,
                                                  "CloudOfUserID",
                                                  "LoginOfSave",
                                                  "SavesPutAside",
                                                  DBKeys::AdToggle,
                                                  "BankedOrders"};  // which the store may bring again
    return keys;
}

static constexpr const char* ofPlayer[] = {
    // Who is signed in, what the cloud was told, and how the player stands among those it knows
    "Google", "Apple", "Facebook", "AppleUserId", "Login_UserID", "LoggedInDate", "FBDisplayName", "ProfilePicURL",
    "GoogleProfileUrl", "IsSelectFBPhoto", "CurrentUser_TeamID", "TeamIconKey", "InboxLivesKey", "SeenTeamRemoval",
    "KnownInCloud", "PendingDataDeletion", "CloudPayments", "seasonPassTeamGiftOwed*", "*OfflinePrefix", "OwedRewards",
    "HeartHelpsLocalDB", "WonUsers_Percentage",
    // The restaurants' records, which have documents and a merge of their own
    "TruckLevels_*", "TruckUpgrades_*", "*TruckUnlockMissMatchedSuffix",
    // What the makers are told
    "UpdateVersionString*", "TC_*", "*AdsOfflineSavedData", "AdsOfflineLastSavedLevel", "TestDocEventsDataKey",
    "All_EventDataKey", "Step_*", "Sub_Step_*", "isAdShowedKey", "currentUpgradeCoinKey", "currentUpgradeGemKey",
    "AdWordEvent", "TotalCoinSpentOnUpgrade", "TotalGemsSpentOnUpgrade", "TotalGameOpenedDayCount", "TotalPlayedLevel",
    "StarCount",
    // The time that is played on this device, and what has been paid for it
    "MinPlayTimeKey", "MaxPlayTimeKey", "LastPlayTimeKey", "PlayTime*",
    // Clocks: candies that cook here, offers and advertisements
    "*CandyStore", "CandyTimer", "CandyClaimReady", "RateUsShowTime", "GameFailedCounterSpecailOffer",
    "FullScreenAdsCounter", "StarterPack*", "LatestRewardDay", "LastGameOpenedDay", "LastSeenDay", "DaysPutAside",
    "AskTeamMate_Timer*",
    // Help after a failure on this device, and the reminder that was tapped here
    "AdsChoosenBooster", "LastFailedPlayedLevel", "LastClickNotificationId",
    // What was done here for the team quest, until the player's record has it
    "TeamQuestDeeds",
    // The events' calendar, and what has opened by itself
    "*_EndDay", "*_EndDate", "*_EndWeekDay", "*_EventInterval", "*_IsOpenOnce", "*_IsResetInCurrentInterval",
    "*_StartDate", "*_StartWeekDay", "*_StartTime", "*_UnlockedAt", "*_UnlockedType", "*_TimerType", "*_Rank",
    "IsCurretlyRunning*", "IsCurrentlyRunning*", "*ActiveStatus", "ActiveHarvesType", "ActiveDishSubHarvestType",
    "BoosterRushGameplayKey", "SeasonPassDataKey", "seasonPassDataModified", "LastUnlockedLevelAtStartEvent",
    "LastAutoOpenDay*", "*AutoOpenedDay", "*AutoOpenOnce", "ChefFortuneEventBoardLastSetDate",
    // Put aside because it was damaged
    "*_Damaged",
    // Where an event's picture stood when it was last seen, and what is new on this day
    "*SeenProgress", "*SeenCount", "WeeklyHuntIsNew", "IsNewsFeedNotificationAvailable", "ComeBackTutorialShownAtTime",
    // How the game began here
    "FirstCheck", "MoveToDustbinMode", "IsFreshGameInstalled", "IsOpenOnce_InGamePlayScene",
    // Of spare parts
    "IsRatusDone", "LastOpenStarterPack"};

static bool fits(std::string_view pattern, std::string_view key) {
    const size_t star = pattern.find('*');
    if (star == pattern.npos) return pattern == key;
    const std::string_view end = pattern.substr(star + 1);
    return key.size() >= star + end.size() && key.starts_with(pattern.substr(0, star)) && key.ends_with(end);
}

bool SavedKey::hasRow(const std::string& key) {
    auto covers = [&](std::string_view pattern) { return fits(pattern, key); };
    return find(key) || std::ranges::any_of(ofDevice(), covers) || std::ranges::any_of(ofPlayer, covers);
}
