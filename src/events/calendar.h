// What the assets say of events: the calendar, assets/events/calendar.json, with a row for each, and what an event's
// own folder tells of it in event.json.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/time/event_schedule.h"

enum class ActiveMonths { _28Days, _29Days, _30Days, _31Days, None };

// The days of an event in all months of one length.
template <class Day>
struct DaysInMonths {
    ActiveMonths activeMonths = ActiveMonths::None;
    std::vector<Day> DateIntervalList;
};
using ActiveMonthDate = DaysInMonths<DayRange>;
using ActiveMonthDate_ForSignleDays = DaysInMonths<int>;

struct CalendarRow {
    // Where its button stands: in the map's column, as a wide one below the top bar, or where the event puts it itself.
    enum class Place { column, banner, none };

    std::string EventName = "EventName";  // its key in the save, and the key of its shown name
    std::string folder;                   // below assets/events
    Place place = Place::column;
    int UnlockedAt = 45;
    UnlockedType unlockedType = UnlockedType::LevelType;
    bool isRequiredLogiIn = true;
    int groupInNumber = 100;  // levels of those who meet in it

    TimerType timerType = TimerType::None;
    Weekday StartDay{}, EndDay{};                                               // Weekly
    int StartDate = 0, EndDate = 0;                                             // Monthly
    bool IsMonthEndDate = false;                                                //   until the month's last day
    bool IsResetInCurrentInterval = false;                                      //   again and again within the month,
    int NextTimeOpenDays = 0;                                                   //   after so many days
    std::vector<Weekday> SpecificDays;                                          // Specific
    std::vector<ActiveMonthDate_ForSignleDays> _ActiveMonthDate_SingleDayList;  // SingleDay
    std::vector<ActiveMonthDate> _ActiveMonthDateList;                          // MoreThanOneDay

    std::string path(std::string_view file = {}) const;  // "events/booster_rush/icon"; without a file, its template's
};

// In the order of the buttons and of the news. A row that can't be read is a line in the log.
std::vector<CalendarRow> readCalendar();

struct HintStep {
    std::string picture, text;
};

struct EventLook {
    std::string icon = "icon", colour = "purple";  // of its button. Pictures are paths once they are read
    std::string Description, ClaimDescription;     // in the news: what to do, and that a reward waits
    std::vector<HintStep> hint;                    // how it works, in up to four steps

    static std::optional<EventLook> of(const CalendarRow& event);  // none when the file is missing or damaged
};
