// The look of the offer to be rid of advertisements: the plain one beside the one with goods.
#include "shop/offers/no_ads.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_card.h"
#include "shop/purchases.h"

// Called by OpenPopup once it knows that there are still advertisements to end. The two frames
// share a panel 780 wide: the plain one spans -358 to -118 and the pack -102 to 358, which leaves
// 16 between them and 32 at either side.
void NoAdsPopupController::fill() {
    Node& panel = open(words("No ads"), "red", {780, 480});
    addLabel(panel, words("No banners, and no ads between levels"), style::body(26), {0, 172}, {660, 36});
    addLabel(panel, words("You can still choose to watch ads for rewards."), style::caption(20), {0, -198}, {680, 28});

    Node& plain = addFrame(panel, "card_white", {-238, -16}, {240, 316});
    addIcon(plain, "no_ads", {0, 44}, 160);
    // There are no goods to show here, so the purchase goes straight to the thanks.
    addBuyButton(plain, plainProduct, {0, -110}, {184, 64}, [this](const Bought&) { PurchaseSucess(offerStep); });

    Node& pack = addFrame(panel, "card_gold", {128, -16}, {460, 316});
    addShowpiece(pack, "art/ui/icons/no_ads", {-140, 40}, 116);
    addIcon(pack, "plus", {-52, 40}, 40);
    // The cards are drawn from the same product that the button below sells, so the two can't
    // drift apart.
    addRewardCards(pack, goodsOf(packProduct), {94, 36}, {236, 206});
    addBadge(pack, words("Best value"), {-140, -42}, "purple");
    addBuyButton(pack, packProduct, {0, -110}, {184, 64},
                 [this](const Bought& bought) { OfferPackPurchaseSuccess(bought); });
}
