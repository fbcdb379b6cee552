// The store of the device, where goods cost real money. On a desktop nothing is charged: the store asks, and gives.
#pragma once
#include <string>
#include <string_view>

#include "platform/doors/service.h"
#include "platform/scene/scene.h"

namespace engine {

struct Product {
    std::string id, title;
    std::string price;     // in the player's money and language: "4,99 €"
    std::string currency;  // "EUR"
};

struct Purchase {
    ServiceOutcome outcome = ServiceOutcome::failed;
    std::string product;
    std::string receipt;  // after a success; the store's own record, with the quantity in it
};

class Store {
  public:
    static bool ready();  // it has started: without it the game counts the device as offline
    static const Product* product(std::string_view id);  // from assets/store/products.json
    static Task<Purchase> buy(std::string product);      // asks the player to pay

    // The words of stand_in.h, and "quantity 3": so many are bought at once.
    static bool steer(std::string_view words);
};

// Sells its product at a click of the Button on the same node.
class StoreButton : public Component {
  public:
    explicit StoreButton(std::string product) : product(std::move(product)) {}
    std::string product;
    Signal<> pressed;
    Signal<const Purchase&> completed;
    Signal<> failed;  // or cancelled
    void onStart() override;

  private:
    Task<> sell();
};

}  // namespace engine
