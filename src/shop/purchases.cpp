/*
 * Sells products, banks what the store reports as paid and shows the goods. buy leads through
 * order to the store, and the answer goes through take, as does whatever Deliveries collects. take
 * skips orders banked before, lets bank grant and save the others, and confirms to the store once
 * the save is written. The list in unanswered holds back second taps and the collecting while a
 * purchase is open. GrantDefinition objects add grants and tests of ownership, matched by the
 * start of the product's name.
 */
#include "shop/purchases.h"

#include "accounts/cloud_save.h"
#include "accounts/ledger.h"
#include "accounts/save_owner.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/analytics.h"
#include "core/state/game_events.h"
#include "core/state/reward_lists.h"
#include "core/telemetry/levels.h"
#include "core/text_sound/localised_text.h"
#include "core/time/server_clock.h"
#include "platform/doors/preferences.h"
#include "platform/doors/store.h"
#include "platform/json.h"
#include "platform/ui/price.h"
#include "platform/ui/ui.h"
#include "shell/notices/toast.h"
#include "shell/rewards/claim.h"
#include "shell/rewards/widgets.h"
#include "shop/paying/cart.h"
#include "shop/paying/progress.h"

// ------------------------------------------------------------------ The catalogue

static const Json& entryOf(std::string_view product) {
    // Lets an unknown product return a reference too, and value() then gives its default.
    static const Json none = Json::object();
    auto entry = Store::catalogue().find(product);
    return entry == Store::catalogue().end() ? none : *entry;
}

std::vector<RewardDataType> goodsOf(std::string_view product) {
    const Json& entry = entryOf(product);
    // The entry is const, where [] must not be used on a missing key, so contains comes first.
    return entry.contains("goods") && !entry["goods"].empty() ? readRewards(entry["goods"]) : Rewards{};
}

std::string priceOf(std::string_view product) {
    const Product* known = Store::product(product);
    return known ? known->price : "";
}

std::vector<std::string> productsLike(std::string_view prefix) {
    std::vector<std::string> found;
    for (auto& entry : Store::catalogue().items())
        if (entry.key().starts_with(prefix)) found.push_back(entry.key());
    return found;
}

static auto& grants() {
    // Made at first use, so a GrantDefinition that is itself a static object can register however
    // early it is constructed.
    static std::vector<std::pair<std::string, std::function<void(Bought&)>>> all;
    return all;
}
static auto& owners() {
    static std::vector<std::pair<std::string, std::function<bool(const std::string&)>>> all;
    return all;
}
GrantDefinition::GrantDefinition(std::string products, std::function<void(Bought&)> grant,
                                 std::function<bool(const std::string&)> isOwned) {
    // Copied here because the next line moves the text away.
    if (isOwned) owners().emplace_back(products, std::move(isOwned));
    if (grant) grants().emplace_back(std::move(products), std::move(grant));
}

// ------------------------------------------------------------------ Banking

static bool isSingle(const std::string& product) { return entryOf(product).value("single", false); }

// As the receipt says, else 1. The store's record lies in it as a text in a text in a text.
static int GetPurchaseQuantity(const Purchase& purchase) {
    constexpr int mostAtOnce = 1000;  // more is nonsense
    // A missing layer or one of another type throws, and the purchase then counts as one.
    try {
        Json payload = parseJson(parseJson(purchase.receipt).at("Payload").get<std::string>());
        Json said = parseJson(payload.at("json").get<std::string>()).at("quantity");
        // A negative number, a fraction or a text isn't unsigned, and 0 or 1001 is out of range;
        // they all end as 1.
        if (said.is_number_unsigned() && said >= 1 && said <= mostAtOnce) return said.get<int>();
    } catch (const Json::exception&) {
        // One was paid for in any case.
    }
    if (auto& analytics = AnalyticsEvents::Instance) analytics->LogEvent_InappPurchase(purchase.product);
    return 1;
}

// False when the order was banked before. The last ones are remembered, a line each.
static bool rememberOrder(const std::string& order) {
    constexpr const char* key = "BankedOrders";
    constexpr int kept = 200;
    std::string orders = SPrefs::GetString(key, "\n");
    // The text begins and ends with a line break, so each order stands between two of them and
    // order 12 isn't found inside 123.
    if (orders.find("\n" + order + "\n") != orders.npos) return false;
    // 200 orders have 201 line breaks, so the oldest goes before the new one is added. Searching
    // from 1 skips the leading break, and the next one becomes the new start.
    if (std::ranges::count(orders, '\n') > kept) orders.erase(0, orders.find('\n', 1));
    SPrefs::SetString(key, orders + order + "\n");
    return true;
}

static bool isMinutes(const RewardDataType& item) {
    return item.IsInifiniteType() || item.rewardType == RewardType::InfiniteHeartTime;
}

// The store keeps with an order whose it is: "12\n", and then the feature's own note. An older game's has no name.
static std::string ownNote(const std::string& note) { return note.substr(note.find('\n') + 1); }
static bool isOthers(const std::string& note) {
    const size_t end = note.find('\n');
    // A note without a line break names no owner, so the order counts as this player's.
    return end != note.npos && SaveOwner::isOthers(note.substr(0, end));
}

static Bought bank(const Purchase& purchase) {
    // A single product counts once, and its receipt isn't even read.
    const int quantity = isSingle(purchase.product) ? 1 : GetPurchaseQuantity(purchase);
    Bought bought{purchase.product, ownNote(purchase.note), quantity, goodsOf(purchase.product)};
    for (RewardDataType& item : bought.goods)
        if (!isMinutes(item)) item.Amount *= quantity;
    // Each grant whose prefix fits gets the purchase by reference. They run before the goods are
    // saved, so what a grant changes in them is what the next loop saves.
    for (auto& [products, grant] : grants())
        if (bought.product.starts_with(products)) guarded("granting " + bought.product, [&] { grant(bought); });
    for (const RewardDataType& item : bought.goods) {
        guarded("banking " + bought.product, [&] { MyDB::SavePaidReward(item.rewardType, item.Amount); });
        if (item.rewardType == RewardType::InfiniteHeartTime) MyDB::SETDATA(DBKeys::UnlimitedPlayTime, 1);
    }
    SPrefs::SetInt(DBKeys::NoAds_PurchasedKey, 1);  // whatever it was
    return bought;
}

Signal<const Bought&>& purchaseBanked() {
    static Signal<const Bought&> signal;
    return signal;
}

// None when there is nothing new. A product that this version of the game doesn't know stays owed, and so does what
// another player has paid for, until they are back.
static std::optional<Bought> take(const Purchase& purchase) {
    if (!Store::product(purchase.product) || isOthers(purchase.note)) return {};
    std::optional<Bought> bought;
    const ClaimName name("order " + purchase.order);
    // rememberOrder notes the order while it answers, so it may be asked just once for each
    // delivery. Its list forgets the oldest orders, and the ledger is consulted as well.
    if (rememberOrder(purchase.order) && !Ledger::kept().entries.contains(LedgerName::broughtBy(name.text)))
        countOnce(name, {}, [&] { bought = bank(purchase); });
    // Confirming first could lose the goods: if the game ended before the save was written, the
    // store would owe nothing and the player would have nothing. An order that was banked before
    // is confirmed too, or it would stay owed.
    if (Preferences::commit()) Store::confirm(purchase.order);  // else the next start asks for it again
    if (!bought) return {};
    // Told last, when the goods are banked and the store has had its confirmation.
    guarded("telling of a purchase", [&] { purchaseBanked()(*bought); });
    return bought;
}

// ------------------------------------------------------------------ Buying

static std::vector<std::string>& unanswered() {  // products
    static std::vector<std::string> all;
    return all;
}
static bool isOnItsWay(const std::string& product) {
    const std::string kind = entryOf(product).value("one_of", "");
    return std::ranges::any_of(unanswered(), [&](const std::string& late) {
        // Two products with the same one_of block each other while either is open. Without the
        // test for an empty kind, all products that have none would match one another.
        return late == product || (!kind.empty() && entryOf(late).value("one_of", "") == kind);
    });
}

// Takes its arguments by value, since it goes on waiting after the caller has returned. The buyer
// may vanish in that time, and then the general effect shows the goods.
static Routine showWhenSeen(Bought bought, Ref<Component> buyer = {}, PurchaseShow show = {}) {
    co_await until([buyer] { return IAP_PurchaseHelper::isAwaited(buyer); });
    buyer&& show ? show(bought) : OfferPurchaseEffect::Activate(bought.goods);
}

// Both are needed: where no owner test fits, fresh cloud data couldn't reveal that the product is
// owned, and waiting for it would be in vain.
static bool isSoldOnce(const std::string& product) {
    return isSingle(product) &&
           std::ranges::any_of(owners(), [&](auto& owner) { return product.starts_with(owner.first); });
}
bool isOwned(const std::string& product) {
    return std::ranges::any_of(owners(),
                               [&](auto& owner) { return product.starts_with(owner.first) && owner.second(product); });
}

// What can be had only once may have been bought on another device a moment ago, of which a slow cloud has yet to tell.
static Task<Purchase> askStore(std::string product, std::string note) {
    // 60 waits of 100 ms make about 6 seconds, after which the purchase goes on without the
    // cloud's answer.
    constexpr int patience = 60;  // tenths of a second
    if (isSoldOnce(product)) {
        const Task<bool> heard = LoginServerReadWriteController::ReadAllDataFromServer();
        for (int waits = 0; waits < patience && !heard.done(); ++waits) co_await delay(100);
    }
    // buy has asked this already, but the data just read may have changed the answer. The player's
    // name goes in front of the note, where isOthers looks for it when the order comes back.
    if (!isOwned(product)) co_return co_await Store::buy(product, SaveOwner::name() + "\n" + note);
    showToast("Already Purchased!");
    // Cancelled rather than failed, so order closes the waiting as something the player needn't be
    // told of.
    co_return {ServiceOutcome::cancelled, product, note, {}, {}};
}

static Task<> order(std::string product, std::string note, Ref<Component> buyer, PurchaseShow show,
                    std::function<void()> failed) {
    auto& progress = IAP_PurchaseHelper::instance;
    if (progress) progress->CheckInternetNow();
    // Listed for exactly as long as the store's answer is awaited, during which isOnItsWay refuses
    // a second order.
    unanswered().push_back(product);
    const Purchase purchase = co_await askStore(product, note);
    std::erase(unanswered(), product);
    const bool paid = purchase.outcome == ServiceOutcome::success;
    // Banked before the screen is dealt with, and whether or not the buyer still exists. Empty
    // when the order was banked earlier or has to stay owed, and then nothing is shown.
    const auto bought = paid ? take(purchase) : std::nullopt;
    if (paid)
        CollectInAppsForTestDoc::BuySuccessIAPForLevelDoc(product);
    else
        CollectInAppsForTestDoc::InAppClickedForLevelDoc(product);
    if (progress) progress->CloseProcessSpine(purchase.outcome != ServiceOutcome::failed, buyer);
    rewardsChanged();
    // Run by the helper and not by the buyer, whose panel may close before the goods can be shown.
    if (bought) progress->run(showWhenSeen(*bought, buyer, show));
    if (!paid && buyer && failed) failed();
}

void buy(const std::string& product, Component& buyer, PurchaseShow show, std::string note,
         std::function<void()> failed) {
    if (isOnItsWay(product)) return IAP_PurchaseHelper::tellItIsOnItsWay();
    if (isOwned(product)) return showToast("Already Purchased!");
    order(product, std::move(note), buyer, std::move(show), std::move(failed));
}

void BuyButton::sell(std::string product, std::string note) {
    product_ = std::move(product);
    note_ = std::move(note);
    showPrice();
}

void BuyButton::showPrice() {
    // While the waiting screen is up the button keeps its usual words; they change once the player
    // has left the waiting and the answer is still due.
    const bool late = isOnItsWay(product_) && !IAP_PurchaseHelper::isWaiting();
    setButtonWords(node().need<Button>(), late                ? words("On its way")
                                          : isOwned(product_) ? words("Owned")
                                                              : priceOf(product_));
}

BuyButton& addBuyButton(Node& parent, std::string product, Vec2 at, Vec2 size, PurchaseShow show) {
    Button& button = addButton(parent, {}, "green", at, size);
    button.node().name = "Buy_" + product;
    button.node().attach<Price>();
    auto& seller = button.node().attach<BuyButton>();
    seller.show = std::move(show);
    seller.sell(std::move(product));
    // Price, ownership and open orders change without word to the button, so its text is worked
    // out anew.
    keepFresh(button.node(), [&seller] { seller.showPrice(); });
    // Reads the product at the click, so a later sell gives the button another product without
    // another listener.
    button.clicked.add([&seller] { buy(seller.product_, seller, seller.show, seller.note_, seller.failed); });
    return seller;
}

// ------------------------------------------------------------------ What comes unasked

namespace {

// Takes what the store still owes from an earlier run, or delivers once more, and shows it when the map is there.
class Deliveries : public Component {
  public:
    void onStart() override {
        // The same purchase may arrive by several of these ways. receive needs no check for that,
        // because take returns nothing for an order already banked.
        listening_.add(Store::deliveredAgain(), [this](const Purchase& purchase) { receive(purchase); });
        listening_.add(GameDelegates::onUpdateLogInStatus, [this] { run(collectOwed()); });
        listening_.add(ServerTimeCheckController::wakes, [this](int) { run(collectOwed()); });
        run(collectOwed());
    }

  private:
    Routine collectOwed() {
        // The store may list a purchase that order is still waiting for. Taken here first, it
        // would be shown without its buyer's own effect.
        co_await until([] { return Store::ready() && unanswered().empty(); });
        for (const Purchase& purchase : Store::unconfirmed()) receive(purchase);
    }
    void receive(const Purchase& purchase) {
        if (auto bought = take(purchase)) run(showWhenSeen(*bought));
    }
    Subscriptions listening_;
};

}  // namespace

// order looks for an instance of IAP_PurchaseHelper to show the waiting and the goods, and this
// template makes it, next to the collecting of what is owed.
static const TemplateDefinition service{"Services/Purchases", [](Node& node) {
                                            node.attach<Deliveries>();
                                            node.attach<IAP_PurchaseHelper>();
                                        }};
