// The events whose things some customers carry: chef's caps and flowers. Not there yet.
#pragma once
#include "core/engine.h"

class ChefFortuneEventHelper : public Component {
  public:
    static inline Ref<ChefFortuneEventHelper> instance;
    virtual void ChefFortuneCustomerServed() = 0;
    virtual void GameCompleted() = 0;
};

class FlowerEventHelper : public Component {
  public:
    static inline Ref<FlowerEventHelper> instance;
    virtual void FlowerCustomerServed() = 0;
};
