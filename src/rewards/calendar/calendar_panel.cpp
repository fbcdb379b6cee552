/*
 * Pays the current day's reward, its doubled form after an advertisement, and the small rewards
 * that run on timers of their own. The collect button, the advertisement and the closing of the
 * panel all end in GiveReward, which hands pay both the test of whether the reward is due and the
 * step that marks it claimed. isCollecting_ and isAutoClose carry the state of a payment to its
 * shown callback, which closes the panel if closing it had begun the payment.
 */
#include "rewards/calendar/calendar_panel.h"

#include "accounts/saved_keys.h"
#include "core/save/save_keys.h"
#include "core/services/tester_mode.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "core/time/named_timers.h"
#include "core/time/server_clock.h"
#include "core/time/time_words.h"
#include "rewards/achievements.h"
#include "rewards/parts/reward_day.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "shop/ads_provider.h"

static std::vector<SavedKey> savedOfAds() {
    std::vector<SavedKey> values;
    for (auto& offer : DailyRewardHandler::adRewards) {
        values.push_back({offer.timerKey, SavedKey::latest, SavedKey::moment});
        values.push_back(SavedKey::startOf(offer.timerKey));
    }
    return values;
}
static const SavedKeys saved{savedOfAds()};

using Days = DailyRewardInitilizer;

void DailyRewardHandler::onWake() { Days::DateValidation(); }

Routine DailyRewardHandler::watchTheDay() {
    // The wait is the loop's step, so continue passes through it too. Only a changed day has the
    // run validated again.
    for (DateTime day = rewardDay();; co_await realSeconds(untilNextSecond())) {
        if (day == rewardDay()) continue;
        day = rewardDay();
        Days::DateValidation();
    }
}

void DailyRewardHandler::ClosePanel() {
    if (isCollecting_) return;
    // When the payment begins, the panel stays open and the collected callback of GiveReward
    // closes it later. When nothing is due or the payment is refused, it closes at once.
    isAutoClose = Days::isOpen() && paysWhenClosed() && GiveReward(Days::currentRewardIndex(), false);
    if (!isAutoClose) close();
}

// ------------------------------------------------------------------ The day's reward

// An iPhone doesn't tell whether its clock sets itself: there the server's time must be known.
bool DailyRewardHandler::needsNetwork() {
    return PlatformDetector::CurrentPlatform() == GamePlatform::iOS && InternetConnection::IsInternetOff();
}

static bool isTimeKnown() {
    if (PlatformDetector::CurrentPlatform() != GamePlatform::iOS) return true;
    if (DailyRewardHandler::needsNetwork()) {
        if (auto& connection = InternetConnection::Instance) connection->OpenNoInternetConnectionPanel();
        return false;
    }
    auto& clock = ServerTimeCheckController::instance;
    if (!clock || clock->IsServerTimeFetchSuccess) return true;
    // The fetch only begins here and this attempt is refused; the player collects again once the
    // time has come.
    clock->FetchServerTime();
    showToast("Fetching Data...Please wait");
    return false;
}

void DailyRewardHandler::OnCollectButton_Clicked() {
    Days::DateValidation();
    GiveReward(Days::currentRewardIndex(), false);
}

bool DailyRewardHandler::GiveReward(int index, bool doubled) {
    // A doubled claim skips this check: OnAdCollectButton_Clicked asked clockAllows before its
    // advertisement began.
    if (!doubled && !isTimeKnown()) return false;
    Rewards rewards = Days::rewardsOf(index);
    // Doubling works on a copy, because rewardsOf returns a reference into the shared table.
    for (auto& reward : rewards) reward.Amount *= doubled ? 2 : 1;
    auto collected = [this] {
        isCollecting_ = false;
        if (std::exchange(isAutoClose, false)) close();
    };
    // The due and mark functions refer to this call's own parameters, so they may run only until
    // pay returns; collected holds just the panel and may run later. A doubled claim counts as due
    // even if the day has turned during the advertisement.
    if (!pay({.name = markedBy(DBKeys::DailyRewardCurrentDateKey),
              .rewards = rewards,
              .header = "Daily Rewards!",
              .granted = (doubled ? "DoubleDailyRewardGift_" : "DailyRewardGift_") + std::to_string(index),
              .due = [&] { return doubled || Days::isOpen(); },
              .mark = [&] { Days::markClaimed(doubled, index); },
              .everyClock = doubled,
              .delay = .6f,
              .shown = collected}))
        return false;
    isCollecting_ = true;
    // A doubled payment may belong to the day before; then today's cell gets no stamp.
    if (index == Days::currentRewardIndex()) whenSeen(*this, [this] { stampToday(); });
    return true;
}

// It pays the day on which the advertisement began.
void DailyRewardHandler::OnAdCollectButton_Clicked() {
    if (clockAllows() && Days::isOpen())
        watchAd(*this, WatchAdTypes::DailyRewardWatchAd,
                [this, index = Days::currentRewardIndex()] { GiveReward(index, true); });
}

// ------------------------------------------------------------------ For an advertisement

void DailyRewardHandler::WatchAdReward(const AdReward& offer) {
    if (!GlobalTimerScript::GetTimer(offer.timerKey).expired) return;
    // The timer starts anew with the payment, not with the tap. The offer is held by copy, as the
    // advertisement ends after this method has returned. Coins also count towards EarnCoins, here
    // 100 at a time.
    auto mark = [offer] {
        GlobalTimerScript::SetTimer(offer.timerKey, adMinutes);
        if (offer.reward.rewardType == RewardType::Coin)
            AchievementStaticClass::AddAmount(Achievements::EarnCoins, offer.reward.Amount, true);
    };
    watchAd(*this, WatchAdTypes::DailyRewardWatchAd, [this, offer, mark] {
        pay({.name = Claim::eachTime,
             .rewards = {offer.reward},
             .header = "Daily Rewards!",
             .mark = mark,
             .everyClock = true});
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::DailyRewardWatchAd, Rewards{offer.reward});
    });
}
