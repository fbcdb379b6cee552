/*
 * Builds the node trees for the reward summary and the purchase cart and registers them as
 * templates by name. The summary's builder creates the parts, stores them in the view's fields and
 * connects the button, while the cart's template holds just the generator, which adds a cart for
 * each call.
 */
#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/popups/notice_view.h"
#include "shell/rewards/purchase_animations.h"
#include "shell/scene_parts.h"
#include "shell/widgets/object_animations.h"

static void buildSummary(Node& node) {
    node.attach<Screen>(screen_order::popups + 10);
    auto& summary = node.attach<CommonSummaryAnimationView>();
    summary.objectsPopInAnimation = node.attach<ObjectsPopInUIAnimation>();
    summary.objectsPopInAnimation->delayBetweenTwoObjects = .12f;
    summary.imageFadeInAnimation = node.attach<ImageFadeInAnimation>();
    summary.imageFadeInAnimation->fadeInTime = .3f;
    summary.bgImage = addDimmer(node, 2).need<Picture>();
    // The dimmer and the panel both start hidden, and OnShowRewardCollectionSummary switches them
    // on.
    summary.bgImage->node().setActive(false);

    Node& panel = node.add("Summary");
    panel.setActive(false);
    summary.panelParentRect = panel;
    summary.messageText = addLabel(panel, {}, style::heading(40), {0, 190}, {900, 100});
    Node& rewards = panel.add("Rewards", {0, 10}, {1000, 300});
    // The grid places the cards, which is why the summary adds them without positions.
    rewards.attach<Layout>(Layout::grid, 20.f);
    summary.rewardsParent = rewards;
    summary.continueButton = addButton(panel, words("Continue"), "green", {0, -216}, {280, 80});
    // The reference stays good because the button sits below the node that carries the view.
    summary.continueButton->clicked.add([&summary] { summary.OnTapToContinueButtonClick(); });
}
static const TemplateDefinition templates[] = {{"UI/RewardSummary", buildSummary},
                                               {"UI/PurchaseCart", [](Node& node) {
                                                    node.attach<Screen>(screen_order::popups + 10);
                                                    node.attach<CommonPurchaseCardAnimationGenerator>();
                                                }}};
