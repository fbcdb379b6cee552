/*
 * Runs a gift box from its arrival to its end. onStart fills in the restaurant, listens for the
 * payment and starts open, which times the animation, lays out the cards and then shows the
 * buttons. A claim goes to the generator, whose paid signal comes back to gainsFly, and the panel
 * closes a moment later; a film comes back the same way but leaves the box open. isClaimed tells
 * the two apart.
 */
#include "rewards/gifts/gift_box.h"

#include "core/state/progress.h"
#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "rewards/gifts/random_gift.h"
#include "rewards/tasks/task_panel.h"
#include "shell/hud/side_panel.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_pipeline.h"
#include "shell/rewards/widgets.h"
#include "shell/widgets/restaurant_face.h"

// ------------------------------------------------------------------ It opens

bool GiftOpenPAnel::isForDailyTasks() const {
    return randomGiftGeneratorObject->GiftPanel == RandomGiftGenerator::DailyReward;
}

void GiftOpenPAnel::onStart() {
    const int restaurant = std::max(1, newestRestaurant());
    if (!isForDailyTasks() && restaurant <= numbering().TruckLength()) {  // else the next one is still to be built
        TruckName->set(words(numbering().CurrentTruckName(restaurant)));
        TruckImage->set(numbering().GetTruckTabSprite(restaurant));
        card->set(restaurantCard(restaurant));
    }
    otherPopup->AddThisPopup();
    randomGiftGeneratorObject->paid.add([this] { gainsFly(); });
    run(open());
}

// The buttons come 1.3 + .6 + .7 = 2.6 seconds after the start. They must not show before the
// cards are made, because gainsFly indexes gifts.
Routine GiftOpenPAnel::open() {
    playEffect(&SoundManager::REDCHEST_BOX_IN);
    co_await realSeconds(1.3f);
    box->play("Chest_Open");
    co_await realSeconds(.6f);
    playEffect(&SoundManager::GiftBoxOpen);
    boxPicture->set("art/ui/big/gift_open");
    box->play("ChestOpen_Idle");
    StartRandomGiftGenerator();
    co_await realSeconds(.7f);
    for (auto& button : {ClaimButton, WatchAdButton}) {
        if (button == WatchAdButton && !randomGiftGeneratorObject->canDouble()) continue;
        button->node().setActive(true);
        button->node().setScale(0);
        tween::scale(button->node(), 1, .3f).ease(Ease::backOut).real();
    }
}

void GiftOpenPAnel::StartRandomGiftGenerator() {
    playEffect(&SoundManager::GiftBoxGiftGenerated);
    Node& shelf = randomGiftGeneratorObject->node();
    // Must come before rewards(): switching the node on runs the generator's onEnable, which picks
    // the gifts. Before that the list is empty.
    shelf.setActive(true);
    const CardRows rows = rowsOfCards(randomGiftGeneratorObject->rewards(false).size(), shelf.size());
    for (const RewardDataType& reward : randomGiftGeneratorObject->rewards(false))
        gifts.push_back(addRewardCard(shelf, reward));
    bringCards(gifts, rows, &box->node());
    if (restaurant) tween::moveX(*restaurant, 0, .5f).ease(Ease::sineInOut).real();
}

// ------------------------------------------------------------------ It is claimed

void GiftOpenPAnel::ClaimMyGifts() {
    auto& generator = *randomGiftGeneratorObject;
    if (generator.IsWatchAdClaimClicked || isClaimed || (isForDailyTasks() && !clockAllows())) return;
    // Set before the generator is called, because paid fires inside that call and gainsFly would
    // otherwise take the claim for a film.
    isClaimed = true;
    ClaimButton->interactable = WatchAdButton->interactable = false;
    isForDailyTasks() ? generator.CollectDailyTaskReward() : generator.ClaimNewTruckUnlockReward();
    after(1.6f, [this] { CloseGiftPanel(); });
}

// They are banked already. After a film the cards go on showing what a claim still brings.
void GiftOpenPAnel::gainsFly() {
    const bool doubled = !isClaimed;
    playEffect(&SoundManager::ALL_CUSTOMER_MAGIC_BOOSTER_SPARKLE);
    burst(randomGiftGeneratorObject->node(), "confetti", {0, 200});
    doubled ? WatchAdButton->node().setActive(false) : box->play("DailyTaskGiftCollect");
    // Same order and length as gifts, since both come from the generator's Gifts. After a film 20
    // diamonds fly from a card that still says 10.
    auto rewards = randomGiftGeneratorObject->rewards(doubled);
    for (size_t i = 0; i < rewards.size(); ++i) {
        tween::punchScale(*gifts[i].node, .12f, .3f, 3).real();
        if (auto& side = SideDiamondCoinPanel::instance) side->fly(rewards[i], gifts[i].node->worldPosition());
    }
}

void GiftOpenPAnel::CloseGiftPanel() {
    RewardSpriteController::UpdateValues();
    otherPopup->RemoveThisPopup();
    // The node lives until the fade ends, so the lines below can still ask the generator which
    // occasion this is.
    tween::fade(node(), 0, .25f).real().done([this] { node().destroy(); });
    if (!isForDailyTasks()) return closed();
    if (auto& tasks = DailyTaskMaster::instance) tasks->ClosePanel();
}
