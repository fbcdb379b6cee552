// Bodies that are on their way.
#include "map/free_lives.h"
#include "map/kitchen_upgrades.h"
#include "map/lives.h"
#include "map/upgrade_hints.h"

void HeartRefillTimer::OpenMainHeartPanel() {}
void HeartRefillTimer::StartConditions() {}
bool Free1HrUnlimitedTime::CheckForDailyInfiniteHeart() { return false; }
void UpgradeController::InitializeUpgrades(int, bool) {}
bool UpgradeController::IsInUpgradeScene() const { return false; }
void UpgradeController::ChangeToUpgradeScene() {}
void UpgradeController::OnUpgradeButtonClicked() {}
void UpgradeController::OnUpgradeSceneLoadComplete() {}
