// How the dishes of a restaurant are made, step by step, for the hand that shows the player what to tap next. In every
// list the first entry that fits counts.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

enum class RecepieStepType {
    INGREDIENT,          // tapped to put something on the stove
    COOKING_TOOL,        // cooks it
    PICK_PLATE,          // what is tapped to serve
    TOPPING,             // tapped to add itself to a plate
    TOPPING_TOOL,        // makes a topping
    TOPPING_INGREDIENT,  // tapped to feed that
};

struct RecepieStep {
    std::string recepieID;  // Item::FoodID of the thing
    RecepieStepType recepieStepType = RecepieStepType::INGREDIENT;
    bool IsEqual(const RecepieStep& other) const { return *this == other; }
    bool operator==(const RecepieStep&) const = default;
};

struct FoodRecepiesInfo {
    std::string receipeID;  // the dish's code
    std::vector<RecepieStep> foodRecepieSteps;
};

struct ToppingAddResultInfo {
    std::string addToDishId;
    std::vector<std::string> resultDishId;  // what it may become, with this topping and perhaps others
};
struct ToppingConditionsInfo {
    std::string toppingId;
    std::vector<ToppingAddResultInfo> toppingAddResultInfo;
    bool DoesConditionExist(std::string_view addFrom, std::string_view result) const;
};

// A step that waits for a plate in some state, which a tap on `showTarget` brings about.
struct ItemTapConditionInfo {
    RecepieStep recepieStepForCondition;
    std::string animationCondition;
    RecepieStep showTarget;
};

struct FoodReceipiesCreationData {
    int truckIndex = 0;
    std::vector<FoodRecepiesInfo> foodRecepiesInfos;
    std::vector<ToppingConditionsInfo> toppingConditionsInfos;
    std::vector<ItemTapConditionInfo> itemTapConditionsInfos;
    std::vector<std::string> showRecepieStepsTutorial;  // dishes that a returning player is shown how to make

    // "recipes/restaurantN"; kept once read, none when missing or damaged.
    static std::shared_ptr<const FoodReceipiesCreationData> load(int restaurant);
};
