/*
 * Runs the shop's clock, its jar and its purchases on saved values. A batch is ready exactly when
 * the key CandyClaimReady exists: SetClockOff writes it, and ResetClock removes it and starts the
 * timer. Collecting pays as many candies as fit and resets the clock, while diamonds or an
 * advertisement bring the clock to its end sooner. onWake prepares all this before the panel is
 * used, mending the jar's saved numbers on the way.
 */
#include "rewards/candy/candy_store.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/telemetry.h"
#include "core/time/named_timers.h"
#include "rewards/parts/reward_day.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/spending.h"
#include "shell/rewards/widgets.h"
#include "shop/ads_provider.h"

static constexpr const char *jarSizeKey = "LastAchivedPos", *upgradeCostKey = "LastUpgradeCost",
                            *beganKey = "FirstStartCandyStore";
static std::string readyOn(int dayOfMonth) { return std::to_string(dayOfMonth) + "CandyStore"; }

static const SavedKeys saved{[] {
    using enum SavedKey::Kind;
    using enum SavedKey::Type;
    std::vector<SavedKey> values = {{"LastPosValue", most},
                                    {jarSizeKey, most},
                                    {upgradeCostKey, most},
                                    {CandyStore::IsFirstTimeUnlocked_Candy, seen},
                                    {beganKey, seen, text},
                                    {CandyStore::timerKey, latest, moment},
                                    SavedKey::startOf(CandyStore::timerKey),
                                    {DBKeys::CandyClaimReady, latest, text, CandyStore::timerKey}};
    // All 31 numbers are listed, whatever the month, as onWake makes its key from the day's
    // number, such as 7CandyStore.
    for (int day = 1; day <= 31; ++day) values.push_back({readyOn(day), seen, text});
    return values;
}()};

// ------------------------------------------------------------------ The clock

static void SetClockOff() {
    // Only the key's presence is asked for; its own name serves as the value.
    SPrefs::SetString(DBKeys::CandyClaimReady, DBKeys::CandyClaimReady);
    SPrefs::SetString("ClockStatus", "ClockOff");
}

static void ResetClock() {
    SPrefs::DeleteKey(DBKeys::CandyClaimReady);
    SPrefs::SetString("ClockStatus", "ClockOn");
    GlobalTimerScript::SetTimer(CandyStore::timerKey, int(CandyStore::cookingTime.inMinutes()));
}

// The jar's size and the price of the next rise together: what is damaged in one of them, the other still tells.
static void mendJar() {
    // The price divided by 50 is the size: size 3 goes with price 150. The size is mended first
    // because the price is then worked out from it. If neither is sound, they become 1 and 50; two
    // sound values that disagree are left alone.
    auto isSound = [](int size) { return size >= 1 && size <= 1000; };
    const int size = SPrefs::GetInt(jarSizeKey), paid = SPrefs::GetInt(upgradeCostKey) / CandyStore::UpgradeCost;
    if (!isSound(size)) SPrefs::SetInt(jarSizeKey, isSound(paid) ? paid : 1);
    if (!isSound(paid)) SPrefs::SetInt(upgradeCostKey, SPrefs::GetInt(jarSizeKey) * CandyStore::UpgradeCost);
}

// The first visit on each day of the month finds a batch ready, once for each number.
void CandyStore::onWake() {
    // This must come before the daily batch below: ResetClock deletes the ready key, which
    // SetClockOff then sets, so the very first visit finds candies.
    if (!SPrefs::HasKey(beganKey)) {
        SPrefs::SetString(beganKey, beganKey);
        ResetClock();
    }
    mendJar();
    const std::string dayKey = readyOn(rewardDay().day());
    if (SPrefs::HasKey(dayKey)) return;
    SPrefs::SetString(dayKey, "CandyStoreKey");
    SetClockOff();
}

bool CandyStore::isReady() {
    // Asking also changes the save: a timer that has run out is turned into the ready key here.
    // timeLeft and the claim methods rely on that by asking through this method.
    if (!SPrefs::HasKey(DBKeys::CandyClaimReady) && GlobalTimerScript::GetTimer(timerKey).expired) SetClockOff();
    return SPrefs::HasKey(DBKeys::CandyClaimReady);
}
TimeSpan CandyStore::timeLeft() { return isReady() ? TimeSpan() : GlobalTimerScript::GetRemainningTime(timerKey); }

// ------------------------------------------------------------------ Questions

bool CandyStore::IsUnlocked() { return RewardSpriteController::IsBoosterUnlocked(RewardType::CandyBooster); }
bool CandyStore::IsFirstTimeUnlocked() {
    return !SPrefs::HasKey(IsFirstTimeUnlocked_Candy) &&
           highestLevel() >= RewardSpriteController::GetBoosterUnlockedAt(RewardType::CandyBooster);
}
int CandyStore::candies() { return SPrefs::GetInt(DBKeys::CandyBoosterStorage); }
int CandyStore::StorageCapacity() { return AlwaysAliveScript::instance->GetCandyStorageCapacity(); }
int CandyStore::upgradePrice() { return SPrefs::GetInt(upgradeCostKey, UpgradeCost); }
// With a capacity of 10, five candies leave room for the batch and six don't.
bool CandyStore::IsCandyClaimAvailable() { return isReady() && StorageCapacity() >= candies() + batch; }

void CandyStore::opened() { SPrefs::SetInt(IsFirstTimeUnlocked_Candy, 1); }

// ------------------------------------------------------------------ Collecting and buying

void CandyStore::ClaimRewardButtonClick() {
    if (!clockAllows() || !isReady()) return;
    // For a capacity of 10: at 10 candies the full notice opens, from 6 to 9 the player is asked
    // first, and up to 5 the batch is collected at once.
    if (candies() >= StorageCapacity()) return OpenStorageFullPanel();
    IsCandyClaimAvailable() ? CollectEffectNowStore() : OpenNowStoragePanel();
}

void CandyStore::CollectEffectNowStore() {
    // With 8 of 10 in the jar only 2 are paid. The other three are lost, as ResetClock begins a
    // new wait all the same.
    const int amount = std::min(StorageCapacity() - candies(), batch);
    if (pay({.name = ofThisTurn("candies of " + rewardDay().text(), cookingTime),
             .rewards = {{RewardType::CandyBooster, amount}},
             .header = "Candy Store",
             .due = [&] { return isReady() && amount > 0; },
             .mark = ResetClock,
             .flyFrom = tray_}))
        playSound("CandyPour");
}

void CandyStore::UpgradeByDiamond(const Node& button) {
    // Nothing is sold when there is no wait to end or no room for what it would bring.
    if (isReady() || candies() >= StorageCapacity()) return;
    const ClaimName name = ofThisTurn("finished candies", cookingTime);
    if (spendDiamonds(finishPrice, button, [this] { close(); }, name, SetClockOff)) rewardsChanged();
}

void CandyStore::UpgradeStorageByCoins(const Node& button) {
    const int price = upgradePrice();
    // Size and price must rise together, for mendJar works out one from the other. The price is
    // held by value, so a purchase at 50 saves 100 as the next one.
    auto enlarge = [price] {
        MyDB::Count(jarSizeKey);
        SPrefs::SetInt(upgradeCostKey, price + UpgradeCost);
    };
    // The price is part of the claim's name, so each step of the jar has a name of its own.
    if (spendDiamonds(price, button, [this] { close(); }, forThreeWeeks("candy jar " + std::to_string(price)), enlarge))
        rewardsChanged();
}

void CandyStore::WatchAds() {
    watchAd(*this, WatchAdTypes::CandyStoreHourDecrease, [] {
        // Worked out when the advertisement is over, not at the tap. Three hours left become one;
        // an hour and a half falls below zero and makes the batch ready.
        const TimeSpan left = timeLeft() - adShortens;
        left.ticks > 0 ? GlobalTimerScript::SetTimer(timerKey, GameUtilities::Now() + left) : SetClockOff();
        TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::CandyStoreHourDecrease, "GiveRewardHoursCut");
        rewardsChanged();
    });
}
