// Places the running events on the map. There are none yet.
#pragma once
#include "core/engine.h"

class EventsGenerator : public Component {
  public:
    static inline Ref<EventsGenerator> Instance;
    bool areEventsInitialized = false;
};
