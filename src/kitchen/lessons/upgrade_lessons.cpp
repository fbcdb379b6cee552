// On the upgrade screen the player learns to upgrade, as soon as there are coins for it.
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "kitchen/lessons/lesson_files.h"
#include "kitchen/lessons/tutorial.h"
#include "map/upgrades/kitchen_upgrades.h"

static void teach() {
    UpgradeController& upgrades = *UpgradeController::instance;
    auto& queue = TutorialManager::instance;
    if (!queue || SPrefs::GetInt(DBKeys::GameTotalCoins) < UpgradeController::coinsForTutorials) return;
    if (upgrades.tutorials.empty()) upgrades.tutorials = lessons::forMap(upgrades.node(), "upgrades");
    queue->Init(upgrades.tutorials);
    queue->StartTutorial([] { DebugClass::DebugNormalMessage("Update tutorial Ficnish"); });
}
static const Listening opened = UpgradeController::screenOpened.add(teach);
