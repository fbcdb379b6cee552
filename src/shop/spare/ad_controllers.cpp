/*
 * Loads and shows full-screen advertisements and a banner, with routines that wait for the
 * network's answers. Init() has to finish first: until it sets IsInitilized, requests to load and
 * calls for the banner are dropped. A loaded advertisement is kept in a member until it is shown,
 * then moves into show(), which silences the game, waits for the end and reports it. Nothing here
 * loads the next one by itself, so the caller has to ask again.
 */
#include "shop/spare/ad_controllers.h"

#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/remote_config.h"
#include "core/text_sound/sound_manager.h"

Routine AdsBaseController::Init() {
    IsInitilized = true;
    co_return;
}

Routine IronSourceAdsController::RewardCallback() {
    // Both onPause and onFocus write this flag, so the later of the two events decides.
    co_await until([this] { return !isPaused; });
    co_await realSeconds(.5f);
    CallBackAfterCompleteRewardAd();
}

void AppOpenAdShow::OnAppStateChanged() {
    if (AdsProvider::Instance && !isOffline()) DebugClass::DebugNormalMessage("OnAppStateChanged");
}

Routine AdmobController::Init() {
    co_await realSeconds(.5f);
    // One empty list is enough to replace the whole set. The loading routines take front() of
    // these lists, which must therefore not be empty.
    if (units.rewarded.empty() || units.interstitial.empty()) units = AdsIDs::ChoosePlatformAD_IDs();
    banner_ = node().add("Banner").attach<BannerKeeper>(units.banner);
    const Task<> started = Ads::start();
    // The task lives in the routine's own frame, so the reference stays valid while the routine is
    // suspended.
    co_await until([&started] { return started.done(); });
    IsInitilized = true;
    LoadAppOpenAd();
}

// ------------------------------------------------------------------ Full-screen ones

void AdmobController::LoadInitertitialAds() {
    if (IsInitilized && AdsProvider::WantToShowAd() && !IsIntertitialAdsReady()) run(loadInterstitial());
}
Routine AdmobController::loadInterstitial() {
    const auto answer = Ads::load(units.interstitial.front(), false);
    co_await until([&answer] { return answer.done(); });
    interstitial = answer.result().ad;
    failedInstctr = interstitial ? 0 : failedInstctr + 1;
}

void AdmobController::RequestRewardedVideoAds() {
    // The loading flag keeps a second request from starting while the first is under way.
    if (IsInitilized && !isRewardAdLoading && !isPrefabNull && !IsRewardedVideoReady()) run(loadRewarded());
}
Routine AdmobController::loadRewarded() {
    isRewardAdLoading = true;
    const auto answer = Ads::load(units.rewarded.front(), true);
    co_await until([&answer] { return answer.done(); });
    isRewardAdLoading = false;
    if ((rewardedAd = answer.result().ad)) {
        rewardedFailedctr = 0;
        if (actionToCallOnRewardedVideoLoaded) actionToCallOnRewardedVideoLoaded();
        co_return;
    }
    ++rewardedFailedctr;
    // Other problems leave this false, so a later request may try again.
    isPrefabNull = answer.result().problem == missingPrefab;
    if (actionToCallOnFailedRewardedVideo) actionToCallOnFailedRewardedVideo(answer.result().problem);
}

void AdmobController::ShowIntertitialAds() {
    // The exchange empties the member before the show begins, so the same advertisement can't be
    // started twice.
    if (IsIntertitialAdsReady() && AdsProvider::WantToShowAd())
        run(show(std::exchange(interstitial, nullptr), actionToCallOnInstAdsClosed));
}
void AdmobController::ShowRewardVideo(Action reward) {
    if (!IsRewardedVideoReady()) return DebugClass::DebugNormalMessage("RewardAd is null");
    AdsBaseController::ShowRewardVideo(std::move(reward));
    if (actionToCallOnRewardedVideoStarted) actionToCallOnRewardedVideoStarted();
    // Earning and closing are separate events. The flag, shared by both callbacks, holds the first
    // until the second, so the reward comes after the sound is back, and a film closed before it
    // was earned gives none.
    const auto earned = std::make_shared<bool>(false);
    rewardedAd->earned.add([earned] { *earned = true; });
    run(show(std::exchange(rewardedAd, nullptr), [this, earned] {
        if (*earned) CallBackAfterCompleteRewardAd();
    }));
}

Routine AdmobController::show(Ref<FullScreenAd> ad, Action closed) {
    auto& sound = SoundManager::instance;
    const auto over = std::make_shared<bool>(false);  // the advertisement may outlive this flow
    // Both listeners are added before ad->show(), so that even a failure during that call ends the
    // wait below.
    ad->closed.add([over] { *over = true; });
    ad->failed.add([over](const std::string&) { *over = true; });
    isAdRunning = true;
    if (sound) sound->PauseGameplayAudioAndMusic();
    ad->show();
    // The second condition ends the wait when the advertisement is destroyed without having
    // reported anything.
    co_await until([&] { return *over || !ad; });
    if (sound) sound->ResumeGameplayAudioAndMusic();
    isAdRunning = false;
    if (ad) ad->node().destroy();
    // Comes last, with isAdRunning already false, and also after a failure, so that whoever waits
    // for the end can go on.
    if (closed) closed();
}

void AdmobController::ShowAppOpenAd() { DebugClass::DebugNormalMessage("There is no app-open advertisement"); }

// ------------------------------------------------------------------ The banner

void AdmobController::ShowBannerAd(BannerAdPoss position) {
    if (IsInitilized && RemoteConfigController::IsNativeAdDisplay_Value) banner_->show(position);
}
void AdmobController::HideBannerAd() {
    if (IsInitilized) banner_->hide();
}
void AdmobController::DestroyBannerAd() {
    if (!IsInitilized) return;
    banner_->node().destroy();
    // A new keeper is made at once, because showing and hiding use banner_ without asking whether
    // it is there.
    banner_ = node().add("Banner").attach<BannerKeeper>(units.banner);
}
