/*
 * Pays gifts and then reveals them. Reward and CheckEventsForReward hand each gift to give(),
 * whose mark adds it to `gifts`, the list that the show draws from. Enabling the node brings in
 * the closed box; the first tap that counts lays out the cards, and the next runs sendGifts, which
 * ends by switching the node off. That empties `gifts`, so they have to be paid before the box is
 * opened.
 */
#include "rewards/spare/gift_reveal.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/under_way.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/scene/clip.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/notice_view.h"
#include "shell/popups/open_popups.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/reward_card.h"
#include "shell/rewards/widgets.h"

// ------------------------------------------------------------------ What is in it

void GiftsController::GenerateRandomGiftIndexes(std::vector<int>& indices, int count) const {
    if (UnderWay::level) return indices.push_back(1);  // a level gives diamonds only
    // Indices already in the list count towards `count` and aren't drawn again: with two there and
    // a count of 3, one is added. `left` is rebuilt in each round because the last draw has shrunk
    // it.
    while (int(indices.size()) < count) {
        std::vector<int> left;
        for (int index = 0; index < int(GiftTypeAndAmount.size()); ++index)
            if (IsIncluded[size_t(index)] && index != FixValue && !std::ranges::count(indices, index))
                left.push_back(index);
        if (left.empty()) return;
        indices.push_back(*drawOne(left));
    }
}

void GiftsController::give(RewardDataType gift) {
    claim(*this, {.name = Claim::eachTime,
                  .rewards = {gift},
                  .header = "Gift",
                  .mark = [&] { gifts.push_back(gift); },
                  .unseen = true});
}

void GiftsController::Reward(int index) {
    const RewardType kind = GiftTypeAndAmount.at(size_t(index));
    // Only coins and diamonds get a random amount; a booster comes singly. An index outside the
    // table throws in at(), before anything is paid.
    give({kind, kind == RewardType::Coin ? randomInt(200, 400) : kind == RewardType::Diamond ? randomInt(2, 5) : 1});
}

int GiftsController::CheckEventsForReward() {
    const bool eventRuns = SPrefs::GetString(DBKeys::IsCurretlyRunningSignatureEvent) == "Yes";
    // Goes from the last dish to the first. If dish 3 has 300 of 300 and dish 2 has 150 of 200,
    // dish 2 gets 4 and the result is 2.
    for (int dish = int(Dishtargets.size()) - 1; eventRuns && dish >= 0; --dish) {
        const auto kind = RewardType(int(RewardType::Dish1) + dish);
        if (MyDB::GetRewardData(kind) >= Dishtargets[size_t(dish)]) continue;
        give({kind, DishAmounts[size_t(dish)]});
        return dish;
    }
    const int booster = randomInt(firstBooster, int(GiftTypeAndAmount.size()));
    Reward(booster);
    return eventRuns ? FixValue = booster : 1;
}

// ------------------------------------------------------------------ The show

void GiftsController::onEnable() {
    IsGiftCollected = false;
    GiftAnimator->play("ChestAppear");
    TaptoClaimTxt->set(words("Tap to Continue!"));
    if (auto& popups = OpenPopupContainer::instance) popups->SetIsActiveAnyPopup(true);
}

void GiftsController::onDisable() {
    gifts.clear();
    if (shelf_) shelf_->destroy();
    if (auto& popups = OpenPopupContainer::instance) popups->SetIsActiveAnyPopup(false);
}

void GiftsController::TaptoContinue() {
    // The shelf exists only once the box is open, so it tells the second tap from the first.
    // Further taps while the gifts fly must not start a second routine.
    if (shelf_) {
        if (!sending_.running()) sending_ = run(sendGifts());
        return;
    }
    // Taps during the arrival are ignored until the clip has come to rest.
    if (GiftAnimator->state() != "Chest_ClosedIdle") return;
    playEffect(&SoundManager::GiftBoxOpen);
    GiftAnimator->play("ChestOpen_Idle");
    GiftAnimator->node().need<Picture>().set("art/ui/big/gift_open");
    TaptoClaimTxt->set(words("Tap to Claim!"));
    shelf_ = node().add("Gifts", {0, -126});
    addRewardCards(*shelf_, gifts, {}, {900, 150});
}

Routine GiftsController::sendGifts() {
    for (size_t i = 0; i < size_t(shelf_->childCount()); ++i) {
        Node& card = shelf_->child(int(i));
        // Card i has to stand for gifts[i], so neither list may change between the two taps.
        if (auto& side = SideDiamondCoinPanel::instance) side->fly(gifts[i], card.worldPosition());
        tween::rotate(card, 360, 2).real();
        tween::scale(card, 0, 1.5f).real();
    }
    co_await realSeconds(1.5f);
    GiftAnimator->play("DailyTaskGiftCollect");
    co_await realSeconds(.8f);
    IsGiftCollected = true;
    // Must come last: it leads to onDisable, which clears the gifts and destroys the shelf used
    // above.
    node().setActive(false);
}

static void buildGiftReveal(Node& node) {
    node.stretch();
    auto& reveal = node.attach<GiftsController>();
    Button& anywhere = addDimmer(node, 2).attach<Button>();
    anywhere.shrinks = false;
    anywhere.clicked.add([&reveal] { reveal.TaptoContinue(); });
    addRays(node, {0, 70}, 860);
    Node& box = node.add("Box", {0, -42}, {230, 230});
    box.setPivot({.5f, 0});
    box.attach<Picture>("art/ui/big/gift");
    reveal.GiftAnimator = box.attach<Animator>(ClipSet::load("art/ui/moves/reward_box"), "ChestAppear", Clock::real);
    reveal.TaptoClaimTxt = addLabel(node, {}, style::heading(36), {0, -256}, {700, 50});
}

static const TemplateDefinition reveal{"Rewards/GiftReveal", buildGiftReveal};
