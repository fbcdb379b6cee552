// The popup that shows a hand-out of the reward pipeline: a red chest or a delivery box drops in, the player taps it,
// the rewards jump out and fly to the balances.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw.h"
#include "shell/rewards/reward.h"
#include "shop/ads_provider.h"

struct RewardHandOut;
namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

class RedChestGifter : public Component, public IAdRewardProvider {
  public:
    // One reward of the row.
    struct Slot {
        Ref<Node> parent, landing;
        Ref<Picture> image, infinity;
        Ref<Label> amount;
    };
    std::vector<Slot> slots;
    Ref<Node> RewardParent, NewPositionsParent;  // of the slots and of the places where they land
    Ref<Animator> chest;                         // or the delivery box
    Ref<Picture> chestClosed, chestOpened;
    Ref<Particles> TresureyBoom;
    Ref<Graphic> BlackPanel;
    Ref<Group> canvasGroup;
    Ref<Node> HeaderObj, rays;
    Ref<Label> WelcomeBackText;
    Ref<Button> TapToOpenButton, ClaimButton, ClaimWithAdAmountButton;
    Ref<Group> ClaimButtonParent;

    RewardBoxType CurrentRewardBoxType = RewardBoxType::None;
    std::vector<RewardDataType> CollectedRewardsList;  // shown; an advertisement doubles them
    int rewardCount = 0;                               // of them in the row
    bool IsRewardGiftCollected = false, isClaimClick = false;

    void SetAccordingRewardSpriteController(std::shared_ptr<RewardHandOut> handOut);
    void OpenClick();
    void ClaimReward();
    void ClaimWithWatchAdRewards() { WatchAds(); }
    void WatchAds() override;
    void GiveAdWatchReward() override { WatchAdsSuccess(); }
    void WatchAdsSuccess();
    const std::vector<RewardDataType>& GetRewardEntryForWatchAds() const { return CollectedRewardsList; }

    void onDestroy() override;

  private:
    std::shared_ptr<RewardHandOut> handOut_;
};
