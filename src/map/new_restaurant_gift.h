// The gift that comes with a new restaurant. Not there yet.
#pragma once
#include "core/engine.h"

class NewTruckGiftSpawner : public Component {
  public:
    static inline Ref<NewTruckGiftSpawner> instance;
    bool hasCloneGenerated = false;
};
