// Turns every feature's rewards into a popup and banks them. Not there yet.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "shell/rewards/reward.h"

enum class RewardBoxType { None };

class RewardSpriteController : public Component {
  public:
    static inline Ref<RewardSpriteController> instance;
    static inline bool wantToAddKeyInTick = false;  // a key was won: it flies into the map's counter
    int GetBoosterUnlockedAt(RewardType) const { return 0; }
    std::string GetRewardSprite(RewardType) const { return {}; }
    void GenerateSpecificReward(RewardBoxType, RewardDataType, bool, std::function<void(bool)> collected, bool,
                                const std::string&, bool, const std::string&) {
        collected(true);
    }
    void TickMoveTickMoveAnimActivate(std::function<void()> over) { over(); }
};
