// The event in which the player builds up an area. Not there yet.
#pragma once
#include "core/engine.h"

struct BuildupEventStaticVariables {
    static inline bool MoonCollectedOnLevelComplete = false;
    static int GetCurrentLevel() { return 1; }
    static void SetCurrentLevel(int) {}
    static int GetTotalMoons() { return 0; }
    static void SetTotalMoons(int) {}
};

class BuildupEventController : public Component {
  public:
    static inline Ref<BuildupEventController> Instance;
    bool isLoadingProcess = false;
    Routine OpenBuildAreaForcely() { co_return; }
};
