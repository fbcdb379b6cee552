// Who gets a finished dish. Not there yet.
#pragma once
#include "core/engine.h"
#include "kitchen/kitchen_items.h"

// Keeps the use counts of three serving boosters, which the level summary reads through the
// instance set on waking; the serving calls have empty bodies, so calling them changes nothing.
class CustomerFoodServeHandle : public Component {
  public:
    static inline Ref<CustomerFoodServeHandle> instance;
    CustomerFoodItem customerFoodItem;
    int useOfInstaServeBooster = 0, useOfMagicServeBooster = 0, useOfCandyBooster = 0;
    void InvalidClickPreafabSpawn(Node*) {}
    void SpawnItemInCustomerBox(int, int, int, Node&, int) {}
    void InstaServeBooster() {}
    void FindAllActiveCustomersForMagicBooster() {}
    void FindCustomerWithLowestFillRateForCandy() {}
    void onWake() override { instance = this; }
};
