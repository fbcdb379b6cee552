#include "shell/rewards/reward_pipeline.h"

void RewardSpriteController::GenerateSpecificReward(RewardBoxType, RewardDataType, bool,
                                                    std::function<void(bool)> collected, bool, const std::string&, bool,
                                                    const std::string&) {
    if (collected) collected(true);
}
void RewardSpriteController::TickMoveTickMoveAnimActivate(std::function<void()> action) { action(); }
void RewardSpriteController::onWake() {}
void RewardSpriteController::onStart() {}
void RewardSpriteController::onPause(bool) {}
void RewardSpriteController::onDestroy() {}
