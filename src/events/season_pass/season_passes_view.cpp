/*
 * Builds what is seen of the passes on the map and in the shop: the group that unfolds from their
 * shared button, and the card that sells the default pass. buildGroup() fills in the button and
 * dot of each entry, which SetUI() then shows and hides. The card is set up once, keeps its text
 * and colour current through keepFresh(), and leaves the click to the controller.
 */
#include "events/season_pass/season_passes.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/hud/map_frame.h"
#include "shell/rewards/widgets.h"
#include "shop/purchases.h"
#include "shop/shop_panel.h"

// It opens beside the button, in front of all others.
void SeasonPassButtonHolder::buildGroup() {
    Node& group = addFrame(MainUIHolder::instance->node(), "card_cream", {}, {});
    group.name = "Passes";
    group.need<Frame>().catchesTouch = true;
    // The corner that OnClick() puts beside the sign, and from which the group widens.
    group.setPivot({1, 0});
    group.attach<Layout>(Layout::row, 4, 10).fit = true;
    for (SeasonPassMainButtonUI& entry : buttons) {
        const SeasonPassData& pass = entry.controller->seasonPassData;
        Node& button = group.add("Pass_" + pass.seasonPassID, {}, {104, 82});
        addPicture(button, pass.look.passTokanSprite, {0, 18}, {68, 49});
        addLabel(button, words(pass.seasonPassName), style::body(18), {0, -25}, {104, 36});
        button.attach<TouchArea>();
        // Folds first, so that the group and its timer are out of the way before the pass opens.
        button.attach<Button>().clicked.add([this, pass = entry.controller] {
            fold();
            pass->OnSeasonPassButtonClick();
        });
        entry.button = button;
        entry.notificationParent = addRedDot(button, {32, 28});
    }
    group.setActive(false);
    eventButtonGroup = group;
}

// Among the shop's special offers, on the map. A season that ends there stays until the next visit.
static void addPassCard(Node& row) {
    const Ref<SeasonPassController> pass = SeasonPassControllerHandler::GetDefaultController();
    if (!pass || !pass->IsSeasonPassActive() || pass->IsSeasonPassPurchased()) return;
    const SeasonPassData& data = pass->seasonPassData;
    Node& card = addShopCard(row, "Season pass", words(data.seasonPassName), 240);
    addShowpiece(card, data.look.passTokanSprite, {0, 34}, 150);
    // Empty until the refresh below writes it, as the text depends on whether the season still
    // runs.
    Label& promise = addLabel(card, {}, style::body(19), {0, -52}, {208, 48});
    Button& button = addButton(card, priceOf(data.product()), "green", {0, shopButtonY}, {190, 62});
    button.node().name = "SeasonPassOffer";
    button.clicked.add([pass] {
        // Other panels have to make way only if a purchase is possible. Otherwise the click goes
        // straight on to the controller.
        if (pass && (!pass->CanPurchaseSeasonPass() || PurchasePanelController::instance->makeWay()))
            pass->OnSeasonPassPurchaseButtonClick();
    });
    keepFresh(card, [&promise, &button, &pass = *pass] {
        const int rewards = pass.seasonPassData.rewardsForBuyers();
        const bool runs = pass.IsSeasonPassPeriodActive();
        promise.set(runs ? withNumbers(words("{0} more rewards along the ladder"), {rewards})
                         : words("The season is over!"));
        setButtonLook(button, runs ? "green" : "grey");
    });
}
static const ShopCardDefinition passCard{Panel::JustForU, addPassCard};
