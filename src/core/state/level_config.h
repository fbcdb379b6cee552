// What a level asks of the player: its target, what limits the attempt, and what the customers order. Designers edit
// the tables behind it, see assets/readme.txt.
#pragma once
#include <memory>
#include <string>
#include <vector>

// The numbers stand in the level files.
enum class LevelTarget { COINS, DISHES, LIKES };
enum class MainConstraint { CUSTOMERS, TIME };
enum class SpecialConstraint { NO_CONSTRAINT, NO_BURN, NO_DUSTBIN, NO_CUSTOMER_LEFT };

struct OrderItem {
    int foodID = 0;
    int reciepeIndex = 0;      // 0 is the plain dish
    std::string code() const;  // names the dish on plates and in orders: "2", "21", "010"
    bool operator==(const OrderItem&) const = default;
};

// What one customer wants: one to three dishes.
struct Order {
    std::vector<OrderItem> orderItems;
};

struct LevelConfig {
    LevelTarget levelTarget{};
    int targetValue = 0;
    MainConstraint mainConstraint{};
    int constraintValue = 0;  // customers, or seconds
    SpecialConstraint specialConstraint{};
    std::vector<Order> orders;
    float firstCustomerSpawnTime = 0;  // seconds after every customer, not only the first
    int initialCustomerSpawns = 0;     // so many are not followed by nextCustomerTime
    float customerWaitTime = 0;        // seconds of patience; 0 means 24
    float nextCustomerTime = 0;        // seconds on top after each of the later customers
    int gemsReward = 1;                // diamonds for a win

    // "leveldata/MyLevel-12-1" for sub-level 1 of level 12. None, and a line in the log, when it is missing or damaged.
    static std::shared_ptr<const LevelConfig> load(int level, int subLevel);
};
