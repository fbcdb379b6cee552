// What is in a random box: the four covered plates of the plate game, or the mystery box. No kind comes twice.
#include "core/save/save_store.h"
#include "core/services/supplement.h"
#include "shell/rewards/reward_pipeline.h"
#include "solo_events/pick_plate.h"

static RewardDataType one(RewardType type, int amount = 1) { return {type, amount, RewardConfigType::Default}; }

static std::vector<RewardDataType> plates(int count, int badFood) {
    if (badFood == RewardSpriteController::anySlot) badFood = randomInt(0, count);
    int coins = randomInt(0, count - 1);
    if (coins >= badFood) ++coins;
    std::vector<RewardDataType> pool{
        one(RewardType::MagicBooster), one(RewardType::InstaServe), one(RewardType::NoBurnInfinite, randomInt(1, 3)),
        one(RewardType::InstaCookInfinite, randomInt(1, 3)), one(RewardType::AutoServeInfinite, randomInt(1, 3))};
    MyListSupplement::Shuffle(pool);

    auto& game = PickPlateEvent_PlayAreaController::instance;
    const bool safe = game && (game->LevelIncCounter == 1 || game->LevelIncCounter % 5 == 0 || game->IsPlayAgain ||
                               game->IsUsedDiamond);
    std::vector<RewardDataType> box;
    for (int i = 0; i < count; ++i) {
        if (i == coins) {
            box.push_back(one(RewardType::Coin, randomInt(10, 100)));
        } else if (i == badFood && !safe) {
            box.push_back(one(RewardType::BadFood, 0));
        } else {
            box.push_back(pool.back());
            pool.pop_back();
        }
    }
    return box;
}

// One booster, diamonds, then more boosters.
static std::vector<RewardDataType> mysteryBox(int count) {
    auto boosters = std::vector(RewardSpriteController::Boosters.begin(), RewardSpriteController::Boosters.end());
    MyListSupplement::Shuffle(boosters);
    std::vector<RewardDataType> box;
    for (int i = 0; i < std::min(count, int(boosters.size())); ++i) box.push_back(one(boosters[size_t(i)]));
    if (count > 2) box[1] = one(RewardType::Diamond, randomInt(1, 5));
    return box;
}

const std::vector<RewardDataType>& RewardSpriteController::GetRandomRewardItems(int count, giftType gift,
                                                                                int badFoodSlot) {
    return RandomRewards = gift == giftType::PickPlate ? plates(count, badFoodSlot) : mysteryBox(count);
}
