// Shows what the player has just received, without banking anything: a panel with the rewards and a button to go on,
// and a shopping cart into which the purchases jump.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "platform/draw.h"
#include "shell/rewards/reward.h"

class ObjectsPopInUIAnimation;
class ImageFadeInAnimation;
namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

class CommonSummaryAnimationView : public Component {
  public:
    static inline Ref<CommonSummaryAnimationView> Instance;
    Ref<Label> messageText;
    Ref<Node> panelParentRect, topParent, rewardsParent, bottomParent;
    Ref<Button> continueButton;
    Ref<Graphic> bgImage;
    Ref<ObjectsPopInUIAnimation> objectsPopInAnimation;
    Ref<ImageFadeInAnimation> imageFadeInAnimation;
    std::function<void()> actionToCallOnAnimationOver;

    void OnShowRewardCollectionSummary(const std::string& message, const std::vector<RewardDataType>& rewards,
                                       std::function<void()> action);
    void OnTapToContinueButtonClick();

    void onWake() override { Instance = this; }
};

class CommonPurchaseCartAnimation : public Component {
  public:
    Ref<Node> mainParent;
    Ref<Animator> cartAnimator;
    std::vector<Ref<Node>> points;  // where the purchases land in the cart
    std::function<void()> actionToCallOnAnimationOver;

    void OnStartAnimation(const std::vector<RewardDataType>& rewards, std::function<void()> action);
    void OnPlayAnimation();
    void OnAnimationOver();

  private:
    Routine collectItems();
    std::vector<Ref<Node>> items_;
};

class CommonPurchaseCardAnimationGenerator : public Component {
  public:
    static inline Ref<CommonPurchaseCardAnimationGenerator> Instance;
    static constexpr const char* cartAnimationsPrefab = "UI/PurchaseCart";
    void OnPlayAnimations(const std::vector<RewardDataType>& rewards, std::function<void()> action);
    void onWake() override { Instance = this; }
};
