// The reminder of a new event: it comes when one has begun in which the player can take part.
#include "core/services/notifications.h"
#include "core/services/utilities.h"
#include "core/time/event_schedule.h"

static bool beginsOn(const CalendarRow& row, DateTime day) {
    const Weekday weekday{day.dayOfWeek()};
    switch (row.timerType) {
        case TimerType::None: return false;  // it always runs
        case TimerType::Weekly: return weekday == row.StartDay;
        case TimerType::Specific: return std::ranges::count(row.SpecificDays, weekday) > 0;
        default: return row.runIn(day).x == day.day();
    }
}

static std::optional<DateTime> nextBeginning() {
    constexpr int longest = 31;  // days between two of them
    const DateTime today = GameUtilities::Now().date();
    for (int days = 1; days <= longest; ++days) {
        const DateTime day = today + TimeSpan::days(days);
        for (const CalendarRow& row : calendar())
            if (!row.isRequiredLogiIn && EventSchedule::IsEventUnlocked(row.EventName) && beginsOn(row, day))
                return day;
    }
    return {};
}
static const ReminderPromise newEvent{LocalNotificationID::After_Day2_New_Event, nextBeginning};
