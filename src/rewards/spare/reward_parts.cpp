/*
 * Limits likes with the spinner's own timer, so a like and the other users of that timer hold each
 * other back. The film beside it asks for an advertisement and afterwards only hides the banner
 * and records the watch.
 */
#include "rewards/spare/reward_parts.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/telemetry/ads.h"
#include "core/time/named_timers.h"
#include "rewards/gifts/welcome_back.h"

int LikeFreeSpinScript::GetProgress() { return SPrefs::GetInt(progressKey); }
void LikeFreeSpinScript::ResetProgress() { SPrefs::SetInt(progressKey, 0); }
void LikeFreeSpinScript::OnLikeButtonClicked() {
    // A second like on the same day ends here, since the first restarts the timer for 1440
    // minutes.
    if (!GlobalTimerScript::GetTimer(DBKeys::SpinnerTimer).expired || GetProgress() >= likesInAll) return;
    GlobalTimerScript::SetTimer(DBKeys::SpinnerTimer, timeInMinutes);
    MyDB::Count(progressKey);
}

void WelcomeBackFilm::WatchAds() {
    auto hide = [this](bool) { GameUtilities::HideBannerAD(&node()); };
    AdsProvider::Instance->WatchAdToGetReward(*this, hide, WatchAdTypes::WelcomeBackWatchAd);
}
void WelcomeBackFilm::GiveAdWatchReward() {
    GameUtilities::HideBannerAD(&node());
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::WelcomeBackWatchAd,
                                                   WelcomeBackController::currentRewardDatas());
}
