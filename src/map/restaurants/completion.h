// Praises the player for a completed restaurant, and pays for it: twice after an advertisement.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"
#include "platform/draw/draw.h"
#include "shop/ads_provider.h"

class FinishedScene;
class PopOpenCloseAnim;
namespace engine {
class Button;
class Label;
}  // namespace engine

class TruckCompleteNewScript : public Single<TruckCompleteNewScript>, public IAdRewardProvider {
  public:
    struct TruckRewardClass {
        Ref<Node> ParentObj;
        Ref<Label> AmountText;
    };
    std::vector<RewardDataType> rewardList;
    std::vector<TruckRewardClass> RewardUiList;  // one for each reward
    bool IsClaimClicked = false, isWatchAdClick = false, watchAdSucess = false, isSaveOnce = false;
    std::function<void()> TrukCompleteCallback;

    Ref<PopOpenCloseAnim> popup;
    Ref<Button> ClaimButton, WatchAdClaimButton;
    Ref<FinishedScene> scene;  // while it is open
    Ref<Node> column;          // all that stands in front of the scene

    // The one before the newest; `closed` follows at once if the player has been paid for it.
    void Open(std::function<void()> closed);
    void ClaimClick();
    void WatchAdClick();
    void WatchAds() override;
    void GiveAdWatchReward() override;
    bool SaveRewards();
    std::vector<RewardDataType> GetDoubleReward() const;

    void onQuit() override;

  private:
    void collect();
    void showCollected(bool isPaid);
    Routine closeSoon();
};
