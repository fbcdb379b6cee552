// Builds the kitchen of the restaurant in which the level plays. Customers, the start panel and the loading screen wait
// for it. When the level, its tables or its kitchen can't be had, it tells so, and the player goes back to the map.
#pragma once
#include <string_view>

#include "core/engine.h"

class FoodTrucksSpawner : public Component {
  public:
    static inline Ref<FoodTrucksSpawner> instance;
    Ref<Node> Truck;               // the kitchen
    bool PrefabGenerated = false;  // it is there
    bool Failed = false;           // it will not come: the life has been returned

    Routine SpawnTruck();
    void GeneratedTruckSetup();
    void GiveUp(std::string_view reason);

    void onWake() override;
    void onStart() override;
};
