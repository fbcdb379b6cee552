// Levels as two older ways of writing them had them. What is played is a LevelConfig of core/state/level_config.h.
#pragma once
#include <vector>

#include "core/state/level_config.h"

namespace MyAssembly {
using LevelTarget = ::LevelTarget;
using MainConstraint = ::MainConstraint;
using SpecialConstraint = ::SpecialConstraint;
using OrderItem = ::OrderItem;
using Order = ::Order;
// Describes levels in two separate record shapes that share no code. The one in the namespace
// borrows the game's own target, constraint and order types through aliases, while the global one
// nests its own enumerations and lists customers with their food.
enum class Difficulty { EASY, MEDIUM, HARD };

// Shares its name with the global LevelConfig but is a different type, so code inside the
// namespace gets this one unless it writes the leading colons.
struct LevelConfig {
    LevelTarget levelTarget{};
    int targetValue = 0;
    MainConstraint mainConstraint{};
    int constraintValue = 0;
    SpecialConstraint specialConstraint{};
    std::vector<Order> orders;
    int initialCustomerSpawns = 0;
    float foodDensity = 0;
    int totalItems = 0, totalOrders = 0;
    float customerWaitTime = 0, nextCustomerTime = 0, firstCustomerSpawnTime = 0;  // seconds
    float multiplier = 0, timeVariation = 0;
    bool isDynamic = false;
    Difficulty difficulty{};
    bool isMultipleCustomerSpawn = false;
};
}  // namespace MyAssembly

struct Level {
    enum class FoodCategoryType { Punjabi, Chinese, Gujarati };
    // Hides the global enumeration of the same name inside Level, so values of the two can't be
    // assigned to each other without a cast.
    enum class LevelTarget { Coins, Dishes, Likes };
    enum class MainConstraint { Customer, Time };
    // One customer of the level, with the items that this customer orders.
    struct FoodClass {
        enum class CustomerType { Girl, Boy, Lady, PunjabiGuy };
        struct FoodItem {
            int food = 0;
        };
        CustomerType Customer_type{};
        std::vector<FoodItem> FoodItems;
    };
    static inline Level* instance = nullptr;  // the one loaded last

    FoodCategoryType FoodCategory{};
    LevelTarget Level_Target{};
    int TargetValue = 0;
    MainConstraint Main_Constraint{};
    int constraintValue = 0;
    std::vector<FoodClass> TotalCustomers;
    float customerWaitTime = 0, nextCustomerTime = 0, firstCustomerSpawnTime = 0;  // seconds
    void PrintMyFuction() {}
};
