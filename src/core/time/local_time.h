// A moment as the clocks read it where the device is, for showing a day or finding its midnight. What is stored and
// compared stays in UTC.
#pragma once
#include <ctime>

#include "core/time/date_time.h"

inline DateTime inLocalTime(DateTime moment) {
    const std::time_t seconds = moment.unixSeconds();
    std::tm local{};
    localtime_r(&seconds, &local);
    return moment + TimeSpan::seconds(double(local.tm_gmtoff));
}
