#include "level/results/level_summary.h"

#include "core/save/secure_store.h"
#include "level/customers/combo.h"
#include "level/customers/serving.h"
#include "level/game_controller.h"
#include "platform/json.h"

static constexpr const char* key = "LastLevelCollections";
JSON_FIELDS(GameplayCollection::Collection, goalTarget, amount)

GameplayCollection GameplayCollection::of(const GameController& level) {
    using enum EventGoalTarget;
    GameplayCollection summary;
    auto add = [&](EventGoalTarget goal, int amount) { summary.collections.push_back({goal, amount}); };
    auto addIfAny = [&](EventGoalTarget goal, int amount) {
        if (amount > 0) add(goal, amount);
    };
    const auto& serving = *CustomerFoodServeHandle::instance;
    const ComboHandler& combo = *ComboHandler::instance;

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

void GameplayCollection::keep() const { SPrefs::SetString(key, jsonText(collections)); }

std::shared_ptr<GameplayCollection> GameplayCollection::kept() {
    if (!SPrefs::HasKey(key)) return {};
    auto summary = std::make_shared<GameplayCollection>();
    guarded("the last level's summary", [&] { parseJson(SPrefs::GetString(key)).get_to(summary->collections); });
    return summary;
}

void GameplayCollection::forget() { SPrefs::DeleteKey(key); }
