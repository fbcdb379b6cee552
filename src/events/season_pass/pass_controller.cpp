/*
 * Works out what a player can claim from a season pass, pays it and records it, and leads the pass
 * from one season into the next. readSave turns the save into fields, and the questions about
 * stages, chest and purchase are answered from those, so a change in the save counts only after
 * the next read. payLastSeason has to come before OnInitializeSeasonPass, which moves the record
 * to the present season. Claims share one pattern: read, list what is open, pay through claim, and
 * mark the ids as collected. Purchases and changes from elsewhere arrive as signals and are passed
 * on to the panels.
 */
#include "events/season_pass/pass_controller.h"

#include "accounts/runs.h"
#include "core/enum_names.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/play_state.h"
#include "core/time/time_words.h"
#include "events/season_pass/pass_panel.h"
#include "events/season_pass/purchase_panel.h"
#include "events/season_pass/season_passes.h"
#include "shell/notices/toast.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/claim.h"
#include "shop/paying/cart.h"
#include "shop/purchases.h"
#include "team_cloud/chat/chat_handler.h"
#include "team_cloud/users/user_manager.h"

using enum SeasonPassState;
using ChestState = SeasonPassCoinsChestState;

static SeasonPassControllerHandler& passes() { return *SeasonPassControllerHandler::Instance; }

void SeasonPassController::onWake() {
    // The signal tells of any product, so each pass picks out its own.
    listening_.add(purchaseBanked(), [this](const Bought& bought) {
        if (bought.product == seasonPassData.product()) OnSeasonPassPurchased();
    });
    // The fields are read first, so that listeners find the new state.
    listening_.add(changedElsewhere, [this] {
        readSave();
        onSeasonPassStateChanged();
    });
    listening_.add(GameDelegates::deleteUserDataInvoke, [this] {
        if (!IsSeasonPassActive()) return;
        // The season is taken from memory and written into the record anew, so an active pass goes
        // on in the same season with the player's data gone.
        SeasonPassPlayerData::load(seasonPassData).beginSeason(seasonPassData, season);
        readSave();
    });
}

// The store and the cloud write there too.
void SeasonPassController::readSave() {
    seasonPassPlayerData = SeasonPassPlayerData::load(seasonPassData);
    // Progress isn't stored as such: it is worked out from the pass's data and the number of keys.
    seasonPassStateData = {seasonPassData, SeasonPassPlayerData::keys(seasonPassData)};
    // A record that names no known season gives an empty Season.
    season = Season::of(seasonPassPlayerData.currentActiveSeasonPassID).value_or(Season{});
    // Reading doesn't activate a pass: NONE stays until OnInitializeSeasonPass has decided.
    if (IsSeasonPassActive()) currentSeasonPassState = IsSeasonPassPurchased() ? PURCHASED : NORMAL;
}

// ------------------------------------------------------------------ From season to season

// What a bought pass has earned in a season that is over, and the player never claimed.
void SeasonPassController::payLastSeason() {
    readSave();
    // Without a purchase nothing is paid here, not even from the free row. With one, the open
    // rewards of both rows and the chest are included.
    if (!IsSeasonPassPurchased() || !IsAnyRewardClaimable()) return;
    const Claimable open = claimable();
    // Kept for the next time the panel opens, which shows the summary and empties it. Until then
    // canWaitForNextVisit() is false.
    oldSeasonPassRewardCollection = open.collection;
    // The bundle goes by the general name, while each reward inside carries its own from
    // claimName.
    claim(*this, {.name = Claim::eachTime,
                  .with = open.claims,
                  .header = rewardsHeader(),
                  .granted = "SeasonPassProgress_" + std::to_string(seasonPassStateData.totalKeysCollected),
                  .mark = [&] { markCollected(open.ids); },
                  .everyClock = true,
                  .unseen = true});
}

void SeasonPassController::CheckForPlayerDataReset() {
    Runs::goOn("SeasonPass");
    readSave();
    const auto present = seasonPassPlayerData.presentSeason();
    // Seasons are told apart by their end. The same end means that the record already belongs to
    // the present season, and its keys and claims must stay.
    if (!present || present->end == season.end) return;
    seasonPassPlayerData.beginSeason(seasonPassData, *present);
    // beginSeason changes the save, so progress and season have to be read again.
    readSave();
}

void SeasonPassController::OnInitializeSeasonPass() {
    const std::string& id = seasonPassData.seasonPassID;
    SPrefs::SetBool(DBKeys::seasonPassDataModified, true);
    // The record must be in the present season before the carried keys are added, or they would go
    // to the old one.
    CheckForPlayerDataReset();
    if (int carried = SPrefs::GetInt(DBKeys::seasonPasseslevelPlayCount); carried > 0) {  // from before the season
        SeasonPassPlayerData::addKeys(seasonPassData, carried);
        readSave();
    }
    const bool runs = IsSeasonPassPeriodActive();
    // A pass outside its season is still activated if there are days left to collect and something
    // to claim. Otherwise it stays at NONE, and the panel won't open by itself.
    if (!runs && !(IsSeasonPassRewardClaimPeriodActive() && IsAnyRewardClaimable())) return;

    auto& running = StaticGameVariables::IsSeasonPassOnGoing;
    // The list outlives a visit of the map, so the id is looked up first and not added twice.
    if (runs && std::ranges::find(running, id) == running.end()) running.push_back(id);
    // From here on the pass counts as active, and readSave keeps the state in step with the
    // purchase.
    currentSeasonPassState = IsSeasonPassPurchased() ? PURCHASED : NORMAL;
    if (runs) run(waitForSeasonsEnd());
    sendOwedTeamGift();
    SPrefs::SetString(DBKeys::seasonPassStartTime + id, season.start.text());
    if (seasonPassStateData.chestIsActive)
        SPrefs::SetString(DBKeys::seasonPassCompleteTime + id, DateTime::device().text());
}

bool SeasonPassController::IsSeasonPassRewardClaimPeriodActive() const {
    // With 3 days allowed, a season that ends on Monday at noon can be collected from until just
    // before Thursday noon.
    return GameUtilities::Now() < season.end + TimeSpan::days(seasonPassData.allowNumberOfDaysToCollectReward);
}

// Looks about once a second whether the season is over. Only then are the lives and the panels
// told, so that a pass running out while the player is on the map takes effect without a new
// visit.
Routine SeasonPassController::waitForSeasonsEnd() {
    while (!season.isOver()) co_await realSeconds(untilNextSecond());
    GameDelegates::onMostLivesChanged(false);
    onSeasonPassStateChanged();
}

// Progress is 0 right after a stage is filled, but also before the first key; the total tells the
// two apart.
bool SeasonPassController::IsKeyClaimedAndTargetReached() const {
    return StaticGameVariables::IsSeasonPassKeyCollectedFromLevel && seasonPassStateData.totalKeysCollected > 0 &&
           seasonPassStateData.currentSeasonPassProgress == 0;
}

// ------------------------------------------------------------------ What can be claimed

// The initial stage's bought reward comes with the purchase.
bool SeasonPassController::IsRewardClaimed(int stage, SeasonPassState row) const {
    // As a result this reward is never open to claim: before the purchase the row is closed, and
    // after it the reward counts as claimed.
    if (stage == 0 && row == PURCHASED) return IsSeasonPassPurchased();
    return seasonPassPlayerData.hasCollected(seasonPassData.GetSeasonPassRewardIdOf(stage, row));
}

// With the player at stage 4, stage 4 can be claimed and stage 5 can't. Whether the pass has a
// free row isn't asked here, so whoever pays must also check paysOut() or the purchase.
bool SeasonPassController::CanClaimReward(int stage, SeasonPassState row) const {
    return (row != PURCHASED || IsSeasonPassPurchased()) && stage <= seasonPassStateData.currentSeasonPassRewardIndex &&
           !IsRewardClaimed(stage, row);
}

// The season's id is part of the key, so a chest claimed in one season doesn't count as claimed in
// the next.
std::string SeasonPassController::SeasonPassCoinChestRewardKey() const {
    return seasonPassPlayerData.currentActiveSeasonPassID + "CoinChest";
}

// It fills as long as the season runs, and opens then.
ChestState SeasonPassController::chestState() const {
    if (!seasonPassStateData.chestIsActive) return ChestState::NOT_ACTIVE;
    if (seasonPassPlayerData.hasCollected(SeasonPassCoinChestRewardKey())) return ChestState::REWARDS_CLAIMED;
    // Without a purchase the chest stays ACTIVE even after the season, and never becomes ready.
    return IsSeasonPassPurchased() && season.isOver() ? ChestState::READY_TO_CLAIM_REWARDS : ChestState::ACTIVE;
}

// A reward has the same name whether it is claimed alone or together with the others.
ClaimName SeasonPassController::claimName(const std::string& id) const {
    return ofThisRun(DBKeys::seasonPassCollectedRewardsIDs + seasonPassData.seasonPassID, " " + id);
}

// Lists what is open without changing anything. The ids are for marking, the claims for paying and
// the collection for showing; add fills all three, so they always agree.
SeasonPassController::Claimable SeasonPassController::claimable() const {
    Claimable open;
    open.collection.pass = seasonPassData.seasonPassName;
    auto add = [&](const std::string& id, const Rewards& rewards) {
        open.ids.push_back(id);
        open.claims.push_back({.name = claimName(id), .rewards = rewards});
        open.collection.AddRewards(rewards);
    };
    // Stage 0 and the last stage are both included.
    for (int stage = 0; stage <= seasonPassData.stageCount(); ++stage) {
        for (SeasonPassState row : {NORMAL, PURCHASED}) {
            if (!CanClaimReward(stage, row)) continue;
            add(seasonPassData.GetSeasonPassRewardIdOf(stage, row),
                seasonPassData.stage(stage).GetRewardData(row).reward);
        }
    }
    if (chestState() == ChestState::READY_TO_CLAIM_REWARDS) {
        Rewards chest = seasonPassData.seasonPassChestRewardData;
        // The chest's list is a copy, so the pass's own data stays as it is. Gathered coins go in
        // front: 300 coins and two fixed rewards make three entries. With no coins there is no
        // entry for them.
        if (int coins = seasonPassStateData.currentCoinsCount) chest.insert(chest.begin(), {RewardType::Coin, coins});
        add(SeasonPassCoinChestRewardKey(), chest);
    }
    return open;
}

// Only while the season runs. In the days after it, closing the panel collects nothing, and the
// player has to claim by hand.
bool SeasonPassController::HasClaimAvailableOnClose() const {
    return paysOut() && IsSeasonPassPeriodActive() && IsAnyRewardClaimable();
}

// ------------------------------------------------------------------ Claiming

void SeasonPassController::markCollected(const std::vector<std::string>& ids) {
    // The record is written back from memory, so it must be fresh. Each path that claims calls
    // readSave first, or else a change by the store or the cloud could be lost.
    std::ranges::copy(ids, std::back_inserter(seasonPassPlayerData.collectedRewardsIDs));
    seasonPassPlayerData.SaveData(seasonPassData);
}

void SeasonPassController::tellOfClaim() {
    onSeasonPassRewardClaimed();
    if (GameUtilities::IsLoggedIn()) UserManager::UpdatedUserIfRequire();
}

bool SeasonPassController::OnClaimSeasonPassReward(int stage, SeasonPassState row, Node& from) {
    readSave();
    const SeasonPassRewardTargetData& target = seasonPassData.stage(stage);
    // A gift box is opened in a popup of its own, so nothing flies from the card.
    const bool boxed = target.GetRewardData(row).seasonPassRewardType() == SeasonPassRewardType::GIFTBOX;
    const std::string reached = std::to_string(seasonPassStateData.currentSeasonPassRewardIndex);
    const std::string id = seasonPassData.GetSeasonPassRewardIdOf(stage, row);
    // The condition is asked within the claim, after the fresh read, so a second tap on a reward
    // already collected pays nothing. The id is marked through the claim, and false ends the
    // method before listeners are told.
    if (!claim(*this, {.name = claimName(id),
                       .rewards = target.GetRewardData(row).reward,
                       .header = rewardsHeader(),
                       .granted = seasonPassData.seasonPassID + "RewardCount_" + reached,
                       .due = [&] { return paysOut() && CanClaimReward(stage, row); },
                       .mark = [&] { markCollected({id}); },
                       .flyFrom = boxed ? nullptr : &from,
                       .box = RewardBoxType::Common}))
        return false;
    tellOfClaim();
    CallAnalyticLogEvent_OnRewardClaim(std::string(nameOf(row)) + "_" + std::to_string(target.passRewardTarget));
    return true;
}

void SeasonPassController::CollectAllRewardsAndShowSummery(bool forceRewards) {
    readSave();
    const Claimable open = claimable();
    const std::string reached = std::to_string(seasonPassStateData.currentSeasonPassRewardIndex);
    // With nothing open the condition fails, and neither the signal nor a summary follows. Unless
    // rewards are forced, the claim itself shows nothing, as the panel's summary does so below.
    if (!claim(*this,
               {.name = Claim::eachTime,
                .with = open.claims,
                .header = rewardsHeader(),
                .granted = seasonPassData.seasonPassID + "_" + reached + "_" + GameUtilities::GetDataEntryDateString(),
                .due = [&] { return paysOut() && !open.ids.empty(); },
                .mark = [&] { markCollected(open.ids); },
                .unseen = !forceRewards}))
        return;
    tellOfClaim();
    if (!forceRewards) passes().panel().showSummary(open.collection);
}

// ------------------------------------------------------------------ The panel

void SeasonPassController::InitialPanelOpenCall(std::function<void()> closeCallback) {
    // The callback is stored before the panel opens, because closing the panel calls it. A pass
    // that isn't active calls it at once, so that whatever waits for its turn goes on.
    passes().turn = std::move(closeCallback);
    IsSeasonPassActive() ? OnSeasonPassButtonClick() : passes().turn();
}

void SeasonPassController::OnSeasonPassButtonClick() {
    readSave();
    SeasonPassUIPanel& panel = passes().panel();
    panel.open(*this);
    // Rewards banked from the last season go first. The key's flag is left alone then, so its
    // animation can still play at a later opening.
    if (!oldSeasonPassRewardCollection.rewards.empty()) {
        panel.showSummary(std::exchange(oldSeasonPassRewardCollection, {}));
    } else if (IsKeyClaimedAndTargetReached()) {
        // Cleared before the animation, so that one win is celebrated once.
        StaticGameVariables::IsSeasonPassKeyCollectedFromLevel = false;
        panel.OnPlayKeyClaimAnimation();
    }
}

// Under a wrong clock nothing can be collected, and the panel must still close.
void SeasonPassController::OnSeasonPassCloseButtonClick() {
    // Collecting leaves the panel open. Once the rewards are claimed, nothing is open at the next
    // tap, and the panel closes.
    if (HasClaimAvailableOnClose() && !GameUtilities::IsTimeMisMatched()) return CollectAllRewardsAndShowSummery(true);
    passes().panel().close();
    passes().turn();
}

// ------------------------------------------------------------------ Buying

bool SeasonPassController::CanPurchaseSeasonPass() const {
    // The pass can still be active after its season, for collecting, so the season is asked
    // separately.
    return IsSeasonPassActive() && IsSeasonPassPeriodActive() && !IsSeasonPassPurchased();
}

void SeasonPassController::OnSeasonPassPurchaseButtonClick() {
    if (!CanPurchaseSeasonPass()) return showToast("This pass isn't for sale any more.");
    if (isPanelOpen) passes().panel().close();
    SeasonPassPurchaseUIPanel::open(*this);
}

static const CloudPayment teamGift{"PassGiftForTeam", SeasonPassPlayerData::forgetTeamGift};

// A payment that came through away from the map, or offline, is made up for at a later visit.
void SeasonPassController::sendOwedTeamGift() {
    const std::string& pass = seasonPassData.seasonPassID;
    // Nothing is sent while offline, when no gift is owed, or while an earlier payment for it is
    // still open.
    if (isOffline() || !SeasonPassPlayerData::owesTeamGift(pass) || teamGift.isOpen()) return;
    // For a player who isn't logged in the owed gift is dropped, not kept for later.
    if (!GameUtilities::IsLoggedIn()) return SeasonPassPlayerData::forgetTeamGift(pass);
    auto send = [](const PaymentMark& mark) {
        return ChatHandler::SendCookPassMessage(RewardType::Coin, PassGift::coins, mark);
    };
    teamGift.dueWith(send, pass);
}

// All of it is in the save by now.
void SeasonPassController::OnSeasonPassPurchased() {
    if (!IsSeasonPassActive()) return;
    // This also reads the save, which is what makes IsSeasonPassPurchased() true for the steps
    // below.
    CheckForPlayerDataReset();
    if (seasonPassData.passPurchaseMaxLifeCount > 0) GameDelegates::onMostLivesChanged(true);
    sendOwedTeamGift();
    onSeasonPassStateChanged();
}

void SeasonPassController::showPurchase(const Bought& bought) {
    std::vector<RewardDataType> goods = bought.goods;
    // Extra lives are listed among the goods only if the pass gives some.
    if (int lives = seasonPassData.passPurchaseMaxLifeCount) goods.push_back({RewardType::NormalHeart, lives});
    OfferPurchaseEffect::Activate(goods, [self = Ref(this)] {
        // The effect calls back later, when the controller may be gone.
        if (!self) return;
        passes().panel().open(*self);
        passes().panel().OnPlayPassClaimAnimations();
        self->tellOfClaim();
    });
}

// ------------------------------------------------------------------ For testers

void SeasonPassController::AddSeasonPassKeys(int keysToAdd) {
    // Keys go into the save and not into the fields, so they show only after the read below.
    SeasonPassPlayerData::addKeys(seasonPassData, keysToAdd);
    readSave();
    onSeasonPassStateChanged();
}

void SeasonPassController::ClearSeasonPassPlayerData() {
    // An empty record takes the place of the player's, in the same season: the purchase and the
    // collected ids are gone, and the pass starts over.
    SeasonPassPlayerData().beginSeason(seasonPassData, season);
    GameDelegates::onMostLivesChanged(true);
    readSave();
    onSeasonPassStateChanged();
}
