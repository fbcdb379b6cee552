// Turns every feature's rewards into a popup and banks them. Not there yet.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "shell/rewards/reward.h"

class RewardSpriteController : public Component {
  public:
    static inline Ref<RewardSpriteController> instance;
    std::string GetRewardSprite(RewardType) const { return {}; }
    void TickMoveTickMoveAnimActivate(std::function<void()> over) { over(); }
};
