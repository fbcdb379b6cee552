// Rewards as the tables under assets/rewards write them, {"Coin": 200, "NoBurn": 1}, and a draw among candidates.
#pragma once
#include <optional>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "platform/json_fwd.h"

using Rewards = std::vector<RewardDataType>;

Rewards readRewards(const Json& amounts);  // throws on an unknown kind, and when there is none

// One of them at random; none when there are no candidates.
template <class T>
std::optional<T> drawOne(const std::vector<T>& candidates) {
    if (candidates.empty()) return {};
    return candidates[size_t(randomInt(0, int(candidates.size())))];
}
