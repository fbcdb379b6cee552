// The event that counts served customers. Not there yet.
#pragma once
#include "core/engine.h"

class FoodRushEventHelper : public Component {
  public:
    static inline Ref<FoodRushEventHelper> instance;
    virtual void GameCompleted() = 0;
};
