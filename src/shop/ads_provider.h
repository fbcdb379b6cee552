// The one way to advertisements. A feature pays the player for watching one like this:
//     button.node().setActive(offersAds());
//     button.clicked.add([this] { watchAd(*this, WatchAdTypes::MysteryBoxRewards, [this] { open(); }); });
// The clock, the network, an advertisement that isn't there, is cut short or hangs: all that is dealt with here, and
// the reward is simply not called for. Scripts say "ads succeed"; tests have support/advertisements.h.
//
// The reward is called for while the film still runs, in the moment in which it is earned: the film tells the player
// so, who may be called away from there. So it goes into the save at once, as a claim does; a show of the feature's own
// waits with `whenSeen` (core/state/under_way.h).
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "core/state/ad_placements.h"
#include "core/state/under_way.h"

enum class BannerAdPoss { CenterLeft, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight, Center };

bool offersAds();  // false: the game has no ad units, and buttons that would show one are hidden

// `starts` hears whether one is shown now; it hears nothing when the clock is wrong.
void watchAd(Component& asker, WatchAdTypes placement, std::function<void()> reward,
             std::function<void(bool)> starts = {});

// The same as an interface, for a component.
struct IAdRewardProvider {
    virtual ~IAdRewardProvider() = default;
    virtual void WatchAds() = 0;           // asks for the advertisement
    virtual void GiveAdWatchReward() = 0;  // it was watched: the reward is earned
};

class AdSupply;
class BannerKeeper;

class AdsProvider : public Component {
  public:
    static inline Ref<AdsProvider> Instance;  // none in a game without ad units
    // Of the rewarded one on its way.
    static inline WatchAdTypes CurrentWatchAdType = WatchAdTypes::NewDailyTask;
    bool IsInitilized = false;
    static inline bool& IsShowingAds = UnderWay::film;
    std::string BannerPlacement;  // who asked for the banner

    void MobileAdsInitialize();
    static bool WantToShowAd();  // the player hasn't paid to be rid of those that give nothing

    bool IsRewardedVideoAdReady() const;
    void LoadRewardedAd(bool freshRetries);
    void WatchAdToGetReward(IAdRewardProvider& provider, std::function<void(bool)> starts, WatchAdTypes placement);
    void watch(WatchAdTypes placement, std::function<void()> reward, std::function<void(bool)> starts);

    bool CanShow_InterstitialAd() const;
    void LoadInterstitialAd();
    void ShowInterstitialAd(std::function<void()> closed);

    void ShowBannerAd(BannerAdPoss position);
    void HideBannerAd();

    void onWake() override;

  private:
    Routine initialise();
    Routine showRewarded();
    void payReward();
    Routine showInterstitial(std::function<void()> closed);
    Ref<AdSupply> rewarded_, interstitials_;
    Ref<BannerKeeper> banner_;
    bool askedTooEarly_ = false;    // for a rewarded one
    std::function<void()> reward_;  // of the one that is shown, until it is paid
    double timeWhenAdStarted_ = 0;
};
