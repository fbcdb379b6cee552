#include "core/time/event_schedule.h"

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/time/saved_moment.h"

using Key = EventSchedule::Key;

static constexpr int claimSlots = 5, claimStates = 3;
static constexpr int defaultLastDay = 25, defaultThreshold = 40;

static std::string record(Key key, std::string_view suffix) { return std::string(key).append(suffix); }
static std::string runningFlag(Key key) { return record(EventSchedule::IsCurretlyRunning, key); }
static std::string claimRecord(Key key, int slot) {
    return record(key, EventSchedule::_IsClaimed) + std::to_string(slot);
}
static std::string claimDateRecord(Key key, int slot, int state) {
    return claimRecord(key, slot) + EventSchedule::_LastClaimedDate + std::to_string(state);
}
static std::string openedDateRecord(Key key) {
    return record(key, EventSchedule::_IsOpenOnce) + EventSchedule::_StartDate;
}

static void saveMoment(const std::string& name, DateTime moment) {
    SPrefs::SetString(name, std::to_string(moment.ticks));
}

int progressFor(UnlockedType type) { return type == UnlockedType::TruckType ? newestRestaurant() : highestLevel(); }

// ------------------------------------------------------------------ The schedule

void EventSchedule::SetTimerType(Key key, TimerType type) { SPrefs::SetString(record(key, _TimerType), nameOf(type)); }
void EventSchedule::SetResetType(Key key, bool inBlocks) {
    SPrefs::SetBool(record(key, _IsResetInCurrentInterval), inBlocks);
}
void EventSchedule::SetEventInterval(Key key, int days) { SPrefs::SetInt(record(key, _EventInterval), days); }
void EventSchedule::SetUnlockedType(Key key, UnlockedType type) {
    SPrefs::SetString(record(key, _UnlockedType), nameOf(type));
}
void EventSchedule::SetUnlockedAt(Key key, int threshold) { SPrefs::SetInt(record(key, _UnlockedAt), threshold); }

void EventSchedule::SetStartWeekDay(Key key, Weekday day) {
    SPrefs::DeleteKey(record(key, _StartDate));
    SPrefs::SetString(record(key, _StartWeekDay), nameOf(day));
}
void EventSchedule::SetEndWeekDay(Key key, Weekday day) {
    SPrefs::DeleteKey(record(key, _EndDate));
    SPrefs::SetString(record(key, _EndWeekDay), nameOf(day));
}
void EventSchedule::SetStartDate(Key key, int day) {
    SPrefs::DeleteKey(record(key, _StartWeekDay));
    SPrefs::SetInt(record(key, _StartDate), day);
}
void EventSchedule::SetEndDate(Key key, int day) {
    SPrefs::DeleteKey(record(key, _EndWeekDay));
    SPrefs::SetInt(record(key, _EndDate), day);
}
void EventSchedule::SetSpecificDays(Key key, std::vector<Weekday> days) {
    SpecificWeekDay[std::string(key)] = std::move(days);
}
void EventSchedule::SetSpecificSingleDates(Key key, std::vector<int> days) {
    SpecificSingleDate[std::string(key)] = std::move(days);
}
void EventSchedule::SetSpecificMoreThanOneDates(Key key, std::vector<DayRange> ranges) {
    SpecificMoreThanOneDate[std::string(key)] = std::move(ranges);
}

TimerType EventSchedule::GetTimeType(Key key) {
    return memberNamed<TimerType>(SPrefs::GetString(record(key, _TimerType))).value_or(TimerType::None);
}
bool EventSchedule::GetResetType(Key key) { return SPrefs::GetBool(record(key, _IsResetInCurrentInterval)); }
int EventSchedule::GetEventInterval(Key key) { return SPrefs::GetInt(record(key, _EventInterval)); }
UnlockedType EventSchedule::GetUnlockedType(Key key) {
    const auto byLevel = nameOf(UnlockedType::LevelType);
    return SPrefs::GetString(record(key, _UnlockedType), byLevel) == byLevel ? UnlockedType::LevelType
                                                                             : UnlockedType::TruckType;
}
int EventSchedule::GetUnlockedAt(Key key) { return SPrefs::GetInt(record(key, _UnlockedAt), defaultThreshold); }
Weekday EventSchedule::GetStartWeekDay(Key key) {
    return GetDayFromString(SPrefs::GetString(record(key, _StartWeekDay), "Monday"));
}
Weekday EventSchedule::GetEndWeekDay(Key key) {
    return GetDayFromString(SPrefs::GetString(record(key, _EndWeekDay), "Thursday"));
}
Weekday EventSchedule::GetDayFromString(std::string_view name) {
    return memberNamed<Weekday>(name).value_or(Weekday::Monday);
}
int EventSchedule::GetStartDate(Key key, int otherwise) { return SPrefs::GetInt(record(key, _StartDate), otherwise); }
int EventSchedule::GetEndDate(Key key, int otherwise) { return SPrefs::GetInt(record(key, _EndDate), otherwise); }

// ------------------------------------------------------------------ Does it run?

template <class Day, class Test>
static bool anyListed(const EventSchedule::DaysByEvent<Day>& table, Key key, Test test) {
    auto entry = table.find(key);
    return entry != table.end() && std::ranges::any_of(entry->second, test);
}

static bool isWithinDates(Key key, DateTime moment) {
    return DayRange{EventSchedule::GetStartDate(key, 0), EventSchedule::GetEndDate(key, defaultLastDay)}.holds(
        moment.day());
}

bool EventSchedule::IsEventUnlocked(Key key) { return progressFor(GetUnlockedType(key)) >= GetUnlockedAt(key); }

bool EventSchedule::IsEventActive(Key key) {
    const DateTime now = GameUtilities::Now();
    switch (GetTimeType(key)) {
        case TimerType::Weekly: return CheckIsActiveDay(GetStartWeekDay(key), GetEndWeekDay(key));
        case TimerType::Monthly: return isWithinDates(key, now);
        case TimerType::Specific: return CheckSpecificDays(key);
        case TimerType::SingleDay: return CheckSpecificSingleDates(key, now.ticks);
        case TimerType::MoreThanOneDay: return CheckSpecificMoreThanOneDates(key, now.ticks);
        case TimerType::None: break;
    }
    return true;
}

bool EventSchedule::CheckIsActiveDay(Weekday start, Weekday end) {
    const Weekday today{GameUtilities::Now().dayOfWeek()};
    if (end == Weekday::Sunday) return today == Weekday::Sunday || today >= start;
    return start <= today && today <= end;
}

bool EventSchedule::CheckSpecificDays(Key key) {
    return anyListed(SpecificWeekDay, key, [](Weekday day) { return int(day) == GameUtilities::Now().dayOfWeek(); });
}
bool EventSchedule::CheckSpecificSingleDates(Key key, int64_t ticks) {
    return ticks != 0 && anyListed(SpecificSingleDate, key, [ticks](int day) { return day == DateTime{ticks}.day(); });
}
bool EventSchedule::CheckSpecificMoreThanOneDates(Key key, int64_t ticks) {
    return ticks != 0 && anyListed(SpecificMoreThanOneDate, key,
                                   [ticks](DayRange days) { return days.holds(DateTime{ticks}.day()); });
}

// A run until the month's end is kept with the length of the present month.
DateTime EventSchedule::endOfRun(Key key, DateTime moment) {
    auto monthAfter = [](DateTime date) {
        return DateTime::of(date.year() + date.month() / 12, date.month() % 12 + 1, 1);
    };
    const DateTime day = moment.date(), now = GameUtilities::Now().date();
    switch (GetTimeType(key)) {
        case TimerType::Weekly: return day + TimeSpan::days((int(GetEndWeekDay(key)) - day.dayOfWeek() + 7) % 7 + 1);
        case TimerType::Monthly: {
            const int lastDay = GetEndDate(key, defaultLastDay);
            if (lastDay >= (monthAfter(now) - TimeSpan::days(1)).day() || lastDay < day.day()) return monthAfter(day);
            return DateTime::of(day.year(), day.month(), 1) + TimeSpan::days(lastDay);
        }
        default: return day + TimeSpan::days(1);
    }
}

// ------------------------------------------------------------------ Does a moment belong to the present?

static DateTime mondayOf(DateTime moment) { return moment.date() - TimeSpan::days((moment.dayOfWeek() + 6) % 7); }

bool EventSchedule::CheckIsCurrentWeek(int64_t ticks) {
    return ticks != 0 && mondayOf(DateTime{ticks}) == mondayOf(GameUtilities::Now());
}
bool EventSchedule::CheckIsCurrentMonth(int64_t ticks) {
    const DateTime now = GameUtilities::Now(), moment{ticks};
    return ticks != 0 && moment.year() == now.year() && moment.month() == now.month();
}
bool EventSchedule::CheckIsCurrentDay(int64_t ticks) {
    return ticks != 0 && DateTime{ticks}.date() == GameUtilities::Now().date();
}

bool EventSchedule::CheckEvent_LastupdateTime(Key key, int64_t ticks) {
    switch (GetTimeType(key)) {
        case TimerType::Weekly: return CheckIsCurrentWeek(ticks);
        case TimerType::Monthly:
            return CheckIsCurrentMonth(ticks) && (!GetResetType(key) || isWithinDates(key, DateTime{ticks}));
        case TimerType::Specific:
        case TimerType::SingleDay: return CheckIsCurrentDay(ticks);
        case TimerType::MoreThanOneDay: return CheckSpecificMoreThanOneDates(key, ticks);
        case TimerType::None: break;
    }
    return false;
}

// ------------------------------------------------------------------ Where the player stands

int EventSchedule::GetRank(Key key) { return SPrefs::GetInt(record(key, _Rank)); }
void EventSchedule::SetRank(Key key, int rank) { SPrefs::SetInt(record(key, _Rank), rank); }

void EventSchedule::SetIsOpenOnce(Key key) {
    SPrefs::SetBool(record(key, _IsOpenOnce), true);
    saveMoment(openedDateRecord(key), GameUtilities::Now());
}
int64_t EventSchedule::GetIsOpenOnceDate(Key key) { return savedTicks(openedDateRecord(key)); }
bool EventSchedule::CheckIsOpenOnce(Key key) {
    if (!CheckEvent_LastupdateTime(key, GetIsOpenOnceDate(key))) SPrefs::DeleteKey(record(key, _IsOpenOnce));
    return SPrefs::HasKey(record(key, _IsOpenOnce));
}

// ------------------------------------------------------------------ Forgetting

void EventSchedule::DeleteEventKeys(Key key, bool deleteClaims, bool deleteRecord) {
    for (const char* suffix : {_Score, _LastupdateDate, _IsOpenOnce, _StartLvl}) SPrefs::DeleteKey(record(key, suffix));
    SPrefs::DeleteKey(runningFlag(key));
    if (deleteClaims) {
        for (int slot = 0; slot < claimSlots; ++slot) {
            SPrefs::DeleteKey(claimRecord(key, slot));
            for (int state = 0; state < claimStates; ++state) SPrefs::DeleteKey(claimDateRecord(key, slot, state));
        }
        SPrefs::DeleteKey(record(key, _Rank));
    }
    if (deleteRecord) {
        SPrefs::DeleteKey(record(key, _LvlGrp));
        DeleteRecord(key);
    }
    SPrefs::Save();
}

void EventSchedule::DeleteRecord(Key key) {
    SPrefs::DeleteKey(record(key, _Record));
    SPrefs::DeleteKey(record(key, _LastRecordStoredDate));
}
