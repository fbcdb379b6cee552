/*
 * Shows the one look that belongs to the item's upgrade level, after switching all of them off.
 */
#include "kitchen/spare/upgrade_looks.h"

#include "kitchen/kitchen_items.h"

void UpgradeItemSprite::CheckForUpgradeFunction() {
    for (auto& look : TotalUpgradeSptite) look->setActive(false);
    if (!item) return logError("Please Put ItemObject");
    UpgradeItemIndex = item->currentStatus;
    // With three looks, level 2 shows the last and level 3 shows none.
    if (UpgradeItemIndex >= 0 && UpgradeItemIndex < int(TotalUpgradeSptite.size()))
        TotalUpgradeSptite[size_t(UpgradeItemIndex)]->setActive(true);
}
