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
    std::vector<std::string> Countries;
    std::function<void()> actionToCallOnInstAdsClosed;
    bool IsValidCountry(const std::string& name) const { return std::ranges::find(Countries, name) != Countries.end(); }
    bool IsInitDone() const { return IsInitilized; }
    bool IsAdRunning() const { return isAdRunning; }

    virtual bool IsIntertitialAdsReady() const { return false; }
    virtual bool IsRewardedVideoReady() const { return false; }
    virtual void LoadInitertitialAds() {}
    virtual void RequestRewardedVideoAds() {}
    virtual void ShowIntertitialAds() {}
    virtual void ShowRewardVideo(std::function<void()> /*reward*/) {}
    virtual void ShowBannerAd(BannerAdPoss) {}
    virtual void HideBannerAd() {}

    void onStart() override { run(Init()); }

  protected:
    virtual Routine Init();
    bool IsInitilized = false, isAdRunning = false;
};

class IronSourceAdsController : public AdsBaseController {};

class AdmobController : public AdsBaseController {
  public:
    AdsIDs units;  // without any, those of the game

    bool IsIntertitialAdsReady() const override { return IsInitilized && interstitial_->ready(); }
    bool IsRewardedVideoReady() const override { return IsInitilized && rewarded_->ready(); }
    void LoadInitertitialAds() override;
    void RequestRewardedVideoAds() override;
    void ShowIntertitialAds() override;
    void ShowRewardVideo(std::function<void()> reward) override;
    void ShowBannerAd(BannerAdPoss position) override;
    void HideBannerAd() override;

  private:
    Routine Init() override;
    Routine show(Ref<AdSupply> supply, bool mustEarn, std::function<void()> then);
    Ref<AdSupply> rewarded_, interstitial_;
    Ref<BannerKeeper> banner_;
};

// Hands the presses of an Android device's home button on. No scene listens to them.
struct DeviceButtonPanelCallbackReceiver {
    static inline Signal<> homeButtonClickListeners, menuButtonClickListeners;
    static void onHomePressed() { homeButtonClickListeners(); }
    static void onHomeLongPressed() { menuButtonClickListeners(); }
};
