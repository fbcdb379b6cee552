/*
 * Turns the shop's data into the list of cards, chooses how a purchase is shown and moves the
 * list. Jumps and smooth moves alike go through SnapTo, which ends the move before it. "More
 * offers" reveals cards that fill has already built but hidden, and the no-ads card waits until
 * that button is gone.
 */
#include "shop/panel/package_tab.h"

#include "core/save/save_store.h"
#include "core/text_sound/sound_manager.h"
#include "platform/json.h"
#include "platform/ui/ui.h"
#include "shell/hud/side_panel.h"
#include "shop/ads_provider.h"
#include "shop/paying/cart.h"
#include "shop/purchases.h"
#include "shop/shop_panel.h"

JSON_FIELDS(PackageBundleModifier, product, title, picture, badge, badgeColour)

static void countPurchase(Bought&) { MyDB::Count(DBKeys::PurchaseCounter); }
// The three kinds of product add to one counter, whatever the purchase contained.
static const GrantDefinition counted[] = {
    {"brisolo.diamonds.", countPurchase}, {"brisolo.package.", countPurchase}, {"brisolo.offer.", countPurchase}};

std::vector<PackageBundleModifier> PackagePanelHandler::cardsOf(const char* section) {
    std::vector<PackageBundleModifier> cards;
    readShopData("shop", section, [&](const Json& list) { list.get_to(cards); });
    // A product without goods gets no card. This also protects addCard, which takes the first of
    // the goods without asking.
    std::erase_if(cards, [](auto& card) { return goodsOf(card.product).empty(); });
    return cards;
}

// Diamonds alone fly straight to their place.
void PackagePanelHandler::showPurchase(const Bought& bought, Vec2 from) {
    auto& side = SideDiamondCoinPanel::instance;
    // With several goods, or no side panel to fly to, the cart shows the purchase instead.
    if (side && bought.goods.size() == 1)
        side->fly(bought.goods.front(), from);
    else
        OfferPurchaseEffect::Activate(bought.goods);
}

// ------------------------------------------------------------------ Moving along the list

void PackagePanelHandler::SnapTo(float x, float seconds) {
    Scroll& scroll = *MyPackageScroller;
    snapping_.stop();
    // Stops at the end of the list: a target of 900 with a range of 600 becomes 600.
    x = std::min(x, scroll.range().x);
    auto moveTo = [&scroll](float now) { scroll.setScrolled({now, 0}); };
    // Without a duration the list is moved at once rather than at the tween's first step.
    if (seconds == 0) moveTo(x);
    snapping_ = tween::value(scroll.scrolled().x, x, seconds, moveTo).real().with(scroll.node());
}

// How far the list must be moved for the card to be the first in view.
static float startOf(const Node& card) {
    Node& row = *card.parent();
    Layout& layout = row.need<Layout>();
    layout.settle();
    // The card's left edge measured from the row's, less the padding. With the row's edge at -500,
    // the anchor at 0, and a card 152 wide at -240, that is -316 + 500 = 184, and 176 after a
    // padding of 8.
    return card.position().x - card.size().x / 2 - (row.rect().corner.x - card.anchorPoint().x) - layout.padding;
}

void PackagePanelHandler::ScrollToSpecialOffer(bool offers, float seconds) {
    // Without a first package this goes to the start as well.
    SnapTo(offers || !firstPackage_ ? 0 : startOf(*firstPackage_), seconds);
}

void PackagePanelHandler::MoreOffersButtonClick() {
    // The order matters: UpdateNoAdsButton asks whether this button is still active, and startOf
    // needs the revealed cards in the layout.
    MoreOfferButton->setActive(false);
    for (auto& card : afterMoreBtnSequence) card->setActive(true);
    UpdateNoAdsButton();
    playEffect(&SoundManager::OFFER_POPUP_SPARKLE);
    if (!afterMoreBtnSequence.empty()) SnapTo(startOf(*afterMoreBtnSequence.front()), .7f);
}

void PackagePanelHandler::UpdateNoAdsButton() {
    NoAdsPanel->setActive(offersAds() && AdsProvider::WantToShowAd() && !MoreOfferButton->activeSelf());
}
