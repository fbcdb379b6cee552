// The game of four covered plates. Not there yet.
#pragma once
#include "core/engine.h"

class PickPlateEvent_PlayAreaController : public Component {
  public:
    static inline Ref<PickPlateEvent_PlayAreaController> instance;
    int LevelIncCounter = 0;
    bool IsPlayAgain = false, IsUsedDiamond = false;
};
