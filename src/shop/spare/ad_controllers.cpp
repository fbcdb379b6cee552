#include "shop/spare/ad_controllers.h"

#include "core/services/remote_config.h"
#include "core/text_sound/sound_manager.h"

Routine AdsBaseController::Init() {
    IsInitilized = true;
    co_return;
}

Routine AdmobController::Init() {
    co_await realSeconds(.5f);
    if (units.rewarded.empty() || units.interstitial.empty()) units = AdsIDs::ChoosePlatformAD_IDs();
    rewarded_ = node().attach<AdSupply>(true, units.rewarded);
    interstitial_ = node().attach<AdSupply>(false, units.interstitial);
    banner_ = node().attach<BannerKeeper>(units.banner);
    const Task<> started = Ads::start();
    co_await until([&started] { return started.done(); });
    IsInitilized = true;
}

void AdmobController::LoadInitertitialAds() {
    if (IsInitilized) interstitial_->load();
}
void AdmobController::RequestRewardedVideoAds() {
    if (IsInitilized) rewarded_->load();
}
void AdmobController::ShowIntertitialAds() {
    if (IsIntertitialAdsReady() && AdsProvider::WantToShowAd())
        run(show(interstitial_, false, actionToCallOnInstAdsClosed));
}
void AdmobController::ShowRewardVideo(std::function<void()> reward) {
    if (IsRewardedVideoReady()) run(show(rewarded_, true, std::move(reward)));
}

Routine AdmobController::show(Ref<AdSupply> supply, bool mustEarn, std::function<void()> then) {
    auto& sound = SoundManager::instance;
    const auto showing = std::make_shared<AdSupply::Showing>();
    isAdRunning = true;
    if (sound) sound->PauseGameplayAudioAndMusic();
    co_await supply->show(showing);
    if (sound) sound->ResumeGameplayAudioAndMusic();
    isAdRunning = false;
    if (then && (mustEarn ? showing->earned : showing->opened)) then();
}

void AdmobController::ShowBannerAd(BannerAdPoss position) {
    if (IsInitilized && RemoteConfigController::IsNativeAdDisplay_Value) banner_->show(position);
}
void AdmobController::HideBannerAd() {
    if (IsInitilized) banner_->hide();
}
