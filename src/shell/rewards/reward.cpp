/*
 * Writes an amount as plain digits, or as minutes for timed rewards.
 */
#include "shell/rewards/reward.h"

#include "core/services/utilities.h"

std::string RewardDataType::GetAmountString() const {
    if (!IsInifiniteType()) return std::to_string(Amount);
    return std::to_string(GameUtilities::GetRemoteConfigRewardAmount(remoteConfigType, Amount)) + " min";
}
