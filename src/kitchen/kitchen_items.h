// What the things of a kitchen are worth: prices, cook times and servings by upgrade, the level from which they are
// there, and the dishes that can be ordered.
//
// A dish is known by its item code: the food's number, followed by the recipe's unless that is 0 ("2", "21", "010").
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "core/state/item_table.h"

class Tutorial;

// On a thing of the kitchen, or on a dish in an order: its item's values at the player's upgrade level. They are taken
// when it wakes, so the level's tables must be there before its kitchen.
class Item : public Component {
  public:
    explicit Item(std::string id = {}) : FoodID(std::move(id)) {}
    std::string FoodID;
    int Coins = 0, TotalServing = 0, CookTime = 0, BurnTime = 0;
    int MinimumLevelToUnlock = 0;
    int currentStatus = 0;  // the upgrade level, -1 when the player's record doesn't know it

    void InitializePriceAndUpgrades();
    void onWake() override { InitializePriceAndUpgrades(); }
};

// On the holder of an ordered dish: what the customer pays for it.
struct TotalCoinsForFood : Component {
    int TotalCoins = 0;
};

// A dish that can be ordered: its code, and what fills a node with its picture for an order, with an Item for each part
// that it is paid for.
struct FoodItem {
    std::string ItemCode;
    std::function<void(Node&)> FoodPrefab;
    std::vector<std::string> parts = {};  // their ids
};
struct CustomerFoodItem {
    std::vector<FoodItem> allFoodItems;
    const FoodItem* find(std::string_view code) const;  // none when the restaurant doesn't make it
};

// Every code that a dish of any restaurant can have: nothing else can be served.
class TagsController : public First<TagsController> {
  public:
    std::vector<std::string> TagList;

    static bool HasTag(std::string_view tag);
    void onWake() override;
};

// Hides a thing of the kitchen until the level in which its item is unlocked. The first time it is shown, it sparkles.
class UnlockerScript : public Component {
  public:
    explicit UnlockerScript(std::string id) : FoodID(std::move(id)) {}
    std::string FoodID;
    Ref<Node> FirstTimeUnlockParticle;

    void onStart() override { StartFunction(); }
    void StartFunction();
    static bool CheckIsUnlocked(int requiredLevel);

  private:
    Routine FirstTime();
};

// At the top of a kitchen: what the rest of the level needs to know of it.
class Food_Container_For_Hint : public First<Food_Container_For_Hint> {
  public:
    CustomerFoodItem FoodItemScriptable;
    std::vector<Ref<Node>> ObjectPositions;  // its things by number, for stations that know them so
    std::vector<Ref<Tutorial>> tutorials;    // the restaurant's own
    void onStart() override;
};
