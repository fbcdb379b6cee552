/*
 * Answers whether a lesson's extra conditions hold, each from the running level, the play state or
 * the player's saved progress. The methods only read, so asking twice changes nothing.
 */
#include "kitchen/lessons/conditions.h"

#include "core/save/progress_records.h"
#include "core/save/save_keys.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "level/game_controller.h"

bool BoosterHintStartCondition::IsConditionPassed() {
    // A condition without a key fails in both modes, also when the player should have none.
    if (boosterStorageKey.empty()) return false;
    int stock = SPrefs::GetInt(boosterStorageKey);
    return isGreaterThanZero ? stock > 0 : stock == 0;
}

bool FoodBurnTutorialCondition::IsConditionPassed() {
    auto& level = GameController::instance;
    // With no level running this passes; it fails only when a level is there and has the
    // NO_DUSTBIN constraint.
    return !level || !level->MyLevel || level->MyLevel->specialConstraint != SpecialConstraint::NO_DUSTBIN;
}

bool GameplayLevelCondition::IsConditionPassed() {
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    return play.ThiscurrentLevel() == currentLevel && play.SubLevel == subLevel;
}

bool TruckTutorialCondition::IsConditionPassed() { return AlwaysAliveScript::instance->SubLevel == sublevel; }

bool UpgradeHintStartCondition::IsConditionPassed() {
    // With LevelNo 5 a player whose highest level is 5 still passes, one at 6 doesn't.
    if (highestLevel() > LevelNo) return false;
    int status = GameDataSave::instance->GetItemStatus(TruckID, Upgrade_itemID);
    DebugClass::DebugMessageWithColor("GetItemStatus: [" + std::to_string(TruckID) + "," + std::to_string(LevelNo) +
                                          "=>" + Upgrade_itemID + "] " + std::to_string(status),
                                      "yellow");
    return status == 0;
}

bool UpgradeTutorialCoinCondition::IsConditionPassed() {
    auto& prices = itemDetails.UpgradeCost;
    // The first upgrade costs prices[1], so an item with fewer than two prices never passes.
    return prices.size() > 1 && SPrefs::GetInt(DBKeys::GameTotalCoins) >= prices[1] &&
           GameDataSave::instance->GetItemStatus(TruckID, itemDetails.ItemID) == 0;
}
