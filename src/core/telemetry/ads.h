// Every advertisement that paid its reward. They gather in a list, which is filed under a range of levels ("12_15")
// whenever the player has completed a new highest one.
#pragma once
#include "core/state/ad_placements.h"
#include "core/telemetry/writer.h"

struct RewardDataType;

struct TestDocEntryAdsDoc {
    static void AddRegistryOfWatchAdSucess(WatchAdTypes placement, const std::string& grantedRewards);
    static void AddRegistryOfWatchAdSucess(WatchAdTypes placement, const std::vector<RewardDataType>& rewards);
};

struct WatchAdsDataCollect {
    struct Pass {
        TelemetryRecords filed;  // all that wait, by range
        size_t entries;          // of the current list
        int completedLevel;
    };
    static void InitOfflineSavedData();
    static void ClearOnDeleteData();
    static std::string GetRewardString(const std::vector<RewardDataType>& rewards);  // "{(Coin-100),(Diamond-5)}"
    static bool IsWriteAvailable();
    static Pass SaveAdsDataToOffline();
    static void RegisterAndClearOfflineLastSavedInfo(const Pass& sent);
};
