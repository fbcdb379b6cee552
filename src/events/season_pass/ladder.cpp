/*
 * Shows the stages of a pass and the chest behind them, and answers taps on both. SetUI and
 * RefreshUI must run before any tap, as they store the pass, and for a cell its stage, that the
 * handlers ask later. What is drawn follows the data handed in, which may lag behind the
 * controller during a reveal, while a tap goes by the controller's present state. Claims are left
 * to the controller, and a cell celebrates only when the claim is reported as paid.
 */
#include "events/season_pass/ladder.h"

#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/ui.h"
#include "shell/popups/info_popups.h"

using enum SeasonPassState;
using ChestState = SeasonPassCoinsChestState;

// Without a common panel the message is dropped, so callers need no check of their own.
static void tell(const std::string& message, const Node& thing) {
    if (auto& common = CommonPanelHandler::instance)
        common->MessageRewardInfoPopup->OnShowPopUpInformation(message, thing, InfoPopUpLayoutType::HORIZONTAL, {},
                                                               true);
}

// Back to rest from whatever it was doing for another stage.
static void rest(Node& node) {
    // Tweens stop first, or one still running would overwrite the scale and rotation set below.
    tween::stopAll(node);
    node.setScale(1);
    node.setRotation(0);
}

// Inactive nodes are left as they are, so callers can pass a tick or button without asking whether
// it shows. The scale drops to 0 at once, which keeps an active node out of sight during the
// delay.
static void popIn(Node& node, float delay = 0) {
    if (!node.activeSelf()) return;
    node.setScale(0);
    tween::scale(node, 1, .5f).ease(Ease::backOut).delay(delay).real();
}

// ------------------------------------------------------------------ A stage

void SeasonPassRewardCellUI::SetUI(SeasonPassController& pass, int stage, const SeasonPassPanelUIData& data) {
    // Both are set before the rows are drawn, because showRow reads them. A cell past the last
    // stage gets them too, though its content is switched off.
    pass_ = pass;
    stage_ = stage;
    content->setActive(stage <= pass.seasonPassData.stageCount());
    if (!content->activeSelf()) return;
    const int reached = data.place.currentSeasonPassRewardIndex;
    rewardCellIndexText->set(std::to_string(stage));
    medal->set(stage <= reached ? "events/season_pass/stage_reached" : "events/season_pass/stage_ahead");
    rest(medal->node());
    rest(glowImage->node());
    // Assigning the whole colour also restores the alpha, which the target animations change.
    glowImage->color = pass.seasonPassData.look.passGlowColor;
    glowImage->node().setActive(stage == reached);
    for (Row& row : rows) showRow(row, data);
}

void SeasonPassRewardCellUI::showRow(Row& row, const SeasonPassPanelUIData& data) {
    const SeasonPassState state = row.seasonPassRewardStateType;
    // The bought row is locked until the pass is bought. The free row is locked only in a pass
    // that has no free row, where it needs the purchase too.
    const bool locked = !data.isSeasonPassPurchased && (state == PURCHASED || !pass_->seasonPassData.hasFreeRow());
    const bool hidden = locked && state == PURCHASED;  // a reveal shows the pass as not bought yet
    const bool claimed = !hidden && pass_->IsRewardClaimed(stage_, state);
    // The stage is compared with the data shown as well as with the controller: if a reveal still
    // shows stage 3 while the controller is at 4, stage 4 gets no button yet. A locked row that
    // gets this far is the free one, and its button sells the pass, so it shows only while the
    // pass can be bought.
    const bool open = !hidden && stage_ <= data.place.currentSeasonPassRewardIndex &&
                      pass_->CanClaimReward(stage_, state) && (!locked || pass_->CanPurchaseSeasonPass());
    const std::string name = (state == PURCHASED ? "Bought_" : "Free_") + std::to_string(stage_);

    for (Node* part : {&row.card->node(), &*row.lockObject, &*row.tickObject, &row.rewardClaimButton->node()})
        rest(*part);
    row.showReward(pass_->seasonPassData.stage(stage_).GetRewardData(state));
    row.card->sprite = claimed ? "card_green" : state == PURCHASED ? "card_gold" : "card_white";
    // Names follow the stage, since the same nodes serve others later: stage 3 gives Bought_3 and
    // ClaimBought_3 in one row, Free_3 and ClaimFree_3 in the other.
    row.card->node().name = name;
    row.tickObject->setActive(claimed);
    row.lockObject->setActive(locked);
    row.rewardClaimButton->node().setActive(open);
    row.rewardClaimButton->node().name = "Claim" + name;
    setButtonWords(*row.rewardClaimButton, locked ? words("Buy") : words("Claim"));
    setButtonLook(*row.rewardClaimButton, locked ? "purple" : "green");
}

// One button both claims and sells. If the pass pays nothing out yet, the tap leads to the
// purchase; a claim that fails leaves the cell unchanged.
void SeasonPassRewardCellUI::OnClaimButtonClick(Row& row) {
    if (!pass_->paysOut()) return pass_->OnSeasonPassPurchaseButtonClick();
    if (!pass_->OnClaimSeasonPassReward(stage_, row.seasonPassRewardStateType, row.card->node())) return;
    popIn(*row.tickObject);
    row.burstParticles->play();
    playEffect(&SoundManager::COOKPASS_RIGHT_TICK);
}

void SeasonPassRewardCellUI::OnInfoButtonClick(const Row& row) {
    const SeasonPassState state = row.seasonPassRewardStateType;
    const SeasonPassData& pass = pass_->seasonPassData;
    const SeasonPassRewardData& reward = pass.stage(stage_).GetRewardData(state);
    const Node& card = row.card->node();
    // A reward that can be claimed gets no message. The order of the cases below matters: a
    // collected gift box is reported as collected, and a box still to come shows its contents even
    // when the pass isn't bought.
    if (pass_->CanClaimReward(stage_, state)) return;
    if (pass_->IsRewardClaimed(stage_, state)) return tell(words("This reward has already been collected!"), card);
    if (reward.seasonPassRewardType() == SeasonPassRewardType::GIFTBOX) {
        if (auto& common = CommonPanelHandler::instance)
            common->MessageRewardInfoPopup->OnShowPopUpInformation(reward.reward, card,
                                                                   InfoPopUpLayoutType::HORIZONTAL);
    } else if (!pass_->IsSeasonPassPurchased() && (state == PURCHASED || !pass.hasFreeRow())) {
        // The pass isn't bought here, so a refusal means that it isn't active or its season is
        // over.
        tell(pass_->CanPurchaseSeasonPass()
                 ? withValues(words("Activate {0} to get this reward!"), {words(pass.seasonPassName)})
                 : words("This pass isn't for sale any more."),
             card);
    } else {
        // Only the stage can be missing here: the reward isn't collected, and its row needs no
        // further purchase.
        const std::string keys = words(pass.look.infoPopPassTargetName);
        tell(withValues(words("Collect more {0} to unlock this stage and get this reward!"), {keys}), card);
    }
}

void SeasonPassRewardCellUI::OnPlayTargetInAnimation() {
    // The fade starts from nothing, even if the glow was fully visible before.
    glowImage->color.a = 0;
    tween::fade(glowImage->node(), 1, .5f).real();
    tween::punchScale(medal->node(), .5f, .5f, 3).real();
    cheer(0);
}

// The glow only fades here; its node is switched off by the next SetUI for a stage that isn't the
// last one reached.
void SeasonPassRewardCellUI::OnPlayTargetOutAnimation() {
    tween::fade(glowImage->node(), 0, 1).real();
    tween::rotate(medal->node(), 20, .2f).loop(2, true).real();
}

void SeasonPassRewardCellUI::OnPlayLockObjectOutAnimation() {
    for (Row& row : rows) {
        Node& lock = *row.lockObject;
        if (!lock.activeSelf()) continue;
        tween::rotate(lock, 14, .08f).loop(6, true).real();
        // The lock first swells and then shrinks to nothing. Its node stays active at scale 0
        // until showRow rests it and sets it anew. The callback holds the node itself, so it can
        // run after the loop has moved on.
        tween::scale(lock, 1.4f, .5f).real().done([&lock] { tween::scale(lock, 0, .4f).ease(Ease::backIn).real(); });
    }
}

void SeasonPassRewardCellUI::cheer(float buttonDelay) {
    for (Row& row : rows) {
        tween::punchScale(row.card->node(), .12f, .3f, 2).real();
        // A row still under its lock bounces without a burst, and popIn passes over hidden
        // buttons.
        if (!row.lockObject->activeSelf()) row.burstParticles->play();
        popIn(row.rewardClaimButton->node(), buttonDelay);
    }
}

// ------------------------------------------------------------------ The chest

void SeasonPassCoinChestUI::RefreshUI(SeasonPassController& pass, const SeasonPassStateData& place) {
    pass_ = pass;
    // The data shown is asked first, so a reveal can keep the chest inactive although the
    // controller already counts it as active.
    const ChestState state = place.chestIsActive ? pass.chestState() : ChestState::NOT_ACTIVE;
    chest->grey = state == ChestState::NOT_ACTIVE;
    chest->set(state == ChestState::REWARDS_CLAIMED ? "art/ui/big/chest_open" : "art/ui/big/chest");
    rays->setActive(state == ChestState::ACTIVE || state == ChestState::READY_TO_CLAIM_REWARDS);
    // This relies on the order of the enum: the lock covers NOT_ACTIVE and ACTIVE, which come
    // before the two states where rewards are ready or claimed.
    lockParent->setActive(state <= ChestState::ACTIVE);
    claimButtonParent->setActive(state == ChestState::READY_TO_CLAIM_REWARDS);
    claimedParent->setActive(state == ChestState::REWARDS_CLAIMED);
    coins->set(std::to_string(place.currentCoinsCount));
}

void SeasonPassCoinChestUI::OnButtonClick_ClaimChest() {
    // The state is asked again at the tap, as it may have changed since the last refresh. The call
    // collects everything open in the pass, not just the chest.
    if (pass_->chestState() == ChestState::READY_TO_CLAIM_REWARDS) pass_->CollectAllRewardsAndShowSummery(false);
}

void SeasonPassCoinChestUI::OnShowInfoPopUp() {
    // A chest that is ready or already claimed has nothing left to explain.
    if (pass_->chestState() > ChestState::ACTIVE) return;
    tell(pass_->IsSeasonPassPurchased()
             ? words("Collect more keys to unlock higher reward and get reward after season ends!")
             : words("Unlock this stage and Activate Pass to get this reward!"),
         chest->node());
}

void SeasonPassCoinChestUI::OnPlayChestActiveAnimation() {
    tween::punchScale(chest->node(), .2f, .6f, 4).real();
    burst->play();
}
