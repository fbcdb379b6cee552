// When each event runs, by the calendar, and the small records that it keeps for its present run. Days are those of the
// trusted clock.
#pragma once
#include <cstdint>
#include <string_view>

#include "core/time/calendar.h"

enum class ActiveStatus { No, Yes };  // saved by its members' names

class CheckEventActivateDeActivate {
  public:
    using Key = std::string_view;

    // A record's name is the event's key and one of these; only the first goes before the key.
    static constexpr const char *IsCurretlyRunning = "IsCurretlyRunning", *_LastupdateDate = "_LastupdateDate",
                                *_Score = "_Score", *_StartLvl = "_StartLvl", *_LvlGrp = "_LvlGrp", *_Goal = "_Goal",
                                *_IsClaimed = "_IsClaimed", *_LastClaimedDate = "_LastClaimedDate", *_Rank = "_Rank",
                                *_Eligible = "_Eligible", *_LastRecordStoredDate = "_LastRecordStoredDate",
                                *_Record = "_Record", *_StartDate = "_StartDate", *_IsOpenOnce = "_IsOpenOnce";

    // --- The schedule. An event that isn't in the calendar never runs.
    static TimerType GetTimeType(Key key);
    static int GetUnlockedAt(Key key);
    static int GetEventInterval(Key key);  // the days of a weekly or monthly run

    // --- Does it run?
    static bool IsEventUnlocked(Key key);
    static bool IsEventActive(Key key);  // today
    static bool IsEventUnlockedAndActive(Key key) { return IsEventUnlocked(key) && IsEventActive(key); }
    // Of a weekly or monthly run, or else of the moment's day; of what always runs, the moment itself.
    static DateTime endOfRun(Key key, DateTime moment);
    // Midnight of the first day of the latest run that has begun by then: until the next one begins, all belongs to it.
    // What the calendar doesn't name begins with each day.
    static DateTime beginOfRun(Key key, DateTime moment);
    static DateTime beginOfRun(Key key);  // now, by the clock that counts for it

    static bool CheckEvent_LastupdateTime(Key key, int64_t ticks);  // a saved moment belongs to the present run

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
