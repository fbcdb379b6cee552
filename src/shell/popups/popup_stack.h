// Keeps one popup on the screen at a time. Opening one sends the one before it away until the new one closes; while a
// reward is handed out new popups wait.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "core/engine.h"

class ICommonPopUp;

class CommonPopUpOpener : public First<CommonPopUpOpener> {
  public:
    std::vector<Ref<ICommonPopUp>> popUpQueues;  // the last one is to be seen
    // A hand-out of rewards, which calls OnRewardGiveActionComplete when it is over.
    using RewardGiveAction = std::shared_ptr<std::function<void()>>;
    std::vector<RewardGiveAction> rewardGivePopUpQueues;
    Ref<ICommonPopUp> currentActivePopUp;
    RewardGiveAction currentActiveRewardGiveAction;

    void AddPopUpInOpenQueue(ICommonPopUp& popup);
    void ClosePopUp(ICommonPopUp* popup = nullptr);
    void TryOpenLastQueue();
    void GiveRewardsWithPanel(std::function<void()> action);
    void OnRewardGiveActionComplete();
    void RemoveAll();

    void onWake() override;
    void onEnable() override;
    void onDisable() override;

  private:
    void forgetScene();
    Subscriptions listening_;
};
