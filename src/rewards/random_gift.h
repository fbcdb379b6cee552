// The gifts of a gift box: what they are and how much, and how they are paid. The box that comes with a new restaurant
// always holds coins, diamonds and an hour of unlimited lives; that of the daily tasks holds a booster.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw.h"
#include "shell/rewards/reward.h"
#include "shop/ads_provider.h"

namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

class RandomGiftGenerator : public Component, public IAdRewardProvider {
  public:
    static inline Ref<RandomGiftGenerator> Instance;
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

    struct Slot {
        Ref<Picture> image;
        Ref<Label> amount;
    };
    std::array<Slot, 3> GiftsHolder;
    std::vector<Ref<Button>> buttonsToDisabledAfterClick;
    Ref<Animator> GiftCollectAnimatorForDailyTask;
    int watchAdMultiplier = 2;
    PanelType GiftPanel = NewTruckUnlock;
    GiftType Gift = Default;                                  // of the daily tasks
    GiftType Gift1 = Coins, Gift2 = Diamonds, Gift3 = Timer;  // of a new restaurant
    bool IsClaimClicked = false, IsWatchAdClaimClicked = false, IsWatchAdClaimReward = false, hasClaimAvailable = false;

    int GetRewardAmountAsPerGift(GiftType gift, bool forWatchAd) const;
    void ClaimNewTruckUnlockReward();
    void CollectDailyTaskReward();
    void WatchAd();
    void WatchAds() override;
    void GiveAdWatchReward() override;

    void onWake() override;
    void onEnable() override;

  private:
    void GenerateGiftsForDailyTask();
    void show(bool forWatchAd);
    void pay(bool forWatchAd);
};
