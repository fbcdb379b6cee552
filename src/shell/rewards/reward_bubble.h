// A small bubble with the rewards that a chest or a prize holds. It shows itself beside the tapped icon for a moment.
#pragma once
#include <vector>

#include "core/engine.h"
#include "shell/rewards/reward.h"

class CommonRewardPop : public Component {
  public:
    enum SetAnchor { Top, Bottom, Left, Right };  // the side that points at the icon
    Ref<Node> MainParent, RewardParent;
    std::vector<Ref<Node>> Positions;  // the arrow of each side
    float Min_X_Size = 150, Max_X_Size = 650;

    void SetRewards(const std::vector<RewardDataType>& rewards, SetAnchor side);
    float widthFor(size_t rewards) const;
};

class RewardPopController : public Component {
  public:
    static inline Ref<RewardPopController> instance;
    static constexpr const char* CommonRewardPopPrefab = "UI/RewardBubble";
    Ref<Node> cloneView;  // the bubble while it is there

    void ViewRewardsInfo(const std::vector<RewardDataType>& rewards, Node& icon, CommonRewardPop::SetAnchor side);

    void onWake() override { instance = this; }
};
