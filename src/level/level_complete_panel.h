// The panel after a won level. Not there yet.
#pragma once
#include "core/engine.h"

class LevelCompleteScript : public Component {
  public:
    static inline Ref<LevelCompleteScript> instance;
    bool IsLevelEnd = false;
};
