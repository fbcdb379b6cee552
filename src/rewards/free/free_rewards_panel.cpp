/*
 * Decides when the free coins and the advertisement rewards are due and describes each claim for
 * pay(). A named timer governs the coins, while two saved numbers, the films watched in the
 * current row and the index of the booster on offer, govern the advertisements. Each claim carries
 * a mark that moves this state on: it restarts the timer or counts the film.
 */
#include "rewards/free/free_rewards_panel.h"

#include "accounts/saved_keys.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/telemetry.h"
#include "core/time/named_timers.h"
#include "rewards/free/mystery_box.h"
#include "rewards/play_time/play_time_panel.h"
#include "rewards/tasks/task_panel.h"
#include "shop/ads_provider.h"

bool FreeRewardPanelHandler::IsUnlocked() { return highestLevel() >= unlockLevel; }

bool FreeRewardPanelHandler::hasSomethingWaiting() {
    return FreeCoinTab::IsCollectButtonAvailable() || DailyTaskMaster::IsAnyRewardClaimable() ||
           MysteryBoxStaticData::isFull() || PlayTimeRewardController::CheckNotification();
}

void FreeRewardPanelHandler::leadTo(RewardPanel& other) {
    // The turn is taken out before close() so that it can be passed on. Without a turn the other
    // panel is opened directly.
    auto turn = panelCloseCall.release();
    close();
    turn ? other.takeTurn(std::move(turn)) : other.OpenPanel();
}

// ------------------------------------------------------------------ Coins

static const SavedKeys savedTabs{{{FreeCoinTab::timerKey, SavedKey::latest, SavedKey::moment},
                                  SavedKey::startOf(FreeCoinTab::timerKey),
                                  {WatchADTab::progressKey, SavedKey::balance},
                                  {WatchADTab::rewardKey, SavedKey::latest}}};

bool FreeCoinTab::IsCollectButtonAvailable() { return GlobalTimerScript::GetTimer(timerKey).expired; }

int FreeCoinTab::coinsSoFar() {
    constexpr int whole = timeInMinutes * 60;
    const int left = int(GlobalTimerScript::GetRemainningTime(timerKey).inSeconds());
    // 1800 seconds for 200 coins make one coin every 9 seconds: with 600 seconds left, 1200 / 9
    // gives 133. The amount must not exceed the number of seconds, or the inner division yields
    // zero and the outer one divides by it.
    return std::clamp((whole - left) / (whole / rewardCoinAmount), 0, rewardCoinAmount);
}

void FreeRewardPanelHandler::OnCollectButton_Clicked() {
    pay({.name = ofThisTurn("free coins", TimeSpan::minutes(FreeCoinTab::timeInMinutes)),
         .rewards = {{RewardType::Coin, FreeCoinTab::rewardCoinAmount}},
         .header = "Free Coins!",
         .granted = "RewardCoinAmount_" + std::to_string(FreeCoinTab::rewardCoinAmount) + "_" +
                    GameUtilities::GetDataEntryDateString(),
         .due = FreeCoinTab::IsCollectButtonAvailable,
         .mark = [] { GlobalTimerScript::SetTimer(FreeCoinTab::timerKey, FreeCoinTab::timeInMinutes); }});
}

// ------------------------------------------------------------------ Diamonds for advertisements

namespace {
struct Offer {
    RewardType booster;
    int fromLevel;
};
// The save stores an index into this table, so moving or removing an entry changes what existing
// players have on offer.
constexpr Offer offers[] = {{RewardType::ExtraChanceCustomer, 0},
                            {RewardType::ExtraChanceThreeConstraint, 0},
                            {RewardType::ExtraChanceTime, 0},
                            {RewardType::InstaServe, 14},
                            {RewardType::NoBurn, 15},
                            {RewardType::InstaCook, 19},
                            {RewardType::MagicBooster, 20},
                            {RewardType::TwoXCoin, 24},
                            {RewardType::AutoServeBooster, 28}};

// A saved index beyond the table is pulled to its nearest end: 12 becomes 8, the last of nine.
int offered() { return std::clamp(SPrefs::GetInt(WatchADTab::rewardKey), 0, int(std::size(offers)) - 1); }
}  // namespace

int WatchADTab::progress() { return std::clamp(SPrefs::GetInt(progressKey), 0, adsForBooster - 1); }
RewardDataType WatchADTab::boosterOnOffer() { return {offers[offered()].booster, 1}; }

void WatchADTab::countAd() {
    // Progress runs from 0 to 4. The fifth film goes past this line, returns the count to 0 and
    // draws the next booster.
    if (progress() + 1 < adsForBooster) return SPrefs::SetInt(progressKey, progress() + 1);
    countOnce(forThreeWeeks("row of films"), {}, [] { SPrefs::SetInt(progressKey, 0); });
    std::vector<int> others;
    // The present booster is left out so that the offer changes. If nothing else is open at the
    // player's level, it stays.
    for (int index = 0; index < int(std::size(offers)); ++index)
        if (index != offered() && highestLevel() >= offers[index].fromLevel) others.push_back(index);
    SPrefs::SetInt(rewardKey, drawOne(others).value_or(offered()));
}

void FreeRewardPanelHandler::WatchAdButton_Clicked() {
    watchAd(*this, WatchAdTypes::FreeRewardPanelWatchAD, [this] {
        // Count and booster are read before pay() gets countAd() as its mark, because that resets
        // the one and redraws the other. With 4 films counted this is the fifth, and the booster
        // joins the diamonds.
        const int watched = WatchADTab::progress() + 1;
        Rewards rewards{{RewardType::Diamond, WatchADTab::diamonds}};
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::FreeRewardPanelWatchAD, rewards);
        if (watched == WatchADTab::adsForBooster) rewards.push_back(WatchADTab::boosterOnOffer());
        pay({.name = Claim::eachTime,
             .rewards = rewards,
             .header = "WatchAd Diamonds!",
             .granted = "CurrentProgress_" + std::to_string(watched) + "_" + GameUtilities::GetDataEntryDateString(),
             .mark = WatchADTab::countAd,
             .everyClock = true});
    });
}
