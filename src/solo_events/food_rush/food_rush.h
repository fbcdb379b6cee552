// The event that counts served customers. Not there yet.
#pragma once
#include <array>

#include "core/engine.h"

struct FoodRushDatas {
    int TotalCustomerServed = 0;  // since the rush began
};
struct FoodRushEventStaticData {
    static constexpr std::array targetValues{50, 300, 700};  // customers, for a chest each
    static bool IsEventIsRunning() { return false; }
    static FoodRushDatas GetFoodRushDatas() { return {}; }
};
