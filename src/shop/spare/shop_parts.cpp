#include "shop/spare/shop_parts.h"

#include <algorithm>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "platform/doors/ads.h"
#include "shop/ads/pacing.h"

void ShowBannerAdOnOpen::onEnable() { GameUtilities::ShowBannerAD(&node()); }
void ShowBannerAdOnOpen::onDisable() { GameUtilities::HideBannerAD(&node()); }

int SetRequireCandyPurchase::shown(int giveReward) { return std::min(giveReward, GetAvailableCandyForPurchase()); }

int GetAvailableCandyForPurchase() {
    const int capacity = AlwaysAliveScript::instance->GetCandyStorageCapacity();
    return std::max(0, capacity - SPrefs::GetInt(DBKeys::CandyBoosterStorage));
}

void ResetConsentInformation() { Ads::resetConsent(); }
void SetConfigValue(int minutes) { LevelCompleteAds::ShowInterstialAfter_Seconds = minutes * 60; }

void RemoveLastBoughtDate() {
    MyDB::SETDATA(DBKeys::LastBoughtStarterPack, "", GetTypeClass::StringType);
    MyDB::SETDATA(DBKeys::LastBoughtStarterPack_Priority, 0);
}
void RemoveLastDate() { MyDB::SETDATA(DBKeys::LastOpenStarterPack, "", GetTypeClass::StringType); }

void ClearPlayerData() {
    MyDB::SETDATA(DBKeys::vipOfferPlayerDataKeyNew, "", GetTypeClass::StringType);
    SPrefs::SetBool(DBKeys::IsVIP, false);
}

void FiveStarButtonClick(RateUsScript& prompt) {
    SPrefs::SetInt("IsRatusDone", 1);
    AppRating::RateAndReview();
    prompt.ClosePopup();
}

bool IsInAppRatingLevelComplete() {
    const bool levelFits = highestLevel() == 6 || (newestRestaurant() > 1 && highestLevel() % 8 == 0);
    return !SPrefs::HasKey(AppRating::InAppRatingIsDone) && RateUsScript::IsLevelComplete && levelFits;
}
