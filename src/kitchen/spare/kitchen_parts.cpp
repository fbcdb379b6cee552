/*
 * Sends a shown tip to the header as a flying coin that pays on landing, and writes the unlocking
 * level on a booster's label.
 */
#include "kitchen/spare/kitchen_parts.h"

#include "core/text_sound/localised_text.h"
#include "kitchen/reward_flights.h"
#include "level/game_controller.h"
#include "platform/text/text.h"
#include "shell/rewards/reward_pipeline.h"

void MoveCoins::onEnable() {
    Node& coin = RewardFlights::instance->addFlyer("art/kitchen/coin_1", node().worldPosition());
    node().destroy();
    // This component goes with its node, so the landing takes the amount by copy.
    tween::moveWorld(coin, GameController::instance->TipCoinTarget->worldPosition(), .45f)
        .ease(Ease::linear)
        .real()
        .done([&coin, coins = iGotTips] { landCoins(coin, coins); });
}

void BoosterLockedTextSetter::onStart() {
    node().need<Label>().set(
        withValues(words("Level {0}"), {std::to_string(RewardSpriteController::GetBoosterUnlockedAt(rewardType))}));
}
