#include "shell/hud/side_panel.h"

void SideDiamondCoinPanel::CoinDiamondMove(std::optional<Vec2>, Vec2, CoinDiamondMoveEnum,
                                           std::function<void()> CompletedAction, bool) {
    if (CompletedAction) CompletedAction();
}
void SideDiamondCoinPanel::CanvasEnable(bool) {}
void SideDiamondCoinPanel::OpenSideStorage(bool) {}
void SideDiamondCoinPanel::CloseSideStorage() {}
void SideDiamondCoinPanel::CloseSideBoosterStoragePanel() {}
void SideDiamondCoinPanel::CloseHeartTab() {}
void SideDiamondCoinPanel::onWake() {}
void SideDiamondCoinPanel::onStart() {}
