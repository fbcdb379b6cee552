/*
 * Turns the assets' JSON about events into rows of the calendar and looks of buttons. readCalendar
 * reads each entry under its own guard, so a bad one costs only its own row. readRow takes the
 * common entries and leaves the days to readDays, which expects a different shape for each
 * schedule. Missing required entries and unknown names throw, which is how a row is given up.
 */
#include "events/calendar.h"

#include "core/engine.h"
#include "core/enum_names.h"
#include "platform/json.h"
#include "platform/resources.h"

JSON_FIELDS(HintStep, picture, text)
JSON_FIELDS(EventLook, icon, colour, Description, ClaimDescription, hint)

std::string CalendarRow::path(std::string_view file) const {
    return "events/" + folder + (file.empty() ? "" : "/") + std::string(file);
}

template <class Enum>
static Enum member(const Json& name) {
    if (auto found = memberNamed<Enum>(name.get<std::string>())) return *found;
    throw std::runtime_error("unknown name " + jsonText(name));
}

// A list for all months, or one for each length: {"28": [...], "29": [...], ...}.
template <class Day>
static std::vector<DaysInMonths<Day>> byMonthLength(const Json& days, Day (*read)(const Json&)) {
    std::vector<DaysInMonths<Day>> months;
    for (int length = 28; length <= 31; ++length) {
        // The cast relies on the order of ActiveMonths: 30 - 28 = 2 is _30Days. An object needs a
        // list for all four lengths, since at() throws for a missing one; a plain list is read
        // anew for each length.
        auto& month = months.emplace_back(DaysInMonths<Day>{ActiveMonths(length - 28), {}});
        for (const Json& day : days.is_object() ? days.at(std::to_string(length)) : days)
            month.DateIntervalList.push_back(read(day));
    }
    return months;
}

static void readDays(CalendarRow& row, const Json& days) {
    // The schedule decides how `days` is read, so timerType has to be set before this call.
    switch (row.timerType) {
        case TimerType::Weekly:
            row.StartDay = member<Weekday>(days.at(0));
            row.EndDay = member<Weekday>(days.at(1));
            break;
        case TimerType::Specific:
            for (const Json& day : days) row.SpecificDays.push_back(member<Weekday>(day));
            break;
        case TimerType::SingleDay:
            row._ActiveMonthDate_SingleDayList =
                byMonthLength<int>(days, [](const Json& day) { return day.get<int>(); });
            break;
        case TimerType::MoreThanOneDay:
            row._ActiveMonthDateList = byMonthLength<DayRange>(
                days, [](const Json& range) { return DayRange{range.at(0).get<int>(), range.at(1).get<int>()}; });
            break;
        case TimerType::Monthly:
        case TimerType::None:
            row.StartDate = days.at(0).get<int>();
            // The second entry is a day or the word "end": [5, 20] sets EndDate to 20, while [5,
            // "end"] sets IsMonthEndDate and leaves EndDate at 0.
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
    // An entry with "restaurant" is unlocked by that; without it "level" is required.
    const bool byRestaurant = entry.contains("restaurant");
    row.unlockedType = byRestaurant ? UnlockedType::TruckType : UnlockedType::LevelType;
    entry.at(byRestaurant ? "restaurant" : "level").get_to(row.UnlockedAt);
    // Without "group" the row keeps its default of 100, and a group of 0 or less becomes 1.
    row.groupInNumber = std::max(1, entry.value("group", row.groupInNumber));
    row.timerType = member<TimerType>(entry.at("schedule"));
    // The presence of the entry counts, not its value: "againAfter": 0 also sets the flag.
    row.IsResetInCurrentInterval = entry.contains("againAfter");
    row.NextTimeOpenDays = entry.value("againAfter", 0);
    // Only an event without a schedule may leave out its days; for the others at() throws.
    if (row.timerType != TimerType::None || entry.contains("days")) readDays(row, entry.at("days"));
    return row;
}

std::vector<CalendarRow> readCalendar() {
    std::vector<CalendarRow> rows;
    Resources::use("events/calendar", [&](const Json& file) {
        for (const Json& entry : file) guarded("a row of the calendar", [&] { rows.push_back(readRow(entry)); });
    });
    return rows;
}

std::optional<EventLook> EventLook::of(const CalendarRow& event) {
    EventLook look;
    if (!Resources::use(event.path("event"), [&](const Json& file) { file.get_to(look); })) return {};
    auto locate = [&](std::string& picture) {
        // A bare name means a picture in the event's own folder, and one with a slash is already a
        // path. The default "icon" is completed in this way too.
        if (picture.find('/') == std::string::npos) picture = event.path(picture);
    };
    locate(look.icon);
    for (HintStep& step : look.hint) locate(step.picture);
    return look;
}
