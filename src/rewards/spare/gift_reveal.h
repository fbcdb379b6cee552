// A box that any scene can place (the template "Rewards/GiftReveal"): it arrives, opens at a tap, shows the gifts that
// were paid into it, and at a second tap sends them to the balances. No feature uses it at present.
#pragma once
#include <array>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

class GiftsController : public Single<GiftsController> {
  public:
    static constexpr std::array GiftTypeAndAmount{RewardType::Coin,
                                                  RewardType::Diamond,
                                                  RewardType::MagicBooster,
                                                  RewardType::InstaCook,
                                                  RewardType::InstaServe,
                                                  RewardType::NoBurn,
                                                  RewardType::TwoXCoin,
                                                  RewardType::CandyBooster,
                                                  RewardType::ExtraChanceCustomer,
                                                  RewardType::ExtraChanceTime,
                                                  RewardType::ExtraChanceThreeConstraint};
    static constexpr int firstBooster = 2;
    static constexpr std::array Dishtargets{400, 300, 200, 300}, DishAmounts{7, 5, 4, 5};

    std::vector<RewardDataType> gifts;                      // paid, and to be shown
    std::array<bool, GiftTypeAndAmount.size()> IsIncluded;  // in what is drawn
    int FixValue = -1;                                      // an index that isn't drawn again
    bool IsGiftCollected = false;
    Ref<Animator> GiftAnimator;
    Ref<Label> TaptoClaimTxt;

    // Adds different indices of GiftTypeAndAmount until there are `count`, or none is left.
    void GenerateRandomGiftIndexes(std::vector<int>& indices, int count) const;
    void Reward(int index);
    // A signature dish while their event runs and wants one, else a booster. Returns the dish or the booster's index.
    int CheckEventsForReward();
    void TaptoContinue();

    GiftsController() { IsIncluded.fill(true); }
    void onEnable() override;
    void onDisable() override;

  private:
    void give(RewardDataType gift);
    Routine sendGifts();
    Ref<Node> shelf_;
    RoutineHandle sending_;
};
