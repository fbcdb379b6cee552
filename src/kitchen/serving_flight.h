// A finished dish and its flight to the customer. Not there yet.
#pragma once
#include "core/engine.h"

class MoveToDestinationItem : public Component {
  public:
    void StartAutoServeBooster() {}
};
