// Shows for a moment what a chest or a prize holds, beside its icon.
#pragma once
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"

struct CommonRewardPop {
    enum SetAnchor { Top, Bottom, Left, Right };  // the side that points at the icon
};

struct RewardPopController {
    // Nothing while there is a bubble already.
    static void ViewRewardsInfo(std::vector<RewardDataType> rewards, const Node& icon, CommonRewardPop::SetAnchor side);
};
