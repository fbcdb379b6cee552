// Bodies that are on their way.
#include "map/kitchen_upgrades.h"
#include "map/upgrade_hints.h"

void UpgradeController::InitializeUpgrades(int, bool) {}
// The answer is false at any time, even after ChangeToUpgradeScene, which changes nothing and
// leaves no record.
bool UpgradeController::IsInUpgradeScene() const { return false; }
void UpgradeController::ChangeToUpgradeScene() {}
void UpgradeController::OnUpgradeButtonClicked() {}
void UpgradeController::OnUpgradeSceneLoadComplete() {}
