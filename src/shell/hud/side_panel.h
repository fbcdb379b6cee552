// The player's coins, diamonds, boosters and lives at the screen's side. Not there yet.
#pragma once
#include "core/engine.h"

class SideDiamondCoinPanel : public Component {
  public:
    static inline Ref<SideDiamondCoinPanel> instance;
    int CoinAndDiamondMovectr = 0;
    bool IsSidePanelOpen = false, isMoving = false;
    void CanvasEnable(bool) {}
    void CloseSideStorage() {}
    void CloseSideBoosterStoragePanel() {}
    void CloseHeartTab() {}
};

class SidePanelManager : public Component {
  public:
    static inline Ref<SidePanelManager> instance;
};
