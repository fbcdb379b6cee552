// What a gift box holds, and how it is paid: with a new restaurant always coins, diamonds and an hour of unlimited
// lives, with the daily tasks one kind of booster. The first can be had once for nothing and once more, doubled, for an
// advertisement.
#pragma once
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "shop/ads_provider.h"

class RandomGiftGenerator : public First<RandomGiftGenerator>, public IAdRewardProvider {
  public:
    enum GiftType {
        Default,
        MagicBooster,
        InstaServeBooster,
        NoBurn,
        TwoX,
        InstaCook,
        Diamonds,
        Coins,
        CandyBooster,
        Timer  // minutes of unlimited lives
    };
    enum PanelType { DailyReward, NewTruckUnlock };

    static constexpr const char* owedKey = "NewRestaurantGiftOwed";        // until it is claimed
    static constexpr const char* claimedKey = "NewRestaurantGiftClaimed";  // the restaurant that last brought one
    static constexpr const char* doubledKey = "NewRestaurantGiftDoubled";  // the last restaurant with its advertisement
    static bool isOwed();

    PanelType GiftPanel = NewTruckUnlock;
    std::vector<GiftType> Gifts;  // chosen when its node is switched on
    int watchAdMultiplier = 2;
    bool IsClaimClicked = false, IsWatchAdClaimReward = false;
    bool IsWatchAdClaimClicked = false;  // the advertisement is on its way: no claim slips in
    Signal<> paid;

    int GetRewardAmountAsPerGift(GiftType gift, bool forWatchAd) const;
    std::vector<RewardDataType> rewards(bool forWatchAd) const;
    bool canDouble() const;
    void ClaimNewTruckUnlockReward();
    void CollectDailyTaskReward();
    void WatchAds() override;
    void GiveAdWatchReward() override;

    void onEnable() override;
};
