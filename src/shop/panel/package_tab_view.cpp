// The cards of the shop's list. The first of a product's goods stands below the card's picture, the others beside it.
#include "shop/panel/package_tab.h"

#include "core/text_sound/localised_text.h"
#include "platform/ui/ui.h"
#include "shell/rewards/widgets.h"
#include "shop/offers/no_ads.h"
#include "shop/panel/rows.h"
#include "shop/purchases.h"
#include "shop/shop_panel.h"

// Width of a card with a single kind of goods; wider cards place their picture as if this were
// their left part.
static constexpr float narrow = 152;

// In two lines.
static void addExtras(Node& card, std::span<const RewardDataType> extras, int columns, float width) {
    const float step = (width - 12) / float(columns);
    // Centred so that the tray's right edge stays 12 inside the card's.
    Node& tray = addFrame(card, "card_cream", {card.size().x / 2 - width / 2 - 12, 12}, {width, 180});
    for (int i = 0; i < int(extras.size()); ++i) {
        // Columns lie evenly around the middle: three with a step of 60 stand at -60, 0 and 60.
        // Whatever is past the first line goes to the lower one, so the caller must give enough
        // columns for two lines.
        const Vec2 at{(float(i % columns) - float(columns - 1) / 2) * step, i < columns ? 46.f : -34.f};
        // A narrow step shrinks the picture: 60 allows the full 52, 48 leaves 44.
        addReward(tray, extras[size_t(i)], at, std::min(52.f, step - 4));
    }
}

Node& PackagePanelHandler::addCard(Node& row, const PackageBundleModifier& entry) {
    const auto goods = goodsOf(entry.product);
    // Halves the extras, rounding up, with at least two columns: 5 extras make 3 columns, 9 make
    // 5. The goods must not be empty; cardsOf has dropped such products.
    const int extras = int(goods.size()) - 1, columns = std::max(2, (extras + 1) / 2);
    // Above four columns each gets 48 instead of 60. For 5 extras the tray is 3 * 60 + 12 = 192,
    // the card 336 wide, and the picture stands at (152 - 336) / 2 - 6 = -98.
    const float tray = float(columns) * (columns > 4 ? 48 : 60) + 12, width = extras == 0 ? narrow : 144 + tray,
                left = (narrow - width) / 2 - (extras ? 6 : 0);
    Node& card = addShopCard(row, entry.product, words(entry.title), width, extras ? "card_gold" : "card_white");
    addPicture(card, entry.picture, {left, 40}, Vec2{1, 1} * (extras ? 124 : 116));
    addRewardInLine(card, goods.front(), {left, -46}, 34);
    if (extras) addExtras(card, std::span(goods).subspan(1), columns, tray);
    if (!entry.badge.empty()) addBadge(card, words(entry.badge), {0, 155}, entry.badgeColour);

    BuyButton& button = addBuyButton(card, entry.product, {0, shopButtonY}, {extras ? 184.f : 133.f, 62});
    // The position is read when the purchase is shown, not when the card is built, since the list
    // may have been scrolled in between.
    button.show = [&button](const Bought& bought) { showPurchase(bought, button.node().worldPosition()); };
    return card;
}

static Node& addMore(Node& row, std::function<void()> tapped) {
    Node& card = addShopCard(row, "More offers", words("More offers"), narrow, "card_gold");
    addPicture(card, "art/shop/feast", {0, 18}, {128, 128});
    Button& button = addButton(card, words("Show"), "orange", {0, shopButtonY}, {133, 62});
    button.node().name = "MoreOffers";
    button.clicked.add(std::move(tapped));
    return card;
}

static Node& addNoAds(Node& row) {
    Node& card = addShopCard(row, "No ads", words("No ads"), 200);
    addIcon(card, "no_ads", {0, 44}, 108);
    addLabel(card, words("No banners, and no ads between levels"), style::caption(19), {0, -44}, {176, 56});
    addBuyButton(card, NoAdsPopupController::plainProduct, {0, shopButtonY}, {160, 62});
    return card;
}

// The order of the calls is the order in the row, and the scroll targets depend on it. Cards
// behind "More offers" are built along with the rest, so revealing them only switches them on.
void PackagePanelHandler::fill(Node& page) {
    panel = page;
    MyPackageScroller = addCardRow(page);
    // A finger on the list ends a running move, or the two would pull against each other.
    MyPackageScroller->dragBegan.add([this] { snapping_.stop(); });
    Node& row = *MyPackageScroller->content;
    ShopCardDefinition::addAll(Panel::JustForU, row);
    for (auto& offer : cardsOf("offers")) addCard(row, offer);

    // The count so far is the index of the next card: after 4 offers, child 4 is the first of the
    // packages. The "More offers" card is added in any case, so that child exists even without
    // packages.
    const int offers = row.childCount();
    ShopCardDefinition::addAll(Panel::Package, row);
    for (auto& package : cardsOf("packages")) addCard(row, package);
    MoreOfferButton = addMore(row, [this] { MoreOffersButtonClick(); });
    firstPackage_ = row.child(offers);

    // The page is built anew at each opening, and the old entries would point at cards of the last
    // one.
    afterMoreBtnSequence.clear();
    for (auto& package : cardsOf("more")) afterMoreBtnSequence.push_back(addCard(row, package));
    for (auto& card : afterMoreBtnSequence) card->setActive(false);
    NoAdsPanel = addNoAds(row);
    // Comes last because the callback uses both NoAdsPanel and MoreOfferButton.
    keepFresh(row, [this] { UpdateNoAdsButton(); });
}
