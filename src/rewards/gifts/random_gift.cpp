/*
 * Chooses what a gift box holds and pays it. onEnable fills Gifts when the node is switched on,
 * and rewards turns them into amounts for the cards and for the claims. Flags here and restaurant
 * numbers in the save keep a new restaurant's gift from being paid twice, and paid tells the panel
 * to show the gains. That gift can be had plainly and by film, but the film has to come first, as
 * a plain claim shuts it out.
 */
#include "rewards/gifts/random_gift.h"

#include "core/services/analytics.h"
#include "core/state/progress.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "rewards/daily_tasks.h"
#include "shell/external_links.h"
#include "shell/rewards/claim.h"

void RandomGiftGenerator::onEnable() {
    if (GiftPanel == NewTruckUnlock) {
        Gifts = {Coins, Diamonds, Timer};
        return;
    }
    // MagicBooster holds two of the seven places, which makes it likelier than the others.
    static constexpr GiftType boosters[] = {MagicBooster, InstaServeBooster, CandyBooster, NoBurn, InstaCook,
                                            TwoX,         MagicBooster};
    const GiftType drawn = boosters[randomInt(0, std::size(boosters))];
    const auto seen = GiftType(SPrefs::GetInt(DailyTasks::owedGiftKey));  // before the game was left
    // A saved gift wins over the new draw, so leaving and coming back doesn't change it. A value
    // outside the list, such as 0 for Default, gives way to the draw.
    Gifts = {std::ranges::count(boosters, seen) ? seen : drawn};
    SPrefs::SetInt(DailyTasks::owedGiftKey, Gifts.front());
}

int RandomGiftGenerator::GetRewardAmountAsPerGift(GiftType gift, bool forWatchAd) const {
    const int times = forWatchAd ? watchAdMultiplier : 1;
    switch (gift) {
        case Diamonds: return 10 * times;
        case Coins: return 500 * times;
        // With a new restaurant 60 minutes, or 120 after a film at the multiplier of 2; otherwise
        // the base is 15.
        case Timer: return (GiftPanel == NewTruckUnlock ? 60 : 15) * times;
        default: return 2 * times;
    }
}

std::vector<RewardDataType> RandomGiftGenerator::rewards(bool forWatchAd) const {
    std::vector<RewardDataType> list;
    for (GiftType gift : Gifts)
        list.push_back({ExtentionMethods::GetRewardType(gift), GetRewardAmountAsPerGift(gift, forWatchAd)});
    return list;
}

// Another device may have claimed it meanwhile.
bool RandomGiftGenerator::isOwed() {
    // With 3 claimed and 4 the newest, a gift is owed while owedKey exists. Once the claim saves
    // 4, 4 < 4 fails.
    return SPrefs::HasKey(owedKey) && SPrefs::GetInt(claimedKey) < newestRestaurant();
}

void RandomGiftGenerator::ClaimNewTruckUnlockReward() {
    // exchange tests and sets in one step, so a second press stops here. It isn't reached while
    // IsWatchAdClaimClicked is set, which leaves the claim open for later.
    if (IsWatchAdClaimClicked || std::exchange(IsClaimClicked, true)) return;
    const bool taken = claim(*this, {.name = markedBy(claimedKey, newestRestaurant()),
                                     .rewards = rewards(false),
                                     .header = "New restaurant!",
                                     .due = isOwed,
                                     .mark =
                                         [] {
                                             SPrefs::DeleteKey(owedKey);
                                             SPrefs::SetInt(claimedKey, newestRestaurant());
                                         },
                                     .everyClock = true,
                                     .unseen = true});
    if (taken) paid();
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(36, 1);
}

void RandomGiftGenerator::CollectDailyTaskReward() {
    auto mark = [] {
        SPrefs::SetString(DailyTasks::giftKey, DailyTasks::giftKey);
        SPrefs::DeleteKey(DailyTasks::owedGiftKey);
    };
    const bool taken = claim(*this, {.name = forThreeWeeks("tasks' gift " + SPrefs::GetString(DailyTasks::giftDayKey)),
                                     .rewards = rewards(false),
                                     .header = "Daily Task Rewards!",
                                     .due = DailyTasks::isGiftWaiting,
                                     .mark = mark,
                                     .unseen = true});
    if (taken) paid();
}

bool RandomGiftGenerator::canDouble() const {
    return offersAds() && GiftPanel == NewTruckUnlock && SPrefs::GetInt(doubledKey) < newestRestaurant();
}

void RandomGiftGenerator::WatchAds() {
    auto& ads = AdsProvider::Instance;
    if (!ads || IsClaimClicked || IsWatchAdClaimClicked || IsWatchAdClaimReward) return;
    IsWatchAdClaimClicked = true;
    // Holds back claims and further films for half a second; after that IsWatchAdClaimReward still
    // bars a second payment for a film.
    after(.5f, [this] { IsWatchAdClaimClicked = false; });
    ads->WatchAdToGetReward(*this, {}, WatchAdTypes::WatchAdTruckCompleted);
}

void RandomGiftGenerator::GiveAdWatchReward() {
    if (IsClaimClicked || std::exchange(IsWatchAdClaimReward, true)) return;
    // mark touches only doubledKey, so the plain claim stays due: 1000 coins for the film and then
    // 500 more.
    claim(*this, {.name = Claim::eachTime,
                  .rewards = rewards(true),
                  .header = "New restaurant!",
                  .mark = [] { SPrefs::SetInt(doubledKey, newestRestaurant()); },
                  .everyClock = true,
                  .unseen = true});
    whenSeen(*this, [this] { paid(); });
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::WatchAdTruckCompleted, rewards(true));
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(36, 2);
}
