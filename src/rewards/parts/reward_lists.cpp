/*
 * Reads goods from JSON and throws on an empty list, so callers get at least one reward.
 */
#include "rewards/parts/reward_lists.h"

#include "shop/parts.h"

Rewards readRewards(const Json& amounts) {
    Rewards rewards = readGoods(amounts);
    if (rewards.empty()) throw std::invalid_argument("a list of rewards is empty");
    return rewards;
}
