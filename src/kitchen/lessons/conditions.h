// What must hold, besides the level, for a lesson to start: a sub-level, a booster in stock, an upgrade that is still
// to be bought.
#pragma once
#include <string>

#include "kitchen/kitchen_items.h"
#include "kitchen/lessons/tutorial.h"

struct BoosterHintStartCondition : BaseTutorialCondition {
    std::string boosterStorageKey;
    bool isGreaterThanZero = true;  // else the player must have none
    bool IsConditionPassed() override;
};

// The level doesn't forbid the dustbin.
struct FoodBurnTutorialCondition : BaseTutorialCondition {
    bool IsConditionPassed() override;
};

struct GameplayLevelCondition : BaseTutorialCondition {
    int currentLevel = 0, subLevel = 0;
    bool IsConditionPassed() override;
};

struct TruckTutorialCondition : BaseTutorialCondition {
    int sublevel = 1;
    bool IsConditionPassed() override;
};

// Up to that level, while the item has never been upgraded.
struct UpgradeHintStartCondition : BaseTutorialCondition {
    std::string Upgrade_itemID;
    int TruckID = 0, LevelNo = 0;
    bool IsConditionPassed() override;
};

// The player can pay for the item's first upgrade.
struct UpgradeTutorialCoinCondition : BaseTutorialCondition {
    int TruckID = 0;
    ItemMaster itemDetails;
    bool IsConditionPassed() override;
};
