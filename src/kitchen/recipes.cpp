/*
 * Reads a restaurant's recipes from a JSON resource into plain structs, and tells whether a
 * topping can turn one dish into another. Each file is kept once read, so callers asking for the
 * same restaurant share one read-only copy.
 */
#include "kitchen/recipes.h"

#include <algorithm>
#include <map>
#include <string>

#include "platform/json.h"
#include "platform/resources.h"

JSON_FIELDS(RecepieStep, recepieID, recepieStepType)
JSON_FIELDS(FoodRecepiesInfo, receipeID, foodRecepieSteps)
JSON_FIELDS(ToppingAddResultInfo, addToDishId, resultDishId)
JSON_FIELDS(ToppingConditionsInfo, toppingId, toppingAddResultInfo)
JSON_FIELDS(ItemTapConditionInfo, recepieStepForCondition, animationCondition, showTarget)
JSON_FIELDS(FoodReceipiesCreationData, truckIndex, foodRecepiesInfos, toppingConditionsInfos, itemTapConditionsInfos,
            showRecepieStepsTutorial)

bool ToppingConditionsInfo::DoesConditionExist(std::string_view addFrom, std::string_view result) const {
    // Both must match within the same entry: a result listed under a different addToDishId doesn't
    // count.
    return std::ranges::any_of(toppingAddResultInfo, [&](const ToppingAddResultInfo& info) {
        return info.addToDishId == addFrom && std::ranges::find(info.resultDishId, result) != info.resultDishId.end();
    });
}

std::shared_ptr<const FoodReceipiesCreationData> FoodReceipiesCreationData::load(int restaurant) {
    static std::map<int, std::shared_ptr<const FoodReceipiesCreationData>> known;
    auto& recipes = known[restaurant];
    std::string path = "recipes/restaurant" + std::to_string(restaurant);
    // `recipes` refers to the map's own slot, so filling it below also stores it. A missing file
    // leaves the slot null, and the next call looks for it again.
    if (recipes || !engine::Resources::exists(path)) return recipes;
    engine::Resources::use(path, [&](const engine::Json& file) {
        recipes = std::make_shared<FoodReceipiesCreationData>(file.get<FoodReceipiesCreationData>());
    });
    return recipes;
}
