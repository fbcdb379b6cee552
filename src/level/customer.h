// A customer with its order and its patience. Not there yet.
#pragma once
#include "core/engine.h"

class CustomerMaster : public Component {
  public:
    float CustomerWaitTime = 24;
    int TotalitemCount = 0;
};
