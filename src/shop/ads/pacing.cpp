/*
 * Decides, as a level is left, whether to show a full-screen advertisement, load one or do
 * neither, by the real time since the interval began. beginInterval() sets that start and
 * schedules a load; an advertisement that closes calls it again through the callback in show().
 */
#include "shop/ads/pacing.h"

#include "core/services/utilities.h"
#include "shell/notices/toast.h"
#include "shop/ads_provider.h"
#include "shop/offers/no_ads.h"

static void Load_InterstitialAD() {
    if (auto& ads = AdsProvider::Instance) ads->LoadInterstitialAd();
}

void LevelCompleteAds::beginInterval() {
    lastTimeShowed = realTime();
    run(GameUtilities::WaitAndCallAction(float(LoadInterstialBefore_Seconds()), Load_InterstitialAD));
}

void LevelCompleteAds::OnLevelWin(int highestLevel) {
    auto& ads = AdsProvider::Instance;
    if (!instance || !ads || !AdsProvider::WantToShowAd() || highestLevel < 0) return;
    const double since = realTime() - instance->lastTimeShowed;
    // With the default 600, 601 seconds shows one from level 2 on, while 541 only loads; level 1
    // ignores the time.
    const bool due = highestLevel == 1 || (highestLevel > 1 && since > ShowInterstialAfter_Seconds);
    if (due && ads->CanShow_InterstitialAd())
        instance->show();
    else if (highestLevel == 0 || (highestLevel > 1 && since > LoadInterstialBefore_Seconds()))
        Load_InterstitialAD();
}

void LevelCompleteAds::show() {
    NoAdsPopupController::IsAutoOpenActive = true;
    // One that doesn't open leaves the old start in place, so the next level left may try again.
    AdsProvider::Instance->ShowInterstitialAd([this] { beginInterval(); });
}

static void tellTester(const std::string& what, double time) { showToastAsItIs(what + std::to_string(int(time))); }
void LevelCompleteAds::_Cheat_TimeToShowAd() {
    tellTester("You Can Now watch ad after level complete: ", lastTimeShowed -= ShowInterstialAfter_Seconds);
}
void LevelCompleteAds::_Cheat_TimeToLoadAd() {
    tellTester("Level Complete ad started Loading: ", lastTimeShowed -= LoadInterstialBefore_Seconds());
}
