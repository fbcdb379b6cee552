#include "core/state/reward.h"

#include "core/services/utilities.h"

int RewardDataType::granted() const {
    return IsInifiniteType() ? GameUtilities::GetRemoteConfigRewardAmount(remoteConfigType, Amount) : Amount;
}
std::string RewardDataType::GetAmountString() const {
    return std::to_string(granted()) + (IsInifiniteType() ? " min" : "");
}
