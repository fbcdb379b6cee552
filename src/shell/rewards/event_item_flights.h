// Where the items that a level earned for running events land on the map: the buttons of these events.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"

namespace engine {
class Particles;
}

struct RewardMoveOnLevelScene {
    Ref<Node> EndPos;
    Ref<Particles> BoomParticle;  // may be none
    std::vector<RewardType> rewardTypes;
};

class EventButtonContainer : public Single<EventButtonContainer> {
  public:
    Ref<Node> EventRewardCollectStartPos;
    std::vector<RewardMoveOnLevelScene> rewardMoveOnLevelScenes;

    // Of the first place that takes this kind, else the first one; none when there are no places.
    const RewardMoveOnLevelScene* GetEndPosAndBoomParticle(RewardType type) const;
    bool HasCollectorAvailable(const std::vector<RewardType>& kinds) const;  // some of them have a place

    void onStart() override;  // keys fly to the map's counter; features add the places of their own

  private:
    const RewardMoveOnLevelScene* placeOf(RewardType type) const;
};
