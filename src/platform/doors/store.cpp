/*
 * Plays the store on a desktop: it prices the goods, asks the player through a StandIn, and keeps
 * each success in the preferences as owed until confirm() strikes it out. buy() looks the product
 * up, asks, makes an order and a receipt, records the debt and only then answers. The variables
 * below hold what steer() was told and shape the purchases and confirmations that follow.
 */
#include "platform/doors/store.h"

#include <cmath>
#include <map>

#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/doors/region.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "platform/scene/clock.h"

namespace engine {

static StandIn till;
static std::string quantity = "1";
static int secondsToAnswer = 0;
static bool deliversTwice = false, deaf = false;

bool Store::ready() { return till.ready; }

// As stores do it: near the dollar's worth, and a number that looks like a price. Money they don't take becomes
// dollars.
static double localPrice(double dollars, std::string& currency) {
    static const std::map<std::string, double, std::less<>> perDollar{
        {"USD", 1},   {"EUR", 1},  {"GBP", 0.85}, {"INR", 85},    {"JPY", 150}, {"KRW", 1400},  {"CNY", 7},
        {"BRL", 5.5}, {"MXN", 19}, {"TRY", 35},   {"IDR", 16000}, {"THB", 35},  {"VND", 25000}, {"SAR", 3.75},
        {"AED", 3.7}, {"EGP", 50}, {"CAD", 1.4},  {"AUD", 1.5},   {"CHF", 0.9}, {"RUB", 90},    {"PKR", 280}};
    auto rate = perDollar.find(currency);
    // The caller's currency changes too, so that product() labels the price with the money it is
    // really in.
    if (rate == perDollar.end()) rate = perDollar.find(currency = "USD");
    if (currency == "USD") return dollars;
    double price = dollars * rate->second;
    // Small prices end in .99: 4.99 dollars in BRL are 27.445, which becomes 27.99.
    if (price < 50) return std::ceil(price) - 0.01;
    // Larger ones are rounded up to two leading digits: 4.99 dollars in JPY are 748.5, the step is
    // 10 and the price 750.
    double step = std::pow(10, std::floor(std::log10(price)) - 1);
    return std::ceil(price / step) * step;
}

const Json& Store::catalogue() {
    static const Json all = [] {
        Json found = Json::object();
        Resources::use("products", [&](const Json& products) { found = products; });
        return found;
    }();
    return all;
}

// Prices follow the language, so a change of it empties the cache, and pointers given out before
// are dead from then on. Until then they hold, since a map doesn't move its entries. Null for an
// id that the catalogue lacks.
const Product* Store::product(std::string_view id) {
    static std::map<std::string, Product, std::less<>> known;
    static std::string language;
    if (language != Device::language()) known.clear();
    language = Device::language();
    if (auto found = known.find(id); found != known.end()) return &found->second;

    auto entry = catalogue().find(id);
    if (entry == catalogue().end()) return nullptr;
    auto region = regionOfLanguage(language);
    Product product{std::string(id), entry->value("title", ""), "", region ? region->currency : "USD"};
    product.amount = localPrice(entry->value("dollars", 0.99), product.currency);
    product.price = moneyText(product.amount, product.currency, language);
    return &known.emplace(id, std::move(product)).first->second;
}

// ------------------------------------------------------------------ What is owed

JSON_FIELDS(Purchase, outcome, product, note, order, receipt)
static const char* const owedKey = "device/unconfirmed purchases";

std::vector<Purchase> Store::unconfirmed() {
    std::vector<Purchase> owed;
    if (auto kept = Preferences::get(owedKey)) guarded(owedKey, [&] { parseJson(*kept).get_to(owed); });
    return owed;
}

static void keep(const std::vector<Purchase>& owed) {
    Preferences::set(owedKey, jsonText(owed));
    Preferences::commit();
}

void Store::confirm(std::string_view order) {
    auto owed = unconfirmed();
    // Written back only when an order was struck out, so confirming it again changes nothing.
    if (!deaf && std::erase_if(owed, [order](const Purchase& purchase) { return purchase.order == order; })) keep(owed);
}

Signal<const Purchase&>& Store::deliveredAgain() {
    static Signal<const Purchase&> signal;
    return signal;
}

// ------------------------------------------------------------------ Buying

static std::string nextOrder() {
    const char* const key = "device/orders";
    int number = 0;
    readNumber(Preferences::get(key).value_or("0"), number);
    // The count goes on across runs and keeps two orders apart even when their times are equal.
    Preferences::set(key, std::to_string(++number));
    return "LOCAL." + std::to_string(deviceMicroseconds()) + "." + std::to_string(number);
}

// The shop's own record lies in the receipt as a text in a text in a text.
static std::string receiptFor(const Purchase& purchase) {
    std::string record = jsonText({{"orderId", purchase.order}, {"productId", purchase.product}, {"purchaseState", 0}});
    // Goes in right behind the opening brace and without quotes: "quantity 3" makes the record
    // start with {"quantity":3,
    record.insert(1, "\"quantity\":" + quantity + ",");
    Json payload{{"json", record}, {"signature", ""}};
    return jsonText({{"Store", "Local"}, {"TransactionID", purchase.order}, {"Payload", jsonText(payload)}});
}

// Takes a copy, because buy() doesn't wait for this task and its own purchase is gone when the
// signal fires.
static Task<> deliverAgain(Purchase purchase) {
    co_await delay(500);
    Store::deliveredAgain()(purchase);
}

Task<Purchase> Store::buy(std::string id, std::string note) {
    Purchase purchase{ServiceOutcome::failed, id, std::move(note), {}, {}};
    const Product* product = Store::product(id);
    if (!product) logError("the store has no product '" + id + "'");
    if (!product || !ready() || !Device::online()) co_return purchase;

    SystemQuestion question{deviceWords(product->title),
                            product->price + "\n" + deviceWords("This is a test: you won't be charged."),
                            {deviceWords("Buy"), deviceWords("Cancel")}};
    // From here on `product` must not be used: if the language changes while the player decides,
    // product() may throw the entry away.
    StandIn::Reply reply = co_await till.ask(question);
    purchase.outcome = reply.outcome;
    if (reply.outcome != ServiceOutcome::success) co_return purchase;

    purchase.order = nextOrder();
    purchase.receipt = receiptFor(purchase);
    // The debt is written down before the delay, so that a game closed while it waits finds the
    // purchase in unconfirmed() on its next run.
    auto owed = unconfirmed();
    owed.push_back(purchase);
    keep(owed);
    if (secondsToAnswer > 0) co_await delay(secondsToAnswer * 1000);
    if (deliversTwice) deliverAgain(purchase);
    co_return purchase;
}

// "twice" and "deaf" stay on until the program ends. "slow" is refused without a whole number, and
// what isn't known here goes on to the till.
bool Store::steer(std::string_view words) {
    auto [what, value] = firstWord(words);
    if (what == "slow") return readNumber(value, secondsToAnswer);
    if (what == "quantity")
        quantity = value;
    else if (words == "twice")
        deliversTwice = true;
    else if (words == "deaf")
        deaf = true;
    else
        return till.steer(words);
    return true;
}

}  // namespace engine
