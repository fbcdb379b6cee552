// The food rush: three hours from the first sight of its button, once, in which the guests of every won level
// count towards three chests. This is its record and its counting; rush_panel.h shows it.
#pragma once
#include <array>
#include <cstdint>

#include "core/time/date_time.h"
#include "solo_events/parts/gifts.h"

struct FoodRushDatas {
    int64_t StartTime = 0;        // ticks
    int TotalCustomerServed = 0;  // since the rush began
    std::array<bool, 3> ChestCollected{};
    int CurrentCounter = 0;
};

struct FoodRushEventStaticData {
    static constexpr int TotalTimeForEvent = 3;  // hours
    static const TargetGifts& chests();          // events/food_rush/chests; none when that is damaged

    static void beginIfDue();  // by a clock that can be trusted, unless there is a sound record
    static FoodRushDatas GetFoodRushDatas();
    static void SaveToPlayerPref(const FoodRushDatas& datas);

    static DateTime end();
    static bool IsEventIsRunning();
    static bool isUnderWay();                   // it runs, and the last chest is still ahead
    static std::vector<int> claimableChests();  // reached and not collected
    static bool IsRewradAvailableToCollect() { return !claimableChests().empty(); }
};

struct FoodRushEventHelper {
    static void GameCompleted();  // an ordinary level is won
    static int earnedInLevel();
};
