/*
 * Runs the panel that hands out rewards, from the optional box to the flight into the balances.
 * The routine show() sets the order: open the box, lay out the cards, wait for the claim, fly out.
 * Taps do not drive the steps themselves but set opened_ and isClaimClick, on which the routine
 * waits. The hand-out holds the amounts to bank, while CollectedRewardsList is the panel's own
 * copy for the flight and may be doubled by an advertisement. onDestroy finishes the hand-out and
 * releases the popups.
 */
#include "shell/rewards/reward_chest.h"

#include "core/state/ad_placements.h"
#include "core/state/questions.h"
#include "core/state/under_way.h"
#include "core/state/wanted.h"
#include "core/telemetry.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/connectivity.h"
#include "shell/popups/open_popups.h"
#include "shell/popups/popup_stack.h"
#include "shell/rewards/reward_pipeline.h"

// How each box looks, sounds and how long it takes to open once it was tapped.
struct BoxLook {
    const char *closed, *open;
    // A pointer to a member, so the table names a sound without needing the sound manager when it
    // is built.
    std::string SoundManager::* tapped;
    float opening;
    std::string SoundManager::* halfway = nullptr;
};
static const BoxLook& lookOf(RewardBoxType box) {
    static const BoxLook looks[] = {
        {"chest", "chest_open", &SoundManager::REDCHEST_BOK_BOUNCE, .7f},
        {"delivery_brown", "delivery_brown_open", &SoundManager::CHEF_DELIVERY_BOX_ROUND_MOVEMENT, 1.6f,
         &SoundManager::CHEF_DELIVERY_TAP_OPEN},
        {"delivery_red", "delivery_red_open", &SoundManager::REDCHEST_BOK_BOUNCE, 1.35f},
        {"delivery_yellow", "delivery_yellow_open", &SoundManager::REDCHEST_BOK_BOUNCE, .75f},
        {"delivery_blue", "delivery_blue_open", &SoundManager::REDCHEST_BOK_BOUNCE, .75f}};
    // The rows are indexed by the value of the box type, so they must keep the order of that enum.
    // openBox is skipped for None.
    return looks[size_t(box)];
}

static bool has(const std::vector<RewardDataType>& rewards, auto&& kind) {
    return std::ranges::any_of(rewards, [&](auto& reward) { return kind(reward.rewardType); });
}
static bool isMoney(RewardType type) {
    return RewardSpriteController::isIn(RewardSpriteController::CoinsAndDiamonds, type);
}
static bool isBooster(RewardType type) {
    return RewardSpriteController::isIn(RewardSpriteController::Boosters, type) ||
           RewardDataType::IsInifiniteType(type);
}

// Call once on a new panel, as it appends to the slots and starts the routine. Slot i belongs to
// reward i, and flyOut relies on that.
void RedChestGifter::SetAccordingRewardSpriteController(std::shared_ptr<RewardHandOut> handOut) {
    handOut_ = std::move(handOut);
    CollectedRewardsList = handOut_->rewards;
    for (auto& reward : CollectedRewardsList) {
        slots.push_back(addRewardCard(*RewardParent, reward));
        // The cards stay hidden until bringCards switches them on, after the box has opened.
        slots.back().node->setActive(false);
    }
    if (auto& open = OpenPopupContainer::instance) open->SetIsActiveAnyPopup(true);  // the back key does nothing
    run(show());
}

Routine RedChestGifter::show() {
    setPanelTitle(*header, words(handOut_->RewardHeader));
    header->setScale(Vec2{0, 1});
    tween::scale(*header, Vec2{1, 1}, .3f).ease(Ease::linear).real();
    tween::fade(*BlackPanel, 1, .2f).real();
    co_await realSeconds(.1f);
    RewardSpriteController::UpdateValues();  // they count up from here
    if (handOut_->rewardBoxType != RewardBoxType::None) co_await openBox();
    co_await showRewards();
    // Set by ClaimReward, or by showRewards itself when there is nothing to choose.
    co_await until([this] { return isClaimClick; });
    co_await flyOut();
}

// ------------------------------------------------------------------ The box

Routine RedChestGifter::openBox() {
    const BoxLook& look = lookOf(handOut_->rewardBoxType);
    playEffect(&SoundManager::REDCHEST_BOX_IN);
    boxPicture->set(std::string("art/ui/big/") + look.closed);
    box->node().setActive(true);
    co_await realSeconds(1.2f);
    TapToOpenButton->setActive(true);
    tween::punchScale(*TapToOpenButton, .08f, .4f, 3).real().loop().delay(.3f);
    // The box waits as long as it takes for OpenClick.
    co_await until([this] { return opened_; });

    playEffect(look.tapped);
    TapToOpenButton->setActive(false);
    box->play("Chest_Open");
    // The opening is split in two to fit in a second sound: the brown box takes 1.6 seconds and
    // plays it after .8.
    co_await realSeconds(look.opening / 2);
    if (look.halfway) playEffect(look.halfway);
    co_await realSeconds(look.opening / 2);
    playEffect(&SoundManager::REDCHEST_BOK_OPEN_WITH_SPARKLE);
    boxPicture->set(std::string("art/ui/big/") + look.open);
    box->play("ChestOpen_Idle");
    TresureyBoom->play();
}

void RedChestGifter::OpenClick() {
    opened_ = true;
    if (!handOut_->IsClaimWithWatchAd) handOut_->bank();  // nothing is left to decide
}

// ------------------------------------------------------------------ The rewards

Routine RedChestGifter::showRewards() {
    const bool fromBox = handOut_->rewardBoxType != RewardBoxType::None;
    rays->setActive(true);
    rays->setPosition({});
    if (!fromBox) playEffect(&SoundManager::GiftBoxGiftGenerated);
    rays->setScale(0);
    tween::scale(*rays, 1, .4f).ease(Ease::backOut).real();
    // Without a box the cards grow in place and the routine does not wait for them.
    const float arriving = bringCards(slots, rowsOfCards(slots.size(), {1000, 340}), fromBox ? &box->node() : nullptr);
    if (fromBox) co_await realSeconds(arriving);
    if (handOut_->IsWelcomeBackReward) {
        WelcomeBackText->node().setActive(true);
        WelcomeBackText->node().setScale(0);
        tween::scale(WelcomeBackText->node(), 1, .2f).delay(fromBox ? .7f : 0).real();
    }
    if (!handOut_->IsClaimWithWatchAd) {
        // Without an advertisement to offer, the rewards are banked, stay in view for .9 seconds
        // and then leave without a tap.
        handOut_->bank();
        co_await realSeconds(.9f);
        isClaimClick = true;
    } else {
        ClaimButtonParent->node().setActive(true);
        // Where advertisements are not offered, the plain claim remains as the only choice.
        if (!Questions::offersAds()) ClaimWithAdAmountButton->node().setActive(false);
        tween::fade(ClaimButtonParent->node(), 1, .3f).real();
        if (!InternetConnection::IsInternetOff())
            tween::punchScale(ClaimWithAdAmountButton->node(), .06f, .5f, 3).real().loop().delay(.8f);
    }
}

void RedChestGifter::ClaimReward() {
    // The claim button and the end of the advertisement both lead here, and only the first to come
    // does anything.
    if (std::exchange(isClaimClick, true)) return;
    handOut_->bank();
    ClaimButtonParent->touchable = false;
    tween::fade(ClaimButtonParent->node(), 0, .3f).real();
}

// ------------------------------------------------------------------ Twice as much for an advertisement

void RedChestGifter::WatchAds() {
    // The film can outlast the panel, so the callback holds a Ref and does nothing once the panel
    // is gone.
    Wanted::film(WatchAdTypes::RedChestWatchAdReward, [self = Ref(this)] {
        if (self) self->GiveAdWatchReward();
    });
}

void RedChestGifter::GiveAdWatchReward() {
    // Recorded before the loop, so the entry has the amounts before doubling.
    TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdTypes::RedChestWatchAdReward, CollectedRewardsList);
    for (RewardDataType& reward : CollectedRewardsList) {
        // Banks the extra share here, while ClaimReward calls the hand-out's own bank(). For 50
        // coins, 50 are banked on this line and the list then says 100 for the flight.
        if (handOut_->hasSetInplayerPrefs) RewardSpriteController::Bank(reward.rewardType, reward.Amount);
        reward.Amount *= 2;
    }
    whenSeen(*this, [this] { ClaimReward(); });
}

// ------------------------------------------------------------------ To the balances

Routine RedChestGifter::flyOut() {
    auto& side = SideDiamondCoinPanel::instance;
    // Each panel opens only if a reward is headed for it, and gets .15 seconds before the cards
    // set off. A mixed list opens both.
    if (side && has(CollectedRewardsList, isMoney)) {
        side->openStrip(true);
        co_await realSeconds(.15f);
    }
    if (side && has(CollectedRewardsList, isBooster)) {
        side->OpenSideBoosterStoragePanel();
        co_await realSeconds(.15f);
    }
    handOut_->flying = true;
    playEffect(&SoundManager::REDCHEST__SPARKLE_GO_TO_PANEL);
    tween::scale(*rays, 0, .6f).ease(Ease::quadIn).real();
    for (size_t i = 0; i < slots.size(); ++i) {
        // Read while the card is still in place, as the flight starts from its picture.
        const Vec2 from = slots[i].picture->node().worldPosition();
        // Ends tweens that are still running on the card, such as its arrival.
        tween::stopAll(*slots[i].node);
        slots[i].node->setActive(false);
        // Without a side panel the cards just vanish one by one.
        if (side) side->fly(CollectedRewardsList[i], from);
        co_await realSeconds(.15f);
    }
    co_await realSeconds(.7f);
    tween::fade(node(), 0, 1.2f).real().done([this] { node().destroy(); });
    co_await realSeconds(.5f);
    // Set .5 seconds into a fade of 1.2, so whoever waits for it can go on before the panel is
    // gone.
    IsRewardGiftCollected = true;
}

// Also runs when the panel is removed before flyOut is through, so the hand-out is finished and
// the popup mark from the start is taken back in that case too. The other singletons may be gone
// by then, hence the checks.
void RedChestGifter::onDestroy() {
    if (handOut_) handOut_->finish();
    if (auto& open = OpenPopupContainer::instance) open->SetIsActiveAnyPopup(false);
    if (auto& side = SideDiamondCoinPanel::instance) {
        side->CloseSideBoosterStoragePanel();
        side->CloseSideStorage();
    }
    if (auto& popups = CommonPopUpOpener::Instance) popups->OnRewardGiveActionComplete();
}
