// Countdowns in the save: of lives and boosters, daily rewards, spins, events. The end stands under the countdown's
// name, as ticks or as a date, and beside it the moment at which it was written. A clock that has been set back by a
// day or more since then ends a countdown, which might else run for years.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "core/time/date_time.h"

struct GlobalTimerScript {
    static constexpr const char* _StartTime = "_StartTime";

    static void SetTimer(std::string_view key, DateTime end);  // nothing while the clock can't be trusted
    static void SetTimer(std::string_view key, int minutes);   // always
    static TimeSpan GetRemainningTime(std::string_view key);   // not above 0 once it is over

    struct State {
        bool expired = true;
        TimeSpan left;
    };
    static State GetTimer(std::string_view key);  // a clock that can't be trusted ends none

    static void write(std::string_view key, const std::string& end);
    static constexpr TimeSpan betweenDevices = TimeSpan::hours(1);  // as far as their clocks may differ
    static std::optional<DateTime> writtenAt(std::string_view key);
    static bool isAhead(DateTime written);  // by a clock that was
    static bool wasClockSetBack(std::string_view key);
    static void outlastsClock(std::string_view key);  // an event's run goes on even then
};
