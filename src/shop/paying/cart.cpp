/*
 * Plays the scene after a purchase as one chain of timed steps: the goods appear, the cart
 * arrives, they jump in, fly off to the balances, and the cart leaves. Nothing is granted here; it
 * only shows goods and then refreshes the displayed values. The callback comes last, or straight
 * after the toast when there are no goods.
 */
#include "shop/paying/cart.h"

#include "core/text_sound/sound_manager.h"
#include "shell/hud/side_panel.h"
#include "shell/notices/toast.h"
#include "shell/rewards/reward_pipeline.h"

void OfferPurchaseEffect::Activate(const std::vector<RewardDataType>& goods, std::function<void()> over) {
    if (goods.empty()) {
        showToast("Purchase Successfully Completed!");
        if (over) over();
        return;
    }
    Node& screen =
        Scenes::root().build("ShopCart", [&](Node& node) { node.attach<OfferPurchaseEffect>().build(goods); });
    auto& effect = screen.need<OfferPurchaseEffect>();
    effect.run(effect.play(std::move(over)));
}

Routine OfferPurchaseEffect::play(std::function<void()> over) {
    auto& side = SideDiamondCoinPanel::instance;
    if (side) side->openStrip(true);
    playEffect(&SoundManager::OFFER_POPUP_SPARKLE);
    // Leaves time for the goods to pop up: the tenth starts after .54 and takes .3 seconds.
    co_await realSeconds(1);
    playEffect(&SoundManager::TROLLY_IN);
    // Awaited, because the places in the cart are worked out from where it stands.
    co_await tween::moveX(*cart_, 0, .5f).ease(Ease::backOut).real();
    co_await PlayCollectAnimation();
    tween::moveX(*cart_, outside, .5f).ease(Ease::backIn).real();
    tween::fade(node(), 0, .4f).delay(.4f).real();
    // Covers both tweens above, the longer of which ends after .8 seconds, before the node is
    // destroyed.
    co_await realSeconds(1);
    RewardSpriteController::UpdateValues();
    if (side) side->CloseSideStorage();
    node().destroy();
    if (over) over();
}

Routine OfferPurchaseEffect::PlayCollectAnimation() {
    for (size_t i = 0; i < purchasedObjects.size(); ++i) {
        Node& item = *purchasedObjects[i].node;
        tween::jump(item, cart_->toWorld(slot(i)), 50, 1, 1).ease(Ease::sineInOut).real();
        tween::scale(item, .85f, 1).real();
        // Every second item makes a sound, and so does the last: with four goods, those at 0, 2
        // and 3.
        if (i % 2 == 0 || i + 1 == purchasedObjects.size()) playEffect(&SoundManager::TROLLY_OBJECT_PLACE);
        co_await realSeconds(.2f);
    }
    // The jumps start .2 seconds apart but last a whole one, so the last must land before the
    // goods fly on.
    co_await realSeconds(1);
    for (Item& item : purchasedObjects) {
        if (auto& side = SideDiamondCoinPanel::instance) side->fly(item.reward, item.node->worldPosition());
        tween::scale(*item.node, 0, .2f).real();
        co_await realSeconds(.2f);
    }
    co_await realSeconds(.7f);
}
