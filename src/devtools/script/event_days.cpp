/*
 * Turns an event's name and a day given as a word into a midnight of 2026, by the calendar's row
 * for that event, and throws for an event that isn't monthly or a day outside its run.
 */
#include "devtools/script/event_days.h"

#include <stdexcept>

#include "core/time/calendar.h"

DateTime dayOfEvent(const std::string& event, const std::string& which, int month) {
    const DateTime first = DateTime::of(2026, month, 1);
    const CalendarRow* row = inCalendar(event);
    if (!row || row->timerType != TimerType::Monthly)
        throw std::invalid_argument("no event " + event + " comes every month");
    const DayRange days = row->runIn(first);
    // For a run from the 10th to the 14th, "first" is 10, "2" is 11 and "after" is 15. A word that
    // atoi can't read gives 0 and so the 9th, which the check below refuses.
    const int day = which == "first"   ? days.x
                    : which == "last"  ? days.y
                    : which == "after" ? days.y + 1
                                       : days.x - 1 + std::atoi(which.c_str());
    if (day < days.x || day > days.y + (which == "after"))
        throw std::invalid_argument(event + " lasts " + std::to_string(days.y - days.x + 1) +
                                    " days; a day is the first, 2, 3 ..., last or after");
    return first + TimeSpan::days(day - 1);
}
