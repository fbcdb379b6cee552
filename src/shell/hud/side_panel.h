// The player's coins, diamonds, boosters and lives at the screen's side. Not there yet.
#pragma once
#include <functional>

#include "core/engine.h"

enum class RewardType : int;
enum class CoinDiamondMoveEnum { CoinMoveEffect, DiamondMoveEffect, InfiniteHeartType };

class SideDiamondCoinPanel : public Component {
  public:
    static inline Ref<SideDiamondCoinPanel> instance;
    int CoinAndDiamondMovectr = 0;
    bool IsSidePanelOpen = false, isMoving = false, isHeartMoving = false;
    Ref<Node> CoinsAddPos, DiamodsAddPos;
    void CoinDiamondMove(Vec2 /*from*/, Vec2 /*to*/, CoinDiamondMoveEnum, std::function<void()> done) { done(); }
    void BoosterMove(RewardType, int /*amount*/, Vec2 /*from*/, bool /*isn't saved yet*/) {}
    void UpdateBothCoinsAndDiamondsPanel() {}
    void CanvasEnable(bool) {}
    void OpenSideStorage(bool /*with plus buttons*/) {}
    void CloseSideStorage() {}
    void CloseSideBoosterStoragePanel() {}
    void CloseHeartTab() {}
};

class SidePanelManager : public Component {
  public:
    static inline Ref<SidePanelManager> instance;
};
