/*
 * Records watched advertisements on the device and hands them out in batches for sending. Each
 * success joins a current list; SaveAdsDataToOffline files that list under the range of levels it
 * covers and returns everything filed as a Pass. Once the pass is sent,
 * RegisterAndClearOfflineLastSavedInfo removes just what it held. Both lists live in SPrefs as
 * JSON and are read anew in each step.
 */
#include "core/telemetry/ads.h"

#include "core/enum_names.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/state/ad_placements.h"
#include "core/state/play_state.h"
#include "core/telemetry/records.h"

using namespace collecting;

namespace {

constexpr const char *AdsOfflineSavedData = "AdsOfflineSavedData", *AllAdsOfflineSavedData = "AllAdsOfflineSavedData",
                     *AdsOfflineLastSavedLevel = "AdsOfflineLastSavedLevel",
                     *LastSavedVersion_WatchAd = "LastSavedVersion_WatchAd";

// The member names are the JSON keys, so renaming one loses it in saved entries. The order matters
// too: a new entry is filled by position up to IsTester, and the rest keep their defaults.
struct SignleWatchAdStructure {
    std::string WatchAd_Name;
    int Level_No = 0, Sub_Level_No = 0;
    std::string Version, Date, Rewards_Granted;
    bool IsTester = false, Video_ads_available = true, Video_ads_started = true, Video_ads_watch = true;
    int WatchAdCtr = 1;
};
struct WatchAdsStructure {
    std::vector<SignleWatchAdStructure> list;
};
JSON_FIELDS(SignleWatchAdStructure, WatchAd_Name, Level_No, Sub_Level_No, Version, Date, Video_ads_available,
            Video_ads_started, Video_ads_watch, Rewards_Granted, WatchAdCtr, IsTester)
JSON_FIELDS(WatchAdsStructure, list)

using Filed = std::map<std::string, WatchAdsStructure>;

int completedLevel() { return SPrefs::GetInt(DBKeys::LastHighestLevelCompleted); }

}  // namespace

void TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes placement, const std::string& grantedRewards) {
    if (placement == WatchAdTypes::None || !AlwaysAliveScript::instance) return;
    auto current = stored<WatchAdsStructure>(AdsOfflineSavedData);
    // A full list takes no more entries until a pass has been registered or the data is cleared.
    if (current.list.size() >= MaxDocCount) return;
    auto play = AlwaysAliveScript::instance->GetCurrentLevel();
    SignleWatchAdStructure ad{std::string(nameOf(placement)),
                              play.level,
                              play.subLevel,
                              Device::appVersion(),
                              GameUtilities::GetDataEntryDateStringOnly(),
                              grantedRewards,
                              CheckQOR_STORE::IsTester()};
    // Those of one placement and sub-level all read as the first.
    auto first = std::ranges::find_if(current.list, [&](auto& it) {
        return it.WatchAd_Name == ad.WatchAd_Name && it.Level_No == ad.Level_No && it.Sub_Level_No == ad.Sub_Level_No;
    });
    // Copied out of the list before push_back, which may move the elements that first points into.
    if (first != current.list.end()) ad = *first;
    current.list.push_back(ad);
    SPrefs::SetString(AdsOfflineSavedData, jsonText(current));
}

void TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes placement,
                                                    const std::vector<RewardDataType>& rewards) {
    AddRegistryOfWatchAdSucess(placement, WatchAdsDataCollect::GetRewardString(rewards));
}

std::string WatchAdsDataCollect::GetRewardString(const std::vector<RewardDataType>& rewards) {
    std::string all;
    // Coin 200 and NoBurn 1 give "{(Coin-200),(NoBurn-1)}", and no rewards give "{}". The amount
    // is the record's own, not granted().
    for (const RewardDataType& it : rewards)
        all += (all.empty() ? "(" : ",(") + std::string(nameOf(it.rewardType)) + "-" + std::to_string(it.Amount) + ")";
    return "{" + all + "}";
}

void WatchAdsDataCollect::InitOfflineSavedData() {
    // A list of exactly MaxDocCount is still kept; only a longer one is dropped, and the filed
    // ones go with it.
    if (isNewVersion(LastSavedVersion_WatchAd) ||
        stored<WatchAdsStructure>(AdsOfflineSavedData).list.size() > MaxDocCount)
        ClearOnDeleteData();
}

void WatchAdsDataCollect::ClearOnDeleteData() {
    SPrefs::DeleteKey(AdsOfflineSavedData);
    SPrefs::DeleteKey(AllAdsOfflineSavedData);
}

// True once a level has been completed beyond the one noted at the last registered pass.
bool WatchAdsDataCollect::IsWriteAvailable() { return completedLevel() > SPrefs::GetInt(AdsOfflineLastSavedLevel); }

WatchAdsDataCollect::Pass WatchAdsDataCollect::SaveAdsDataToOffline() {
    auto current = stored<WatchAdsStructure>(AdsOfflineSavedData);
    auto filed = stored<Filed>(AllAdsOfflineSavedData);
    if (!current.list.empty() && filed.size() < MaxDocCount) {
        // Last noted at level 12 and now at 15, the entries are filed under "12_15". A repeat at
        // the same levels overwrites that key instead of adding another.
        filed[std::to_string(SPrefs::GetInt(AdsOfflineLastSavedLevel)) + "_" + std::to_string(completedLevel())] =
            current;
        SPrefs::SetString(AllAdsOfflineSavedData, jsonText(filed));
    }
    // The current list stays in the save for now. Its size and the completed level are noted, so
    // that registering can tell what belonged to this pass from what came later.
    Pass pass{{}, current.list.size(), completedLevel()};
    for (auto& [range, ads] : filed) pass.filed.emplace_back(range, jsonText(ads));
    return pass;
}

void WatchAdsDataCollect::RegisterAndClearOfflineLastSavedInfo(const Pass& sent) {
    auto current = stored<WatchAdsStructure>(AdsOfflineSavedData);
    auto filed = stored<Filed>(AllAdsOfflineSavedData);
    // New entries join at the back, so those sent are at the front: with 5 sent and 7 stored, the
    // last 2 stay. The minimum covers a list that was cleared in the meantime.
    current.list.erase(current.list.begin(), current.list.begin() + long(std::min(sent.entries, current.list.size())));
    for (auto& [range, text] : sent.filed) filed.erase(range);
    // Both keys go first and return only with something left, so no empty lists are saved.
    ClearOnDeleteData();
    if (!current.list.empty()) SPrefs::SetString(AdsOfflineSavedData, jsonText(current));
    if (!filed.empty()) SPrefs::SetString(AllAdsOfflineSavedData, jsonText(filed));
    // The level comes from the pass, not from now; one completed during sending still makes
    // IsWriteAvailable() true.
    SPrefs::SetInt(AdsOfflineLastSavedLevel, sent.completedLevel);
}
