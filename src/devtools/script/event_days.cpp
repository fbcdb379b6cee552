#include "devtools/script/event_days.h"

#include <stdexcept>

#include "events/calendar.h"

DayRange daysInMarch(const std::string& event) {
    for (const CalendarRow& row : readCalendar())
        if (row.EventName == event && row.timerType == TimerType::Monthly)
            return {row.StartDate, row.IsMonthEndDate ? 31 : row.EndDate};
    throw std::invalid_argument("no event " + event + " comes every month");
}
