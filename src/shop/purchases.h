// The one road for all that costs money. The goods follow from the product, are banked once in the frame in which the
// store answers, whatever the clock says; then the store is told; the show comes last. What was paid for but never
// banked comes at the next start.
//
// A feature lists its products in a file products.json in its own folder under assets/:
//     {"brisolo.dice.few": {"title": "A few spoons", "dollars": 0.99, "goods": {"Diamond": 20}}}
// and sells them:
//     addBuyButton(card, "brisolo.dice.few", {0, -80}, {184, 64}, [&panel](const Bought& bought) { panel.cheer(); });
// Nobody needs two products with the same "one_of": while one of them is on its way, none is sold.
// Goods that MyDB can bank need no more than that. For anything else:
//     static const GrantDefinition spoons{"brisolo.dice.", [](Bought& bought) { addSpoons(10 * bought.quantity); }};
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "core/state/reward.h"

struct Bought {
    std::string product;
    std::string note;  // as given with the order: for goods that depend on more than the product, such as the card
    int quantity = 1;
    std::vector<RewardDataType> goods;  // times the quantity, but for minutes
};

// Runs for each purchase of a product whose id begins with `products`, just before `bought.goods` are banked, to which
// it may add. It may run at the game's start, without any panel or scene: let it work on the save alone.
// `isOwned` tells what the player has already, by whatever way, and so has no use for.
struct GrantDefinition {
    GrantDefinition(std::string products, std::function<void(Bought&)> grant,
                    std::function<bool(const std::string& product)> isOwned = {});
};

// Shows what the player has got already. Without one, or when its component is gone, the goods come in the shop's cart.
using PurchaseShow = std::function<void(const Bought&)>;

// Whoever shows an offer asks this, and `buy()` asks it, too: another device or another purchase may have brought it
// since.
bool isOwned(const std::string& product);

// Waiting, cancelling and failing are shown to the player here; `failed` need do nothing about it. What the store has
// yet to answer for isn't sold again.
void buy(const std::string& product, Component& buyer, PurchaseShow show = {}, std::string note = {},
         std::function<void()> failed = {});

std::vector<RewardDataType> goodsOf(std::string_view product);
std::string priceOf(std::string_view product);                   // "$4.99"; "" for what the store doesn't have
std::vector<std::string> productsLike(std::string_view prefix);  // in the order of their files

// On a Button: shows the price, and buys at a click. While a late store still owes its answer, it says so instead, and
// also when the player has the goods by now.
class BuyButton : public Component {
  public:
    PurchaseShow show;
    std::function<void()> failed;
    void sell(std::string product, std::string note = {});
    const std::string& product() const { return product_; }

  private:
    friend BuyButton& addBuyButton(Node&, std::string, Vec2, Vec2, PurchaseShow);
    void showPrice();
    std::string product_, note_;
};
// A green button. Scripts say: tap #Buy_brisolo.dice.few
BuyButton& addBuyButton(Node& parent, std::string product, Vec2 at, Vec2 size, PurchaseShow show = {});

// After each purchase has been banked, of whatever product.
Signal<const Bought&>& purchaseBanked();
