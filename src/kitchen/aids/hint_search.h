// Which tap brings a dish one step nearer to its customer. It is worked out from the restaurant's recipes and from what
// the stations hold right now, so it knows no kitchen by name. Recipes can't tell all that later kitchens ask for
// (shared grills, heat buttons, holding plates): there the cook's plan, which reads the taps themselves, checks and
// completes them. The hint hand and the lessons both ask it.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "kitchen/recipes.h"

class CooksPlan;
class CustomerMaster;
class Item;
class MoveToDestinationItem;
class NonAutoItemScript;

struct GameplayHintCalculationData {
    bool calculationResult = false;  // there is a tap
    Ref<Node> targetTransform;
    int stepIndex = -1;             // in the recipe
    bool isTapOnCondition = false;  // the tap only prepares that step, as a bun for what is on the stove
    enum Purpose { begin, plate, add, serve, tend, throwAway } purpose = add;
    explicit operator bool() const { return calculationResult; }
};

// A look at the kitchen as it is now; not to be kept.
class HintSearch {
  public:
    using Tap = GameplayHintCalculationData;
    HintSearch(Node& kitchen, const FoodReceipiesCreationData& recipes);
    bool platesServeThemselves = false;

    const FoodRecepiesInfo* recipeOf(const std::string& code) const;
    Tap nextTap(const FoodRecepiesInfo& recipe) const;  // on what has come furthest
    Tap tapFor(const RecepieStep& step, const FoodRecepiesInfo& recipe) const;
    // As a cook would who has all orders in mind. Good food is thrown away only when nothing else goes on.
    Tap forAllOrders() const;
    Node* waste() const;  // burnt food, or else a dish that nobody waits for
    // What prepares a plate for the food that is ready on this tool, or else the machine to be started.
    Node* conditionTarget(const RecepieStep& tool) const;

    Node* GetItemWithId(const std::string& id) const;

  private:
    Tap CheckIfOrderIsDirectlyServable(const FoodRecepiesInfo& recipe) const;
    Tap CheckIfOrderIsServableByAddingTopping(const FoodRecepiesInfo& recipe) const;
    Tap CheckIfOrderIsBeingMadeByTool(const FoodRecepiesInfo& recipe) const;
    Tap AddOrderProcessBeginStep(const FoodRecepiesInfo& recipe) const;

    Tap GetPickPlateTapTargetTransform(Node& holder, const FoodRecepiesInfo& recipe) const;
    Tap GetToppingAddTapTargetTransform(Node& holder, const FoodRecepiesInfo& recipe) const;
    Tap GetCookingToolTapTargetTransform(Node& tool, const RecepieStep& step) const;
    Tap GetIngredientTapTargetTransform(Node& ingredient) const;

    Tap planned(const FoodRecepiesInfo& recipe) const;
    bool isMadeWith(const Node& thing, const FoodRecepiesInfo& recipe) const;
    static Node* nextTowards(Node& raw, const NonAutoItemScript& maker);
    bool isMoreWanted(const FoodRecepiesInfo& recipe) const;
    const ToppingConditionsInfo* GetToppingBeAdded(const std::string& dish, const std::string& wanted) const;
    Tap madeTopping(const std::string& topping, const FoodRecepiesInfo& recipe) const;
    Tap readyTopping(const std::string& topping, const Node& plate, const FoodRecepiesInfo& recipe) const;
    const ItemTapConditionInfo* conditionOf(const RecepieStep& step) const;
    std::string GetCookingToolAnimationCondition(const std::string& tool) const;
    std::vector<Node*> GetAllItemWithId(const std::string& id) const;
    Node* objectOf(const FoodRecepiesInfo& recipe, RecepieStepType type) const;  // of the first such step

    Node& kitchen_;
    std::vector<Item*> items_;  // the active ones, in the order of the tree
    const FoodReceipiesCreationData& recipes_;
    CooksPlan& plan_;
};

// The codes of what a customer has ordered, and what isn't on its way yet.
std::vector<std::string> dishesAwaitedBy(const CustomerMaster& customer);
