// Builds a level's kitchen. Not there yet.
#pragma once
#include "core/engine.h"

class FoodTrucksSpawner : public Component {
  public:
    static inline Ref<FoodTrucksSpawner> instance;
    bool PrefabGenerated = false;
};
