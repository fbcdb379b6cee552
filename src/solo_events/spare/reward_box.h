// A reward box for the small events: it drops onto the darkened screen, a tap lets up to three rewards jump out, and
// another sends them to the top bar. It only shows them; whoever calls it has banked them.
//
//     copyTemplate("MiniEvents/RewardBox")->need<EventRewardBoxManager>().SetRewardInformation(box, rewards);
#pragma once
#include <array>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "platform/draw/draw.h"

namespace engine {
class Label;
}

struct RewardInfo {
    RewardType rewardType;
    int quantity;
};

class EventsBoxSkeltetonController : public Component {
  public:
    float WaitTimeTillBoxOpen = 1.5f;
    void InitializeBox(RewardBoxType type);  // it falls, and then idles
    void OpenBox();
    void FadeOut();
    void ResetBox();

  private:
    std::string picture_;
};

class EventReward : public Component {
  public:
    Ref<Picture> image;
    Ref<Label> text;
    Vec2 pos;  // where it lands
    RewardType rewardType{};

    void SetReward(const RewardInfo& reward, Vec2 from);
    void GetOutFromBox();
    void ReachAtCollection();
    void ResetReward() { node().setActive(false); }
};

class EventRewardBoxManager : public First<EventRewardBoxManager> {
  public:
    enum class ScreenButton { None, TapToOpen, TapToClaim };
    Ref<Graphic> blackBG;
    Ref<Node> screenButton;
    Ref<Label> prompt;
    Ref<EventsBoxSkeltetonController> box;
    std::array<Ref<EventReward>, 3> eventRewards;
    ScreenButton screenButtonStatus = ScreenButton::None;

    void SetRewardInformation(RewardBoxType type, const std::vector<RewardInfo>& rewards);  // the first three
    void ScreenButtonAction();
    void OpenBox();
    void ClaimReward();
    void ShowBlackBG(bool shown);

  private:
    Routine fall();
    Routine open();
    Routine leave();
    size_t rewardCount = 0;
};
