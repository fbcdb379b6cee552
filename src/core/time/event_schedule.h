// When each event runs, and the small records that it keeps for its present run. An event's timer writes its schedule
// here when the map wakes; from then on anybody can ask by the event's key alone. Days are those of the trusted clock.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/time/date_time.h"

// These four are saved by their members' names.
enum class TimerType { Weekly, Monthly, Specific, SingleDay, MoreThanOneDay, None };
enum class UnlockedType { LevelType, TruckType };
enum class ActiveStatus { No, Yes };
enum class Weekday { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

struct DayRange {
    int x = 0, y = 0;  // the first and the last day of the month
    bool holds(int day) const { return x <= day && day <= y; }
};

class CheckEventActivateDeActivate {
  public:
    using Key = std::string_view;

    // A record's name is the event's key and one of these; only the first goes before the key.
    static constexpr const char *IsCurretlyRunning = "IsCurretlyRunning", *_LastupdateDate = "_LastupdateDate",
                                *_Score = "_Score", *_StartLvl = "_StartLvl", *_LvlGrp = "_LvlGrp", *_Goal = "_Goal",
                                *_IsClaimed = "_IsClaimed", *_LastClaimedDate = "_LastClaimedDate", *_Rank = "_Rank",
                                *_Eligible = "_Eligible", *_LastRecordStoredDate = "_LastRecordStoredDate",
                                *_Record = "_Record", *_UnlockedType = "_UnlockedType", *_UnlockedAt = "_UnlockedAt",
                                *_TimerType = "_EndDay", *_StartWeekDay = "_StartWeekDay", *_EndWeekDay = "_EndWeekDay",
                                *_StartDate = "_StartDate", *_EndDate = "_EndDate", *_IsOpenOnce = "_IsOpenOnce",
                                *_IsResetInCurrentInterval = "_IsResetInCurrentInterval",
                                *_EventInterval = "_EventInterval";

    // In memory only: empty until the map has woken.
    template <class Day>
    using DaysByEvent = std::map<std::string, std::vector<Day>, std::less<>>;
    static inline DaysByEvent<Weekday> SpecificWeekDay;
    static inline DaysByEvent<int> SpecificSingleDate;
    static inline DaysByEvent<DayRange> SpecificMoreThanOneDate;

    // --- The schedule
    static void SetTimerType(Key key, TimerType type);
    static void SetResetType(Key key, bool inBlocks);
    static void SetEventInterval(Key key, int days);
    static void SetUnlockedType(Key key, UnlockedType type);
    static void SetUnlockedAt(Key key, int threshold);
    static void SetStartWeekDay(Key key, Weekday day);
    static void SetEndWeekDay(Key key, Weekday day);
    static void SetStartDate(Key key, int day);
    static void SetEndDate(Key key, int day);
    static void SetSpecificDays(Key key, std::vector<Weekday> days);
    static void SetSpecificSingleDates(Key key, std::vector<int> days);
    static void SetSpecificMoreThanOneDates(Key key, std::vector<DayRange> ranges);

    static TimerType GetTimeType(Key key);
    static bool GetResetType(Key key);
    static int GetEventInterval(Key key);
    static UnlockedType GetUnlockedType(Key key);
    static int GetUnlockedAt(Key key);
    static Weekday GetStartWeekDay(Key key);
    static Weekday GetEndWeekDay(Key key);
    static Weekday GetDayFromString(std::string_view name);  // Monday for what is no day
    static int GetStartDate(Key key, int otherwise);
    static int GetEndDate(Key key, int otherwise);

    // --- Does it run?
    static bool IsEventUnlocked(Key key);
    static bool IsEventActive(Key key);  // today
    static bool IsEventUnlockedAndActive(Key key) { return IsEventUnlocked(key) && IsEventActive(key); }
    static bool CheckIsActiveDay(Weekday start, Weekday end);  // a Sunday as the end closes the week
    static bool CheckSpecificDays(Key key);
    static bool CheckSpecificSingleDates(Key key, int64_t ticks);
    static bool CheckSpecificMoreThanOneDates(Key key, int64_t ticks);

    static DateTime endOfRun(Key key, DateTime moment);  // of a weekly or monthly run, or else of the moment's day

    // --- Does a saved moment belong to the present? A moment of 0 never does.
    static bool CheckIsCurrentWeek(int64_t ticks);  // from Monday to the end of Sunday
    static bool CheckIsCurrentMonth(int64_t ticks);
    static bool CheckIsCurrentDay(int64_t ticks);
    static bool CheckEvent_LastupdateTime(Key key, int64_t ticks);  // the event's present run

    // --- Records. Those of an earlier run aren't swept, but known as stale when they are read.
    static int GetRank(Key key);
    static void SetRank(Key key, int rank);
    static void SetIsOpenOnce(Key key);
    static int64_t GetIsOpenOnceDate(Key key);
    static bool CheckIsOpenOnce(Key key);  // its panel has been open in this run

    static void DeleteEventKeys(Key key, bool deleteClaims, bool deleteRecord);
    static void DeleteRecord(Key key);
};
using EventSchedule = CheckEventActivateDeActivate;

// The player's highest level or newest restaurant: what an event's threshold is compared with.
int progressFor(UnlockedType type);
