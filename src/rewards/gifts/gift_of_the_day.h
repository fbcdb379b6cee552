// The free booster in the shop: one a day, drawn among those that the player has unlocked. It stays the same until it
// is collected.
#pragma once
#include <array>
#include <optional>

#include "core/engine.h"
#include "core/state/reward.h"

namespace engine {
class Button;
}

class DailyBoosterRewardController : public Single<DailyBoosterRewardController> {
  public:
    // The last one is never drawn: it stands in for a stored index that fits no other.
    static constexpr std::array BoosterAr{
        RewardType::MagicBooster, RewardType::CandyBooster,     RewardType::InstaServe, RewardType::InstaCook,
        RewardType::NoBurn,       RewardType::AutoServeBooster, RewardType::TwoXCoin};

    static bool CanCollectRewardToday();
    static std::optional<int> GetGenerateBoosterForReward();  // none when it is collected, or no booster is unlocked
    static RewardDataType GetReward(int index);
    void CollectTodaysReward();
};

// Its card, at least 140 x 260, which keeps itself up to date.
Node& addGiftOfTheDay(Node& parent, Vec2 at, Vec2 size);
