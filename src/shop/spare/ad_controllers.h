// Advertisements behind an interface that a scene can carry with ad units of its own, one class for each network. The
// game's own advertisements go through AdsProvider; no scene has one of these.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "shop/ads/supply.h"

// By itself it stands for a network that has nothing to show.
class AdsBaseController : public Component {
  public:
    using Action = std::function<void()>;
    std::vector<std::string> Countries;
    int failedInstctr = 0, rewardedFailedctr = 0;  // loads that failed in a row
    Action actionToCallOnReward, actionToCallOnInstAdsClosed;
    Action actionToCallOnRewardedVideoLoaded, actionToCallOnRewardedVideoStarted;
    std::function<void(const std::string& problem)> actionToCallOnFailedRewardedVideo;

    bool IsValidCountry(const std::string& name) const { return std::ranges::find(Countries, name) != Countries.end(); }
    bool IsInitDone() const { return IsInitilized; }
    bool IsAdRunning() const { return isAdRunning; }
    bool IsRewardedAdBeingLoaded() const { return isRewardAdLoading; }
    virtual bool WantToShowAd() const { return true; }

    virtual bool IsIntertitialAdsReady() const { return false; }
    virtual bool IsRewardedVideoReady() const { return false; }
    virtual void LoadInitertitialAds() {}
    virtual void RequestRewardedVideoAds() {}
    virtual void ShowIntertitialAds() {}
    virtual void ShowRewardVideo(Action reward) { actionToCallOnReward = std::move(reward); }
    void CallBackAfterCompleteRewardAd() const {
        if (actionToCallOnReward) actionToCallOnReward();
    }

    // None is ever loaded, so the game comes back without one.
    virtual bool IsAppOpenAllowToLoad() const { return false; }
    virtual bool IsAppOpenAdAvailable() const { return false; }
    virtual void LoadAppOpenAd() {}
    virtual void ShowAppOpenAd() {}

    virtual void ShowBannerAd(BannerAdPoss) {}
    virtual void HideBannerAd() {}
    virtual void DestroyBannerAd() {}

    void onStart() override { run(Init()); }

  protected:
    virtual Routine Init();
    bool IsInitilized = false, isAdRunning = false, isRewardAdLoading = false;
};

class IronSourceAdsController : public AdsBaseController {
  public:
    Routine RewardCallback();  // once the player is back in the game
    void onPause(bool paused) override { isPaused = paused; }
    void onFocus(bool focused) override { isPaused = !focused; }

  private:
    bool isPaused = false;
};

class AdmobController : public AdsBaseController {
  public:
    AdsIDs units;                                                      // without any, those of the game
    static constexpr const char* missingPrefab = "Prefab Ad is Null";  // after this answer it asks for no more films

    bool IsIntertitialAdsReady() const override { return interstitial && interstitial->canShow(); }
    bool IsRewardedVideoReady() const override { return rewardedAd && rewardedAd->canShow(); }
    void LoadInitertitialAds() override;
    void RequestRewardedVideoAds() override;
    void ShowIntertitialAds() override;
    void ShowRewardVideo(Action reward) override;
    void ShowAppOpenAd() override;
    void ShowBannerAd(BannerAdPoss position) override;
    void HideBannerAd() override;
    void DestroyBannerAd() override;  // the next one is loaded anew

  private:
    Routine Init() override;
    Routine loadInterstitial();
    Routine loadRewarded();
    Routine show(Ref<FullScreenAd> ad, Action closed);
    Ref<FullScreenAd> interstitial, rewardedAd;
    Ref<BannerKeeper> banner_;
    bool isPrefabNull = false;
};

// Hands the presses of an Android device's home button on. No scene listens to them.
struct DeviceButtonPanelCallbackReceiver {
    static inline Signal<> homeButtonClickListeners, menuButtonClickListeners;
    static void onHomePressed() { homeButtonClickListeners(); }
    static void onHomeLongPressed() { menuButtonClickListeners(); }
};

// What such a button was meant to do.
struct AppOpenAdShow {
    static inline bool canShowAd = false;
    static void onHomePressed() { canShowAd = true; }
    static void onMenuPressed() { canShowAd = true; }
    static void OnAppStateChanged();
};
