/*
 * Counts the keys of the mystery box in the save and pays its prize. Both ways in, with a full set
 * of keys or after a film, meet in open(), whose mark empties the count and holds the panel open
 * until the prize has been shown.
 */
#include "rewards/free/mystery_box.h"

#include "accounts/save_merge.h"
#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/state/journey.h"
#include "core/state/progress.h"
#include "core/state/reward_lists.h"
#include "core/state/under_way.h"
#include "core/state/wanted.h"
#include "core/telemetry.h"
#include "shell/rewards/reward_pipeline.h"
#include "shop/ads_provider.h"

using Keys = MysteryBoxStaticData;

bool Keys::MysteryBoxUnlocked() { return highestLevel() >= unlockLevel; }
static const SavedKeys savedBoxKeys{{{Keys::key, SavedKey::balance}}};

int Keys::GetKeyCount() { return SPrefs::GetInt(key); }
// Two keys held and one left on the journey make three and are enough; one held and one left are
// not.
bool Keys::canBeFilled() { return GetKeyCount() + Journey::keysLeft() >= totalKeyStorageValue; }
bool Keys::isOffered() { return canBeFilled() || offersAds(); }
void Keys::ResetKey() { MyDB::SETDATA(key, 0); }
void Keys::AddLevelCounter() {
    if (MysteryBoxUnlocked()) ++levelPlayCount;
}
void Keys::IncreaseCounter() {
    if (MysteryBoxUnlocked() && !isFull()) MyDB::Count(key);
}

RewardDataType MysteryBoxHandler::GetReward() {
    Rewards candidates;
    for (RewardType timed : {RewardType::NoBurnInfinite, RewardType::InstaCookInfinite, RewardType::AutoServeInfinite})
        if (RewardSpriteController::IsBoosterUnlocked(RewardSpritesData::GetBoosterSpriteType(timed)))
            candidates.push_back({timed, 2, RewardConfigType::RemoteConfigType1});
    // Coins stand in when none of the timed boosters is unlocked yet.
    return drawOne(candidates).value_or(RewardDataType{RewardType::Coin, 100});
}

void MysteryBoxHandler::open(bool forAd) {
    // Drawn once, so that the claim and the advertisement registry get the same prize.
    const Rewards rewards{GetReward()};
    auto mark = [this] {
        Keys::ResetKey();
        isOpening_ = true;
    };
    auto collected = [this] {
        isOpening_ = IsOpenOnce = false;
        close();
    };
    if (!pay({.name = forAd ? Claim::eachTime : SaveMerge::claimName(Keys::key),
              .rewards = rewards,
              .header = "Mystery Box Rewards!",
              .granted = "KeyCount_" + std::to_string(Keys::GetKeyCount()),
              .due = [&] { return forAd || Keys::isFull(); },
              .mark = mark,
              .everyClock = forAd,
              .delay = 1.1f,
              .shown = collected}))
        return;
    // Reached only when pay() has accepted the claim; a refused one neither opens the box nor
    // registers the film.
    whenSeen(*this, [this] { springOpen(); });
    if (forAd) TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::MysteryBoxRewards, rewards);
}

void MysteryBoxHandler::WatchAdClaim() {
    watchAd(*this, WatchAdTypes::MysteryBoxRewards, [this] { open(true); });
}

void MysteryBoxHandler::ClosePanel() {
    if (!isOpening_) close();
}

void MysteryBoxHandler::CloseMysteryBoxOpenLevelPanel() {
    // Read before close(), which may change it. A panel that the queue opened leaves the next step
    // to the queue.
    const bool queueGoesOn = isAutoOpen;
    close();
    if (!queueGoesOn) Wanted::nextLevel();
}
