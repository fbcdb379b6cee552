// The store of the device, where goods cost real money. What was paid for is owed to the player until the game confirms
// it, and may be delivered more than once. On a desktop nothing is charged: the store asks, and gives.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "platform/doors/service.h"
#include "platform/json_fwd.h"
#include "platform/scene/scene.h"

namespace engine {

struct Product {
    std::string id, title;
    std::string price;     // in the player's money and language: "4,99 €"
    std::string currency;  // "EUR"
    double amount = 0;     // 4.99
};

struct Purchase {
    ServiceOutcome outcome = ServiceOutcome::failed;
    std::string product;
    std::string note;     // the game's own, given with the order
    std::string order;    // after a success; names the payment
    std::string receipt;  // and the store's own record, with the quantity in it
};

class Store {
  public:
    static bool ready();             // it has started: without it the game counts the device as offline
    static const Json& catalogue();  // by id: what the build finds in all files named products.json
    static const Product* product(std::string_view id);
    static Task<Purchase> buy(std::string product, std::string note = {});  // asks the player to pay

    static void confirm(std::string_view order);  // the player has the goods
    static std::vector<Purchase> unconfirmed();   // also from earlier runs
    static Signal<const Purchase&>& deliveredAgain();

    // The words of stand_in.h, and "quantity 3": so many are bought at once, whatever it says; "slow 5": the answer
    // comes so many seconds after the payment; "twice": it comes a second time; "deaf": confirmations get lost.
    static bool steer(std::string_view words);
};

}  // namespace engine
