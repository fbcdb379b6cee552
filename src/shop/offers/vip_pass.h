// The VIP pass: for a day, a week or a month from the midnight before its purchase, the player may collect its rewards
// once a day. All of its state is in the save; the three kinds stand in assets/store/offers.json.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "core/time/date_time.h"

struct VIPOfferData {
    std::string offerType;  // "DAILY", "WEEKLY", "MONTHLY"
    std::string product;    // its goods are paid once, at the purchase
    std::string Name, picture;
    int unlockAtLevel = 0, offerLastDays = 0, autoOpenPopUpInMinutes = 30;
    std::vector<RewardDataType> dailyRewards;
};

struct VIPOfferManager {
    static inline Signal<> onVIPOfferStateChanged;  // a pass began or ended, or a day's rewards were collected
    static void RaiseOnVIPOfferEventStateChanged() { onVIPOfferStateChanged(); }
    static const std::vector<VIPOfferData>& VIPOfferDataList();
    static const VIPOfferData* bought();  // none while no pass runs
    static bool IsVIPOfferPurchased() { return bought() != nullptr; }
    static DateTime offerPurchaseEndTime();
    static bool IsOfferVisible();

    static bool CanCollectTodayReward();
    static void OnTodayRewardCollect();
    static void CheckForVIPOfferTimeOver();

    // The note of an order that is to come without the first day's rewards.
    static constexpr const char* withoutFirstDay = "without the first day";
};
