/*
 * Lays out the panel on which a pass is sold: its ticket with the countdown, the promises, the
 * goods and the buy button. The component's open() hands build() a fresh node and then opens the
 * popup that build() has attached. Closing and buying both return to the component, which leads
 * back to the pass through its controller.
 */
#include "events/season_pass/purchase_panel.h"

#include "core/text_sound/localised_text.h"
#include "events/season_pass/season_passes.h"
#include "platform/scene/clip.h"
#include "platform/ui/ui.h"
#include "shell/popups/popup.h"
#include "shell/rewards/reward_card.h"
#include "shop/purchases.h"

static void addTicket(Node& panel, const SeasonPassData& pass) {
    Node& stand = panel.add("Ticket", {-252, 30});
    Picture& rays = addPicture(stand, "art/ui/big/rays", {}, {340, 340});
    rays.node().attach<Animator>(ClipSet::load("art/ui/moves/rays"), "Turn", Clock::real);
    Node& ticket = addPicture(stand, pass.look.passTokanSprite, {}, {266, 192}).node();
    tween::moveY(ticket, 10, 1.2f).ease(Ease::sineInOut).loop(-1, true).real();
    // The time comes from the timer that the passes share on their button, so the panel can only
    // be built while the button holder exists.
    SeasonPassButtonHolder::instance->eventTimer->showCountdownOn(addCountdown(stand, {0, -140}));
}

static void addPromises(Node& panel, const SeasonPassController& controller) {
    const SeasonPassData& pass = controller.seasonPassData;
    Node& list = panel.add("Promises", {150, 58}, {480, 170});
    list.attach<Layout>(Layout::column, 6);
    auto promise = [&](const std::string& icon, const std::string& text) {
        Node& card = addFrame(list, "card_cream", {}, {480, 54});
        addIcon(card, icon, {-206, 1}, 44);
        addLabel(card, text, style::left(style::body(21)), {26, 1}, {400, 46});
    };
    promise("events/season_pass/gift_gold",
            withNumbers(words("{0} more rewards along the ladder"), {pass.rewardsForBuyers()}));
    promise("chest", words("A chest of coins after the last stage"));
    // With 0 there is no row, as it would promise room for no lives.
    if (pass.passPurchaseMaxLifeCount > 0)
        promise("heart", withNumbers(words("Room for {0} lives all season"), {pass.passPurchaseMaxLifeCount}));

    addRewardCards(panel, pass.purchaseGoods(), {150, -90}, {480, 104});
}

void SeasonPassPurchaseUIPanel::build(Node& node, SeasonPassController& controller) {
    const SeasonPassData& pass = controller.seasonPassData;
    // Translated once, then used as the title and put in place of {0} in the sentence below.
    const std::string name = words(pass.seasonPassName);
    auto& it = node.attach<SeasonPassPurchaseUIPanel>();
    // Both links are set before anything can be clicked: closing uses the popup, and both ways out
    // go on through the controller.
    it.seasonPassController = controller;
    it.popup = node.attach<PopOpenCloseAnim>();
    Node& panel = buildPopupPanel(*it.popup, name, pass.look.colour, {860, 480},
                                  [&it] { it.OnSeasonPassPurchasePanelCloseButtonClick(); });
    addTicket(panel, pass);
    addLabel(panel, withValues(words("After purchasing the {0}, you can have these rewards."), {name}), style::body(22),
             {0, 174}, {780, 32});
    addPromises(panel, controller);
    addBuyButton(panel, pass.product(), {0, -206}, {248, 80},
                 [&it](const Bought& bought) { it.OnSeasonPassPurchaseSuccessfull(bought); });
}
