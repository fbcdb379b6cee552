// The gift box that comes with a new restaurant. Not there yet.
#pragma once
#include "core/engine.h"

class GiftOpenPAnel : public Component {
  public:
    bool isClaimed = false;
};
