// Who gets a finished dish: of all who wait for one, the customer with the least patience left. Also writes the
// customers' orders, and works the boosters that serve or soothe them by magic.
#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "core/state/level_config.h"
#include "kitchen/kitchen_items.h"

class CustomerMaster;

class CustomerFoodServeHandle : public First<CustomerFoodServeHandle> {
  public:
    CustomerFoodItem customerFoodItem;       // what the restaurant makes
    std::vector<Ref<Node>> ActiveCustomers;  // those who wait at their spots, as they came; tagged "ActiveCustomer"
    int useOfInstaServeBooster = 0, useOfMagicServeBooster = 0, useOfCandyBooster = 0;

    // Adds a dish to a customer's order. Throws when the restaurant doesn't make it.
    void SpawnItemInCustomerBox(int foodID, int recipeIndex, Node& customer);
    int priceOf(const Order& order);
    bool hasLargeOrders();  // somebody in this level orders what is drawn larger, so all bubbles have room for it
    // Where in an order this finished dish is wanted; that place is taken from then on. None when nobody wants it.
    Node* FindItemWhoNeedsIT(std::string_view code);
    void InvalidClickPreafabSpawn(Node* tapped);  // a tap was of no use
    CustomerMaster* GetCustomerWithLowestFillAmount() const;

    // --- The boosters for the hand
    void InstaServeBooster();                       // serves who has the least patience
    void FindAllActiveCustomersForMagicBooster();   // serves all
    void FindCustomerWithLowestFillRateForCandy();  // gives back all patience to who has the least

  private:
    bool BoosterTapValidation();
    int serveByMagic(CustomerMaster& customer, const std::function<void(Node&)>& served);
    std::optional<bool> hasLargeOrders_;
    double boostersFrom_ = 0;  // game time from which a booster can be tapped again
};
