// Who gets a finished dish. Not there yet.
#pragma once
#include "core/engine.h"

class CustomerFoodServeHandle : public Component {
  public:
    static inline Ref<CustomerFoodServeHandle> instance;
    void InvalidClickPreafabSpawn(Node*) {}
};
