// The event in which the player builds up an area. Not there yet.
#pragma once
#include "core/engine.h"

class BuildupEventController : public Component {
  public:
    static inline Ref<BuildupEventController> Instance;
    bool isLoadingProcess = false;
    Routine OpenBuildAreaForcely() { co_return; }
};
