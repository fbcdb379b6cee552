#include "devtools/script/event_days.h"

#include <stdexcept>

#include "core/time/calendar.h"

DayRange daysInMarch(const std::string& event) {
    const CalendarRow* row = inCalendar(event);
    if (row && row->timerType == TimerType::Monthly) return row->runIn(DateTime::of(2026, 3, 1));
    throw std::invalid_argument("no event " + event + " comes every month");
}
