// Shows what the player has just received, without banking anything: a panel with the rewards and a button to go on,
// and a shopping cart into which the purchases jump.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw/draw.h"
#include "shell/rewards/reward_card.h"

class ObjectsPopInUIAnimation;
class ImageFadeInAnimation;
namespace engine {
class Button;
class Label;
}  // namespace engine

class CommonSummaryAnimationView : public Single<CommonSummaryAnimationView> {
  public:
    Ref<Node> panelParentRect, rewardsParent;
    Ref<Label> messageText;
    Ref<Button> continueButton;
    Ref<Graphic> bgImage;
    Ref<ObjectsPopInUIAnimation> objectsPopInAnimation;
    Ref<ImageFadeInAnimation> imageFadeInAnimation;
    std::function<void()> actionToCallOnAnimationOver;

    // The message is shown as it stands.
    void OnShowRewardCollectionSummary(const std::string& message, const std::vector<RewardDataType>& rewards,
                                       std::function<void()> action);
    void OnTapToContinueButtonClick();
};

// One cart with its purchases; it is gone when it has driven off.
class CommonPurchaseCartAnimation : public Component {
  public:
    void OnStartAnimation(const std::vector<RewardDataType>& rewards, std::function<void()> action);

  private:
    Routine play(std::vector<RewardDataType> rewards, std::function<void()> action);
};
class CommonPurchaseCardAnimationGenerator : public Single<CommonPurchaseCardAnimationGenerator> {
  public:
    void OnPlayAnimations(const std::vector<RewardDataType>& rewards, std::function<void()> action) {
        node().add("Cart").attach<CommonPurchaseCartAnimation>().OnStartAnimation(rewards, std::move(action));
    }
};
