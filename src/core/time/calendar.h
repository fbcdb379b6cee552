// The calendar of the events, assets/events/calendar.json, with a row for each.
#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "core/time/date_time.h"

enum class TimerType { Weekly, Monthly, Specific, SingleDay, MoreThanOneDay, None };
enum class UnlockedType { LevelType, TruckType };
enum class Weekday { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

struct DayRange {
    int x = 0, y = 0;  // the first and the last day of the month
    bool holds(int day) const { return x <= day && day <= y; }
};

struct CalendarRow {
    enum class Place { column, none };  // of its button: in the map's column, or where the event puts it itself

    std::string EventName = "EventName";  // its key in the save, and the key of its shown name
    std::string folder;                   // below assets/events
    Place place = Place::column;
    int UnlockedAt = 40;
    UnlockedType unlockedType = UnlockedType::LevelType;
    bool isRequiredLogiIn = true;
    bool isByLocalTime = false;  // its runs begin at the player's own midnight
    int groupInNumber = 100;     // levels of those who meet in it

    TimerType timerType = TimerType::None;
    Weekday StartDay{}, EndDay{};               // Weekly
    std::vector<Weekday> SpecificDays;          // Specific
    int StartDate = 0, EndDate = 0;             // Monthly
    bool IsMonthEndDate = false;                //   until the month's last day
    bool IsResetInCurrentInterval = false;      //   again and again within the month,
    int NextTimeOpenDays = 0;                   //   after so many days
    std::array<std::vector<DayRange>, 4> days;  // SingleDay and MoreThanOneDay, in months of 28, 29, 30 and 31 days

    std::string path(std::string_view file = {}) const;  // "events/booster_rush/icon"; without a file, its template's
    bool runsOn(DateTime day) const;
    DayRange runIn(DateTime moment) const;  // the days of its month on which the event runs then, or else would run
};

// In the order of the buttons and of the news. A row that can't be read is a line in the log.
std::vector<CalendarRow>& calendar();
CalendarRow* inCalendar(std::string_view event);

int daysInMonth(int year, int month);
