// Builds the kitchen of the restaurant in which the level plays. Customers, the start panel and the loading screen wait
// for it. When the level, its tables or its kitchen can't be had, it gives up, and the loading screen leads back to the
// map.
#pragma once
#include <string>

#include "core/engine.h"

class FoodTrucksSpawner : public First<FoodTrucksSpawner> {
  public:
    Ref<Node> Truck;               // the kitchen
    bool PrefabGenerated = false;  // it is there
    bool Failed = false;           // it will not come

    void GiveUp(const std::string& reason);  // returns the life and the boosters that were paid for the level

    void onWake() override;

  private:
    Routine SpawnTruck();
    void GeneratedTruckSetup();
};
