// Two small helpers for features that hand out boosters by themselves: one adds to a booster's balance, the other lets
// the pictures of claimed cards jump to one place. None does.
#pragma once
#include <vector>

#include "core/engine.h"

namespace engine {
class Picture;
}

struct RewardUtils {
    static void AddInBoosterDataByID(int rewardType, int amount);  // from the magic dish to double coins
};

class BoosterCollectController : public Component {
  public:
    Ref<Node> targetTransform;
    float animationDuration = .7f;
    void PlayClaimAnimation(const std::vector<Ref<Picture>>& cards);
};
