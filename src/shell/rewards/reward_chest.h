// The popup that shows a hand-out of the reward pipeline: a red chest or a delivery box drops in, the player taps it,
// the rewards jump out and fly to the balances. All of it follows real time: rewards come in a paused level too.
#pragma once
#include <memory>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"
#include "shell/rewards/reward_card.h"

struct RewardHandOut;
namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

class RedChestGifter : public Component {
  public:
    std::vector<RewardCard> slots;
    Ref<Node> RewardParent;
    Ref<Animator> box;
    Ref<Picture> boxPicture;
    Ref<Node> BlackPanel, rays, header;  // the header is a ribbon
    Ref<Particles> TresureyBoom;
    Ref<Group> canvasGroup, ClaimButtonParent;
    Ref<Label> WelcomeBackText;
    Ref<Node> TapToOpenButton;
    Ref<Button> ClaimButton, ClaimWithAdAmountButton;

    std::vector<RewardDataType> CollectedRewardsList;  // shown; an advertisement doubles them
    bool IsRewardGiftCollected = false, isClaimClick = false;

    void SetAccordingRewardSpriteController(std::shared_ptr<RewardHandOut> handOut);
    void OpenClick();
    void ClaimReward();
    void WatchAds();
    void GiveAdWatchReward();

    void onDestroy() override;

  private:
    Routine show();
    Routine openBox();
    Routine showRewards();
    Routine flyOut();

    std::shared_ptr<RewardHandOut> handOut_;
    bool opened_ = false;
};
