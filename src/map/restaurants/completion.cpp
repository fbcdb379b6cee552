/*
 * Shows the praise for the restaurant just finished and pays its reward once, single or doubled.
 * Open sets up the scene and keeps the callback; a claim, a watched advertisement or leaving the
 * game then leads to SaveRewards. The first two go on through collect and showCollected to
 * closeSoon, which removes the scene and calls the callback. The stored number of the last paid
 * restaurant carries over between sessions, while the flags guard a single opening.
 */
#include "map/restaurants/completion.h"

#include "accounts/saved_keys.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/state/progress.h"
#include "core/state/under_way.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "map/restaurants/finished_scene.h"
#include "map/restaurants/keys.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/popup.h"
#include "shell/rewards/claim.h"

static constexpr const char* lastPaid = "LastTruckCompletedReward";
static const SavedKeys savedPayment{{SavedKey{lastPaid, SavedKey::most}.marking("finished restaurant ")}};

// Behind the last one there is none to be the newest.
static int finishedRestaurant() {
    // With restaurant 4 the newest this gives 3. With restaurant 1 the newest it gives 0, which
    // Open takes as paid for any stored number from 0 up.
    return GameKeys::IsAllTruckCompleted() ? numbering().TruckLength() : newestRestaurant() - 1;
}

static bool showsAd() { return AdsProvider::Instance && AdsProvider::Instance->IsShowingAds; }

void TruckCompleteNewScript::Open(std::function<void()> closed) {
    const int restaurant = finishedRestaurant();
    if (SPrefs::GetInt(lastPaid) >= restaurant) return closed();
    TrukCompleteCallback = std::move(closed);
    // The flags belong to one opening. If isSaveOnce stayed set from the last one, SaveRewards
    // would refuse to pay for this restaurant.
    IsClaimClicked = watchAdSucess = isSaveOnce = false;
    // showCollected has shrunk the column to nothing, so a second opening would show no cards or
    // buttons without this.
    column->setScale(1);
    scene = FinishedScene::add(*popup->MyPanel, restaurant);
    for (size_t i = 0; i < rewardList.size(); ++i) RewardUiList[i].AmountText->set(rewardList[i].GetAmountString());
    WatchAdClaimButton->node().setActive(bool(AdsProvider::Instance));
    popup->IsAutoClose = false;
    popup->OpenPanel();
}

// ------------------------------------------------------------------ What the player gets

std::vector<RewardDataType> TruckCompleteNewScript::GetDoubleReward() const {
    std::vector<RewardDataType> rewards = rewardList;
    // A plain claim keeps the single amounts, so showCollected can ask here in both cases and show
    // what was paid: 500 coins after a claim, 1000 after an advertisement.
    if (IsClaimClicked) return rewards;
    for (RewardDataType& reward : rewards) reward = {reward.rewardType, 2 * reward.Amount, RewardConfigType::Default};
    return rewards;
}

bool TruckCompleteNewScript::SaveRewards() {
    // The flag is set by the first call, whatever comes of it. A quit during the closing animation
    // therefore doesn't pay a second time.
    if (std::exchange(isSaveOnce, true)) return false;
    const int restaurant = finishedRestaurant();
    // A plain claim is due only while the stored number is below this restaurant. After an
    // advertisement the reward is due regardless of that number, and then only isSaveOnce limits
    // it.
    return claim(*this, {.name = markedBy(lastPaid, restaurant),
                         .rewards = watchAdSucess ? GetDoubleReward() : rewardList,
                         .header = "Restaurant complete!",
                         .due = [&] { return watchAdSucess || SPrefs::GetInt(lastPaid) < restaurant; },
                         .mark = [&] { SPrefs::SetInt(lastPaid, restaurant); },
                         .everyClock = true,
                         .unseen = true});
}

// Who leaves the game now has claimed.
void TruckCompleteNewScript::onQuit() {
    if (popup->isPopupOn) SaveRewards();
}

void TruckCompleteNewScript::ClaimClick() {
    if (IsClaimClicked || isWatchAdClick || watchAdSucess || showsAd()) return;
    IsClaimClicked = true;
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(36, 1);
    collect();
}

void TruckCompleteNewScript::WatchAdClick() {
    if (IsClaimClicked || watchAdSucess || showsAd()) return;
    if (InternetConnection::IsInternetOff()) {
        if (auto& connection = InternetConnection::Instance) connection->OpenNoInternetConnectionPanel();
        return;
    }
    isWatchAdClick = true;  // it is on its way: no claim slips in
    after(.5f, [this] { isWatchAdClick = false; });
    FirebaseAnalyticsStepCalls::DoFirebaseEntryForStep(36, 2);
    WatchAds();
}
void TruckCompleteNewScript::WatchAds() {
    if (auto& ads = AdsProvider::Instance) ads->WatchAdToGetReward(*this, {}, WatchAdTypes::WatchAdTruckCompleted);
}

void TruckCompleteNewScript::GiveAdWatchReward() {
    if (IsClaimClicked || watchAdSucess) return;
    // Set before collect, because SaveRewards reads it to choose the doubled amounts and
    // ClaimClick reads it to stay out.
    watchAdSucess = true;
    std::vector<RewardDataType> rewards = GetDoubleReward();
    for (size_t i = 0; i < rewards.size(); ++i) RewardUiList[i].AmountText->set(rewards[i].GetAmountString());
    collect();
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::WatchAdTruckCompleted, rewards);
}

// ------------------------------------------------------------------ Away

void TruckCompleteNewScript::collect() {
    const bool isPaid = SaveRewards();  // not if another device was faster
    whenSeen(*this, [this, isPaid] { showCollected(isPaid); });
}

void TruckCompleteNewScript::showCollected(bool isPaid) {
    playEffect(&SoundManager::UI_OJECT_ADD_SPARKLE);
    std::vector<RewardDataType> rewards = GetDoubleReward();
    auto& side = SideDiamondCoinPanel::instance;
    // Nothing flies to the balances when the payment was refused, though the panel still closes in
    // the usual way.
    for (size_t i = 0; side && isPaid && i < rewards.size(); ++i)
        side->fly(rewards[i], RewardUiList[i].ParentObj->worldPosition());
    for (auto& slot : RewardUiList) tween::punchScale(*slot.ParentObj, .15f, .4f, 4).real();
    tween::scale(*column, 0, .3f).ease(Ease::backIn).delay(.25f).real();
    scene->openNext(newestRestaurant());
    run(closeSoon());
}

Routine TruckCompleteNewScript::closeSoon() {
    // The scene needs this time too: the guests walk for 1.5 seconds, and the next restaurant is
    // uncovered after 0.95.
    co_await realSeconds(1.6f);  // everything has landed, and the map's own balances can come back
    popup->ClosePanel();
    co_await realSeconds(.3f);
    scene->node().destroy();
    // The callback is taken out before it runs, so one that opens this popup again can store a new
    // callback without losing it.
    if (auto closed = std::exchange(TrukCompleteCallback, nullptr)) closed();
}
