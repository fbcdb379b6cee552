/*
 * Turns the calendar's JSON into rows once and then answers, for a given day, whether an event
 * runs and on which days of the month. The path goes from readRows through readRow, which settles
 * the kind of schedule before readDays fills just the fields of that kind. Everything works on the
 * one vector behind calendar(), and inCalendar hands out pointers into it, so adding or removing
 * rows would leave those pointers dangling.
 */
#include "core/time/calendar.h"

#include <algorithm>

#include "core/engine.h"
#include "core/enum_names.h"
#include "platform/json.h"
#include "platform/resources.h"

int daysInMonth(int year, int month) {
    // The day before the first of the next month: for February 2024 that is 1 March less a day, so
    // 29. December is answered apart because there is no month 13.
    return month == 12 ? 31 : (DateTime::of(year, month + 1, 1) - TimeSpan::days(1)).day();
}

std::string CalendarRow::path(std::string_view file) const {
    return "events/" + folder + (file.empty() ? "" : "/") + std::string(file);
}

template <class Enum>
static Enum member(const Json& name) {
    if (auto found = memberNamed<Enum>(name.get<std::string>())) return *found;
    throw std::runtime_error("unknown name " + jsonText(name));
}

static DayRange readRange(const Json& days) {
    // A single number is a run of one day: 7 becomes {7, 7}.
    return days.is_array() ? DayRange{days.at(0), days.at(1)} : DayRange{days, days};
}

// Days of the month are a list for all months, or one for each length: {"28": [...], "29": [...], ...}.
static void readDays(CalendarRow& row, const Json& days) {
    switch (row.timerType) {
        case TimerType::Weekly:
            row.StartDay = member<Weekday>(days.at(0));
            row.EndDay = member<Weekday>(days.at(1));
            break;
        case TimerType::Specific:
            for (const Json& day : days) row.SpecificDays.push_back(member<Weekday>(day));
            break;
        case TimerType::SingleDay:
        case TimerType::MoreThanOneDay:
            // Index i stands for months of 28 + i days. A plain list is copied into all four,
            // while an object needs all four keys, since a missing one throws and loses the row.
            for (size_t i = 0; i < row.days.size(); ++i)
                for (const Json& day : days.is_object() ? days.at(std::to_string(28 + i)) : days)
                    row.days[i].push_back(readRange(day));
            break;
        case TimerType::Monthly:
        case TimerType::None:
            row.StartDate = days.at(0).get<int>();
            row.IsMonthEndDate = days.at(1) == "end";
            if (!row.IsMonthEndDate) row.EndDate = days.at(1).get<int>();
    }
}

static CalendarRow readRow(const Json& entry) {
    CalendarRow row;
    entry.at("name").get_to(row.EventName);
    entry.at("folder").get_to(row.folder);
    entry.at("signIn").get_to(row.isRequiredLogiIn);
    if (entry.contains("place")) row.place = member<CalendarRow::Place>(entry.at("place"));
    const bool byRestaurant = entry.contains("restaurant");
    row.unlockedType = byRestaurant ? UnlockedType::TruckType : UnlockedType::LevelType;
    entry.at(byRestaurant ? "restaurant" : "level").get_to(row.UnlockedAt);
    // Without "group" the default of 100 stays; a zero or negative one becomes 1.
    row.groupInNumber = std::max(1, entry.value("group", row.groupInNumber));
    row.isByLocalTime = entry.value("localTime", false);
    row.timerType = member<TimerType>(entry.at("schedule"));
    row.IsResetInCurrentInterval = entry.contains("againAfter");
    row.NextTimeOpenDays = entry.value("againAfter", 0);
    // A row of kind None may leave out its days. If it has them, they set the length of its cycles
    // in EventSchedule::beginOfRun.
    if (row.timerType != TimerType::None || entry.contains("days")) readDays(row, entry.at("days"));
    return row;
}

static std::vector<CalendarRow> readRows() {
    std::vector<CalendarRow> rows;
    Resources::use("events/calendar", [&](const Json& file) {
        // A row is added only once it has been read to its end, so one that throws leaves nothing
        // half filled.
        for (const Json& entry : file) guarded("a row of the calendar", [&] { rows.push_back(readRow(entry)); });
    });
    return rows;
}

std::vector<CalendarRow>& calendar() {
    static auto rows = readRows();
    return rows;
}

CalendarRow* inCalendar(std::string_view event) {
    auto row = std::ranges::find(calendar(), event, &CalendarRow::EventName);
    return row == calendar().end() ? nullptr : &*row;
}

bool CalendarRow::runsOn(DateTime day) const {
    const Weekday today{day.dayOfWeek()};
    switch (timerType) {
        case TimerType::Weekly:  // a Sunday as the end closes the week
            // Sunday is 0, so a plain range could not end on it. From Friday (5) to Sunday,
            // Saturday passes as 6 >= 5 and Sunday by the first test.
            if (EndDay == Weekday::Sunday) return today == Weekday::Sunday || today >= StartDay;
            return StartDay <= today && today <= EndDay;
        case TimerType::Specific: return std::ranges::count(SpecificDays, today) > 0;
        case TimerType::None: return true;
        default: return runIn(day).holds(day.day());
    }
}

DayRange CalendarRow::runIn(DateTime moment) const {
    const int day = moment.day(), length = daysInMonth(moment.year(), moment.month());
    if (timerType != TimerType::Monthly) {
        auto& runs = days[size_t(length - 28)];
        auto run = std::ranges::find_if(runs, [day](DayRange run) { return run.holds(day); });
        // The empty range {0, 0} holds no day, as days count from 1; runsOn relies on that.
        return run == runs.end() ? DayRange() : *run;
    }
    if (!IsResetInCurrentInterval) return {StartDate, IsMonthEndDate ? length : EndDate};
    const int lasts = std::max(1, EndDate - StartDate + 1), next = day - day % lasts + NextTimeOpenDays + 1;
    if (day <= EndDate || next >= length) return {StartDate, EndDate};
    return {next, std::min(length, next + lasts - 1)};
}
