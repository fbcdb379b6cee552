/*
 * Works out how much a reward gives, asking the remote configuration for timed boosters, and
 * writes it as text.
 */
#include "core/state/reward.h"

#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"

int RewardDataType::granted() const {
    return IsInifiniteType() ? GameUtilities::GetRemoteConfigRewardAmount(remoteConfigType, Amount) : Amount;
}
std::string RewardDataType::GetAmountString() const {
    return std::to_string(granted()) + (IsInifiniteType() ? words(" min") : "");
}
