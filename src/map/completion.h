// Praises the player for a completed restaurant and pays for it, twice after an advertisement.
#pragma once
#include <functional>
#include <vector>

#include "core/engine.h"
#include "platform/draw.h"
#include "shell/rewards/reward.h"
#include "shop/ads_provider.h"

// Declares the panel shown when a restaurant is complete, with its rewards, its two claim buttons
// and its link to advertisements. It takes the role of a reward provider, so the advertisement
// side can reach it through WatchAds and GiveAdWatchReward alone. The forward declarations keep
// this header light; code that uses the popup, button or label themselves must include their
// headers.
class OtherPopup;
namespace engine {
class Button;
class Label;
}  // namespace engine

class TruckCompleteNewScript : public Component, public IAdRewardProvider {
  public:
    static inline Ref<TruckCompleteNewScript> instance;
    // The scene parts that show a single reward.
    struct TruckRewardClass {
        Ref<Node> ParentObj;
        Ref<Picture> RewardImg;
        Ref<Label> AmountText;
    };
    std::vector<RewardDataType> rewardList;
    std::vector<TruckRewardClass> RewardUiList;  // one for each reward
    bool IsClaimClicked = false, isWatchAdClick = false, watchAdSucess = false, isSaveOnce = false;
    std::function<void()> TrukCompleteCallback;

    Ref<Node> MyPanel, Rays, CharterParent, Header;
    Ref<Graphic> BlackBG;
    Ref<Group> grp;
    Ref<Button> ClaimButton, WatchAdClaimButton;
    Ref<Picture> TruckSprite;
    Ref<Label> TruckName;
    Ref<OtherPopup> otherPopup;

    void Open(std::function<void()> closed);
    void ClaimClick();
    void WatchAdClick();
    void WatchAds() override;
    void GiveAdWatchReward() override;
    void ClosePanel();
    void SaveRewards();
    // Returns a separate list and, being const, leaves rewardList as it was.
    std::vector<RewardDataType> GetDoubleReward() const;

    void onWake() override;
    void onStart() override;
    void onQuit() override;

  private:
    void animateIn();
    void collect();
};
