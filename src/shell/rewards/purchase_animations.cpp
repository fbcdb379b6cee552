/*
 * Plays two ways of presenting rewards, then refreshes the top bar and hands control back through
 * the caller's action. The summary keeps that action in a member until the continue button is
 * tapped, so it shows one set of rewards at a time. The cart keeps its action inside a coroutine
 * and runs through by itself: it drives in, the cards jump into it, it drives off and its node is
 * destroyed.
 */
#include "shell/rewards/purchase_animations.h"

#include "core/text_sound/sound_manager.h"
#include "platform/ui/ui.h"
#include "shell/popups/top_bar.h"
#include "shell/widgets/object_animations.h"

static void showBalances() {
    if (auto& bar = TopPanelObjects::instance) bar->UpdatePanel();
}

// ------------------------------------------------------------------ The summary

void CommonSummaryAnimationView::OnShowRewardCollectionSummary(const std::string& message,
                                                               const std::vector<RewardDataType>& rewards,
                                                               std::function<void()> action) {
    actionToCallOnAnimationOver = std::move(action);
    messageText->set(message);
    rewardsParent->destroyChildren();
    // The order of this list is the order of appearance: message, cards, button.
    std::vector<Ref<Node>> parts{messageText->node()};
    for (auto& reward : rewards) parts.push_back(addRewardCard(*rewardsParent, reward).node);
    parts.push_back(continueButton->node());

    panelParentRect->setActive(true);
    bgImage->node().setActive(true);
    // The button takes no taps until the last part has popped in, which happens only after the
    // background has faded to .85.
    continueButton->interactable = false;
    objectsPopInAnimation->OnResetOnlyPopInAnimation(parts);
    imageFadeInAnimation->OnPlayImageFadeAnimation(*bgImage, 0, .85f, -1, [this, parts] {
        objectsPopInAnimation->OnPlayObjectsPopInAnimation(parts, [this] { continueButton->interactable = true; });
    });
}

void CommonSummaryAnimationView::OnTapToContinueButtonClick() {
    bgImage->node().setActive(false);
    panelParentRect->setActive(false);
    showBalances();
    // Takes the action out before calling it, so a second tap finds nothing and an action that
    // opens the next summary can store a new one.
    if (auto action = std::exchange(actionToCallOnAnimationOver, nullptr)) action();
}

// ------------------------------------------------------------------ The cart

void CommonPurchaseCartAnimation::OnStartAnimation(const std::vector<RewardDataType>& rewards,
                                                   std::function<void()> action) {
    run(play(rewards, std::move(action)));
}

// Both parameters are taken by value because the routine goes on after OnStartAnimation has
// returned and the caller's list may be gone.
Routine CommonPurchaseCartAnimation::play(std::vector<RewardDataType> rewards, std::function<void()> action) {
    const float outside = 760;
    Ref<Node> cart = addIcon(node(), "cart", {-outside, -60}, 220).node();
    playEffect(&SoundManager::TROLLY_IN);
    tween::moveX(*cart, 0, .6f).ease(Ease::backOut);
    co_await seconds(.6f);
    for (size_t i = 0; i < rewards.size(); ++i) {
        // The cards are centred above the cart, 160 apart: three of them start at -160, 0 and 160.
        Node& item = *addRewardCard(node(), rewards[i], {(float(i) - float(rewards.size() - 1) / 2) * 160, 190}).node;
        item.toBack();
        item.setScale(.8f);
        tween::scale(item, .3f, .6f);
        tween::jump(item, cart->worldPosition() + Vec2{0, 20}, randomFloat(20, 100), 1, .6f)
            .ease(Ease::sineIn)
            .done([&item] {
                item.destroy();
                playEffect(&SoundManager::TROLLY_OBJECT_PLACE);
            });
        co_await seconds(.15f);
    }
    // Together with the .15 above, this outlasts the .6 second jump of the last card, so all cards
    // are in before the cart leaves.
    co_await seconds(1.5f);
    tween::moveX(*cart, outside, .5f).ease(Ease::backIn);
    co_await seconds(.5f);
    node().destroy();
    showBalances();
    if (action) action();
}
