// What is in a random box: the four covered plates of the plate game, or the mystery box. No kind comes twice.
#include "core/save/save_store.h"
#include "core/services/supplement.h"
#include "core/services/utilities.h"
#include "core/state/questions.h"
#include "shell/rewards/reward_pipeline.h"

// Random boxes state their amounts outright, so the configuration type is Default.
static RewardDataType one(RewardType type, int amount = 1) { return {type, amount, RewardConfigType::Default}; }

// One plate holds coins, one bad food and the others boosters from the pool. The pool has five
// entries and each is used once, so count must not exceed six, or seven when bad food is certain
// to be served.
static std::vector<RewardDataType> plates(int count, int badFood) {
    if (badFood == RewardSpriteController::anySlot) badFood = randomInt(0, count);
    // Draws from one slot fewer and steps over the bad food, so the two never share a plate. With
    // bad food at 2, a draw of 2 becomes 3, while 0 and 1 stay.
    int coins = randomInt(0, count - 1);
    if (coins >= badFood) ++coins;
    std::vector<RewardDataType> pool{
        one(RewardType::MagicBooster), one(RewardType::InstaServe), one(RewardType::NoBurnInfinite, randomInt(1, 3)),
        one(RewardType::InstaCookInfinite, randomInt(1, 3)), one(RewardType::AutoServeInfinite, randomInt(1, 3))};
    MyListSupplement::Shuffle(pool);

    // When the player is spared, the bad food's slot falls through to the last branch and gets a
    // booster.
    const bool safe = Questions::sparesBadFood();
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

static bool isIn(const std::vector<RewardDataType>& box, RewardType type) {
    return std::ranges::find(box, type, &RewardDataType::rewardType) != box.end();
}

// Picks among the boosters that the box lacks, so the box must not hold all of them yet.
static RewardDataType newBooster(const std::vector<RewardDataType>& box) {
    std::vector<RewardType> left;
    std::ranges::copy_if(RewardSpriteController::Boosters, std::back_inserter(left),
                         [&](RewardType type) { return !isIn(box, type); });
    return one(GameUtilities::GetRandomElement(left));
}

// Anything from the catalogue that players can keep, in the amount that suits its kind.
static RewardDataType newReward(const std::vector<RewardDataType>& box) {
    using enum RewardType;
    std::vector<GivenRewardNew> left;
    for (auto& entry : RewardSpritesData::get().RewardSprites) {
        const RewardType type = entry.rewardType;
        // The comparison relies on the order of the enum: it takes in everything from Coin up to
        // ExtraChanceThreeConstraint.
        const bool kept = type <= ExtraChanceThreeConstraint || type == AutoServeBooster || type == SpoonPass ||
                          type == HalloweenPass || type == NormalHeart;
        if (kept && !isIn(box, type)) left.push_back(entry);
    }
    const GivenRewardNew chosen = GameUtilities::GetRandomElement(left);
    const bool money = chosen.GiftType == giftType::CoinsAndDiamond;
    // Coins come by the tens, other money in small numbers, and anything else singly.
    return one(chosen.rewardType, !money ? 1 : chosen.rewardType == Coin ? randomInt(10, 100) : randomInt(1, 5));
}

// A box starts with a booster. Three items are booster, diamonds, booster; five are booster,
// money, 60 minutes of hearts and two more boosters; four are a booster and three draws from the
// catalogue.
static std::vector<RewardDataType> mysteryBox(int count) {
    std::vector<RewardDataType> box{newBooster({})};
    if (count == 3) box.push_back(one(RewardType::Diamond, randomInt(1, 5)));
    if (count == 5) {
        box.push_back(one(randomInt(0, 2) ? RewardType::Coin : RewardType::Diamond, randomInt(10, 50)));
        box.push_back(one(RewardType::InfiniteHeartTime, 60));
    }
    const bool onlyBoosters = count <= 3 || count == 5;
    while (int(box.size()) < count) box.push_back(onlyBoosters ? newBooster(box) : newReward(box));
    return box;
}

// The result is kept in RandomRewards and returned by reference, so the next call replaces what an
// earlier caller still refers to. The slot for bad food matters to the plate game alone.
const std::vector<RewardDataType>& RewardSpriteController::GetRandomRewardItems(int count, giftType gift,
                                                                                int badFoodSlot) {
    return RandomRewards = gift == giftType::PickPlate ? plates(count, badFoodSlot) : mysteryBox(count);
}
