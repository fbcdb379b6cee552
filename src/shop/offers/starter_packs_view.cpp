// The look of a starter pack's offer: the parcel with its time, what it holds, and its price.
#include "shop/offers/starter_packs.h"

#include "core/text_sound/localised_text.h"
#include "core/text_sound/sound_manager.h"
#include "platform/ui/ui.h"
#include "shell/rewards/reward_card.h"
#include "shell/rewards/widgets.h"
#include "shop/offers/discount_price.h"
#include "shop/purchases.h"

// Builds the whole popup for one pack. The buy button's callback keeps pack by reference until a
// purchase, so the caller must pass one that outlives the panel, not a temporary.
void StarterPackScript::SetUI(const OfferPackData& pack, int discountAmount) {
    Node& panel = open(words(pack.offerName), pack.colour, {780, 440});
    playEffect(&SoundManager::OFFER_POPUP_SPARKLE);
    Node& stage = addFrame(panel, "card_gold", {-216, 18}, {284, 292});
    addShowpiece(stage, pack.picture, {0, 24}, 190);
    addCountdown(stage, {0, -112}, 150, [] { return clockText(GetRemaningTime()); });

    Node& tray = addFrame(panel, "card_cream", {148, 18}, {420, 292});
    addRewardCards(tray, goodsOf(pack.product), {}, {396, 268});

    BuyButton& button = addBuyButton(panel, pack.product, {0, -186}, {248, 80},
                                     [this, &pack](const Bought& bought) { OnPurchaseComplete(pack, bought); });
    DiscountPriceSetter::addTo(button.node(), tray, pack.product, discountAmount);

    // The callback goes through showOffer and not straight back into SetUI, since the pack held
    // here may no longer be the one on offer once its quarter of an hour is over.
    keepTrue(panel, GetStarterPackOfferPackData, [this] { showOffer(); });
    tween::wait(1.2f).real().with(panel).done([&panel] { celebrate(panel); });
}
