/*
 * Turns a JSON object of reward names and amounts into a list, one record for each member.
 */
#include "core/state/reward_lists.h"

#include "core/enum_names.h"
#include "platform/json.h"

Rewards readRewards(const Json& amounts) {
    Rewards rewards;
    for (auto& [kind, amount] : amounts.items())
        rewards.push_back({memberNamed<RewardType>(kind).value(), amount.get<int>()});
    if (rewards.empty()) throw std::invalid_argument("a list of rewards is empty");
    return rewards;
}
