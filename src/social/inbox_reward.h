// A reward that came with a message in the inbox.
#pragma once
#include "shell/rewards/reward.h"

struct InboxRewardDataType {
    RewardType SelectRewardType{};
    int Amount = 0;
};
