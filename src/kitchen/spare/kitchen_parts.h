// Parts that a kitchen, its boosters or its lessons could have: a tip that lies somewhere, the level of a locked
// booster, what a lesson could be told. None has them.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"

// A tip that lies somewhere: shown, it flies to the header.
class MoveCoins : public Component {
  public:
    explicit MoveCoins(int coins) : iGotTips(coins) {}
    int iGotTips;
    void onEnable() override;
};

// On the label of a locked booster: the level from which it can be used.
class BoosterLockedTextSetter : public Component {
  public:
    explicit BoosterLockedTextSetter(RewardType type) : rewardType(type) {}
    RewardType rewardType;
    void onStart() override;
};

// Was meant to show a recipe on a player's second day; the walk through a recipe does that (kitchen/aids/hint_hand.h).
class SecondDayHint : public Component {
  public:
    struct TruckHintData {
        int truckIndex = 0;
        std::string receipeID;
    } truckHintData;
    std::string startDate;
    void CheckIsSecondDay() {}
};

struct CustomerPos : Component {
    Ref<class CustomerMaster> CustomerMaster;
};

// Things of a scene by name, for whoever writes a lesson in code.
class TutorialReferences : public Component {
  public:
    enum class TutorialReferencePlace { NONE, MAP_SCENE, GAMEPLAY_SCENE, COMMON_CANVAS };
    struct TransformTutorialRef {
        std::string id;
        Ref<Node> transform;
        Signal<> event;
    };
    TutorialReferencePlace referencePlace{};
    std::vector<TransformTutorialRef> rectTransformTutorialRefs;
};
