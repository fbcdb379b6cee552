// What players were given, and for which event or advertisement, for the makers to balance the game. Not written yet.
#pragma once
#include <string>
#include <vector>

#include "shell/rewards/reward.h"
#include "shop/ads_provider.h"

struct GameEventsDataCollect {
    static void AddEventRewardData(const std::string& /*event*/, const std::vector<RewardDataType>&,
                                   const std::string& /*appVersion*/, const std::string& /*date*/,
                                   const std::string& /*grantedText*/) {}
};
struct TestDocEntryAdsDoc {
    static void AddRegistryOfWatchAdSucess(WatchAdTypes, const std::vector<RewardDataType>&) {}
};
