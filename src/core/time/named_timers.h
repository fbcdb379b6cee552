// Countdowns that features keep under names of their own: daily rewards, free coins, spins, events. The end is saved as
// a number of ticks, the time of writing beside it; a clock that was moved back by a day ends the timer.
#pragma once
#include <string>
#include <string_view>

#include "core/time/date_time.h"

struct GlobalTimerScript {
    static void SetTimer(std::string_view key, DateTime end);  // nothing while the clock can't be trusted
    static void SetTimer(std::string_view key, int minutes);   // always
    static void SetStartTime(std::string_view key);
    static bool HasStartTime(std::string_view key);
    static DateTime GetStartTime(std::string_view key);

    struct Left {
        int days = 0, hours = 0, minutes = 0, seconds = 0;  // negative once the end has passed
        bool operator==(const Left&) const = default;
    };
    struct State {
        std::string text = "00";  // "02:30 "
        bool expired = true;
        Left left;
    };
    static State GetTimer(std::string_view key);
    static TimeSpan GetRemainningTime(std::string_view key);
};
