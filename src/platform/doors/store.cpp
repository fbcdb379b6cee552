#include "platform/doors/store.h"

#include <cmath>
#include <map>

#include "platform/doors/device.h"
#include "platform/doors/region.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"
#include "platform/log.h"
#include "platform/resources.h"
#include "platform/scene/clock.h"
#include "platform/ui/ui.h"

namespace engine {

static StandIn till;
static int quantity = 1;

bool Store::ready() { return till.ready; }

// As stores do it: near the dollar's worth, and a number that looks like a price. Money they don't take becomes
// dollars.
static double localPrice(double dollars, std::string& currency) {
    static const std::map<std::string, double, std::less<>> perDollar{
        {"USD", 1},   {"EUR", 1},  {"GBP", 0.85}, {"INR", 85},    {"JPY", 150}, {"KRW", 1400},  {"CNY", 7},
        {"BRL", 5.5}, {"MXN", 19}, {"TRY", 35},   {"IDR", 16000}, {"THB", 35},  {"VND", 25000}, {"SAR", 3.75},
        {"AED", 3.7}, {"EGP", 50}, {"CAD", 1.4},  {"AUD", 1.5},   {"CHF", 0.9}, {"RUB", 90},    {"PKR", 280}};
    auto rate = perDollar.find(currency);
    if (rate == perDollar.end()) rate = perDollar.find(currency = "USD");
    double price = dollars * rate->second;
    if (price < 50) return std::ceil(price) - 0.01;
    double step = std::pow(10, std::floor(std::log10(price)) - 1);
    return std::ceil(price / step) * step;
}

const Product* Store::product(std::string_view id) {
    static std::map<std::string, Product, std::less<>> known;
    static std::string language;
    if (language != Device::language()) known.clear();
    language = Device::language();
    if (auto found = known.find(id); found != known.end()) return &found->second;

    auto all = Resources::json("store/products");
    auto entry = all ? all->find(id) : Json::const_iterator();  // the end of what is no object
    if (!all || entry == all->end()) return nullptr;
    auto region = regionOfLanguage(language);
    Product product{std::string(id), entry->value("title", ""), "", region ? region->currency : "USD"};
    double price = localPrice(entry->value("dollars", 0.99), product.currency);
    product.price = moneyText(price, product.currency, language);
    return &known.emplace(id, std::move(product)).first->second;
}

// The shop's own record lies in the receipt as a text in a text in a text.
static std::string receiptFor(const std::string& product) {
    static int number = 0;
    std::string order = "LOCAL." + std::to_string(deviceMicroseconds()) + "." + std::to_string(++number);
    Json record{{"orderId", order}, {"productId", product}, {"quantity", quantity}, {"purchaseState", 0}};
    Json payload{{"json", jsonText(record)}, {"signature", ""}};
    return jsonText({{"Store", "Local"}, {"TransactionID", order}, {"Payload", jsonText(payload)}});
}

Task<Purchase> Store::buy(std::string id) {
    Purchase purchase{ServiceOutcome::failed, id, ""};
    const Product* product = Store::product(id);
    if (!product) logError("the store has no product '" + id + "'");
    if (!product || !ready() || !Device::online()) co_return purchase;

    SystemQuestion question{
        product->title, product->price + "\nThis is a trial: nothing is charged.", {"Buy", "Cancel"}};
    StandIn::Reply reply = co_await till.ask(question);
    purchase.outcome = reply.outcome;
    if (reply.outcome == ServiceOutcome::success) purchase.receipt = receiptFor(id);
    co_return purchase;
}

void StoreButton::onStart() {
    node().need<Button>().clicked.add([this] {
        if (enabled()) sell();
    });
}

Task<> StoreButton::sell() {
    Ref<StoreButton> self = *this;  // its panel may close meanwhile
    pressed();
    Purchase purchase = co_await Store::buy(product);
    if (!self)
        logError("nobody is left to hand over " + purchase.product);
    else if (purchase.outcome == ServiceOutcome::success)
        completed(purchase);
    else
        failed();
}

bool Store::steer(std::string_view words) {
    auto [what, value] = firstWord(words);
    return what == "quantity" ? readNumber(value, quantity) : till.steer(words);
}

}  // namespace engine
