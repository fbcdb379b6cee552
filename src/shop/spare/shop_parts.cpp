/*
 * Collects small helpers around the shop that hardly depend on one another: components for a
 * banner, a link and a rating turn, a limit for candy offers, and functions that reset or change
 * saved and running state. Most act at once; the rating turn waits for an answer before it calls
 * back.
 */
#include "shop/spare/shop_parts.h"

#include <algorithm>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "platform/doors/ads.h"
#include "platform/json.h"
#include "platform/text/text.h"
#include "shell/external_links.h"
#include "shell/rewards/purchase_animations.h"
#include "shop/ads/pacing.h"
#include "shop/more_games/list.h"
#include "shop/offers/vip_pass.h"

void ShowBannerAdOnOpen::onEnable() { GameUtilities::ShowBannerAD(&node()); }
void ShowBannerAdOnOpen::onDisable() { GameUtilities::HideBannerAD(&node()); }

void DiscordLinkOpener::DiscordButtonClick() { openPage(ExtentionMethods::discordLink()); }
void DiscordLinkOpener::onEnable() {
    // Put together at each enabling, so a link that has changed since shows up the next time.
    node().need<Label>().set(Prefix + " " + ExtentionMethods::discordLink() + " " + Suffix);
}

void AppRatingTurn::InitialPanelOpenCall(std::function<void()> closeCallback) {
    closeCall = std::move(closeCallback);
    // The answer may come after this component is gone, and then nothing is called.
    AppRating::RateAndReview().then([self = Ref(this)] {
        if (self) self->CloseCallInvoke();
    });
}
void AppRatingTurn::CloseCallInvoke() {
    // Emptied before the call, so the callback runs once at most, even if it leads back here.
    if (auto call = std::exchange(closeCall, {})) call();
}

void IAPCanvasGenerator::GenerateTeamChatInScene(const std::function<void(Node& shop)>& made) {
    if (Node* shop = copyTemplate("UI/Shop")) made(*shop);
}

// With room for 5 candies an offer of 20 shows 5, and with a full store it shows 0.
int SetRequireCandyPurchase::shown(int giveReward) { return std::min(giveReward, GetAvailableCandyForPurchase()); }

int GetAvailableCandyForPurchase() {
    const int capacity = AlwaysAliveScript::instance->GetCandyStorageCapacity();
    // A store holding 60 with a capacity of 50 has room for 0, not for -10. AlwaysAliveScript must
    // exist by now, as its instance isn't checked.
    return std::max(0, capacity - SPrefs::GetInt(DBKeys::CandyBoosterStorage));
}

void ResetConsentInformation() { Ads::resetConsent(); }
// Kept in seconds: 3 minutes become 180.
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

void OnTestAnimation() {
    // Takes the first pass of the list, which must not be empty.
    CommonSummaryAnimationView::Instance->OnShowRewardCollectionSummary(
        words("VIP Pass Daily Rewards !"), VIPOfferManager::VIPOfferDataList().front().dailyRewards, {});
}

void SetDataToJson() {
    auto& list = MoreAppsPopup::_fetchedJson;
    if (!list) return;
    // Parsed and written out again in place, so later readers get the text as the parser
    // understood it.
    list = jsonText(jsonOrNull(*list));
    DebugClass::DebugNormalMessage(*list);
}

void UpdateSibling(MoreAppsSidePanel& panel) {
    panel.node().toFront();
    panel.isPanelOn = true;
}

void FiveStarButtonClick(RateUsScript& prompt) {
    // Noted at the press, before the rating is asked for, whose outcome isn't awaited here.
    SPrefs::SetInt("IsRatusDone", 1);
    AppRating::RateAndReview();
    prompt.ClosePopup();
}

bool IsInAppRatingLevelComplete() {
    // Level 6 fits in any restaurant. Multiples of 8 count from the second restaurant on: there 16
    // fits and 12 doesn't.
    const bool levelFits = highestLevel() == 6 || (newestRestaurant() > 1 && highestLevel() % 8 == 0);
    // The mere presence of the key rules the prompt out, whatever value is stored under it.
    return !SPrefs::HasKey(AppRating::InAppRatingIsDone) && RateUsScript::IsLevelComplete && levelFits;
}
