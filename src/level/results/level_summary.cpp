/*
 * Gathers what a won level's counters hold into a list of goal and amount pairs. The level
 * controller supplies the main totals, the serving handler and the combo handler the rest, and
 * both handlers must exist when this is called.
 */
#include "level/results/level_summary.h"

#include "level/customers/combo.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"

GameplayCollection GameplayCollection::of(const GameController& level) {
    using enum EventGoalTarget;
    GameplayCollection summary;
    auto add = [&](EventGoalTarget goal, int amount) { summary.collections.push_back({goal, amount}); };
    // Leaves out what never happened; plain add also records a zero, so coins, dishes and
    // customers are listed even when nothing was achieved.
    auto addIfAny = [&](EventGoalTarget goal, int amount) {
        if (amount > 0) add(goal, amount);
    };
    const auto& serving = *CustomerFoodServeHandle::instance;
    const ComboHandler& combo = *ComboHandler::instance;

    // Likes are reported only where they were the level's target, and then even at zero.
    if (level.MyLevel->levelTarget == LevelTarget::LIKES) add(LikeCollect, level.AchievedTargetValueLikes);
    add(CoinCollect, level.GetTotalCoinsAchievedAsPerTarget());
    add(EventGoalTarget::DishServed, level.totalDishServed);
    addIfAny(DoubleCoin_BoosterUse, level.TwoXBooster);
    addIfAny(InstaCook_BoosterUse, level.InstaCookBooster);
    addIfAny(BurnProof_BoosterUse, level.NoBurnBooster);
    addIfAny(AutoServe_BoosterUse, level.AutoServeBooster);
    addIfAny(Candy_BoosterUse, serving.useOfCandyBooster);
    addIfAny(InstaServe_BoosterUse, serving.useOfInstaServeBooster);
    addIfAny(MagicDish_BoosterUse, serving.useOfMagicServeBooster);
    add(EventGoalTarget::CustomerServed, level.totalCustomerServed);
    addIfAny(ThreeXCombo, combo.total3XComboCreated);
    addIfAny(FourXCombo, combo.total4XComboCreated);
    addIfAny(FiveXCombo, combo.total5XComboCreated);
    return summary;
}
