// When each event runs. No event has a schedule yet.
#pragma once
#include <cstdint>
#include <string_view>

enum class TimerType { Weekly, Monthly, Specific, SingleDay, MoreThanOneDay, None };

struct CheckEventActivateDeActivate {
    static bool IsEventUnlockedAndActive(std::string_view) { return false; }
    static TimerType GetTimeType(std::string_view) { return TimerType::None; }
    // Is the moment's day of the month among the event's single days, or within its ranges of days?
    static bool CheckSpecificSingleDates(std::string_view, int64_t) { return false; }
    static bool CheckSpecificMoreThanOneDates(std::string_view, int64_t) { return false; }
};
