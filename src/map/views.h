// The map's two views: the levels of a restaurant, and the restaurants. Not there yet.
#pragma once
#include "core/engine.h"

class LevelsAndTruckViewController : public Component {
  public:
    static inline Ref<LevelsAndTruckViewController> instance;
    Ref<Node> TempLevelSelection, TempTruckSelection, TempBonusLevelSelection;
    bool IsStartingViewLevelSelection = true, truckSelectionIsAutoOpenQueue = false;
    void ScreenSwitched(bool) {}
    void OpenAvailableTruckLevelSelection() {}
};
