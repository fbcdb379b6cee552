/*
 * Joins an event's calendar row with the trusted clock to find its runs, and keeps its small
 * records in SPrefs. Each question looks the row up anew through rowOf, so the only state that
 * lasts is what is saved. beginOfRun and endOfRun give the edges of a run, while
 * CheckEvent_LastupdateTime judges saved moments, and CheckIsOpenOnce depends on it to drop a
 * stale flag. Record names are put together by the helpers at the top, which writing and deleting
 * must share.
 */
#include "core/time/event_schedule.h"

#include <algorithm>

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/time/local_time.h"
#include "core/time/saved_moment.h"

using Key = EventSchedule::Key;

// DeleteEventKeys walks exactly these slots and states, so a claim saved beyond them would survive
// it.
static constexpr int claimSlots = 5, claimStates = 3;

static std::string record(Key key, std::string_view suffix) { return std::string(key).append(suffix); }
static std::string runningFlag(Key key) { return record(EventSchedule::IsCurretlyRunning, key); }
static std::string claimRecord(Key key, int slot) {
    return record(key, EventSchedule::_IsClaimed) + std::to_string(slot);
}
static std::string claimDateRecord(Key key, int slot, int state) {
    // Slot 2 and state 1 of an event X give "X_IsClaimed2_LastClaimedDate1".
    return claimRecord(key, slot) + EventSchedule::_LastClaimedDate + std::to_string(state);
}
static std::string openedDateRecord(Key key) {
    return record(key, EventSchedule::_IsOpenOnce) + EventSchedule::_StartDate;
}

static void saveMoment(const std::string& name, DateTime moment) {
    // Saved as text because present-day ticks, about 6.4e17, exceed both a 32-bit int and the
    // whole numbers a double holds exactly.
    SPrefs::SetString(name, std::to_string(moment.ticks));
}

int progressFor(UnlockedType type) { return type == UnlockedType::TruckType ? newestRestaurant() : highestLevel(); }

// ------------------------------------------------------------------ The schedule

// What the calendar doesn't name, or can't be read of it, has no day.
static const CalendarRow& rowOf(Key key) {
    static const CalendarRow unknown = [] {
        CalendarRow row;
        // The default kind, None, would run every day; Specific with an empty list of days runs on
        // none.
        row.timerType = TimerType::Specific;
        return row;
    }();
    const CalendarRow* row = inCalendar(key);
    return row ? *row : unknown;
}

TimerType EventSchedule::GetTimeType(Key key) { return rowOf(key).timerType; }
int EventSchedule::GetUnlockedAt(Key key) { return rowOf(key).UnlockedAt; }

int EventSchedule::GetEventInterval(Key key) {
    const CalendarRow& row = rowOf(key);
    if (row.timerType == TimerType::Weekly) return std::abs(int(row.EndDay) - int(row.StartDay)) + 1;
    const DayRange run = row.runIn(GameUtilities::Now());
    return row.timerType == TimerType::Monthly ? run.y - run.x + 1 : 0;
}

bool EventSchedule::IsEventUnlocked(Key key) {
    const CalendarRow& row = rowOf(key);
    return progressFor(row.unlockedType) >= row.UnlockedAt;
}

bool EventSchedule::IsEventActive(Key key) { return rowOf(key).runsOn(GameUtilities::Now()); }

DateTime EventSchedule::endOfRun(Key key, DateTime moment) {
    const CalendarRow& row = rowOf(key);
    const DateTime day = moment.date(), month = day - TimeSpan::days(day.day() - 1);
    const int length = daysInMonth(day.year(), day.month()), last = row.runIn(day).y;
    switch (row.timerType) {
        // The end is the midnight after the last day. With Sunday (0) as the end and a Wednesday
        // (3), (0 - 3 + 7) % 7 + 1 = 5 days lead to Monday's midnight.
        case TimerType::Weekly: return day + TimeSpan::days((int(row.EndDay) - day.dayOfWeek() + 7) % 7 + 1);
        // A run to the 10th ends as the 11th begins. Once the run is over, the end of the month is
        // given instead, and min() keeps an end of 31 inside a shorter month.
        case TimerType::Monthly: return month + TimeSpan::days(last < day.day() ? length : std::min(last, length));
        case TimerType::None: return moment;
        default: return day + TimeSpan::days(1);
    }
}

DateTime EventSchedule::beginOfRun(Key key, DateTime moment) {
    const CalendarRow& row = rowOf(key);
    DateTime day = moment.date();
    // Adding 7 keeps the remainder from being negative: on a Sunday (0), a run from Friday (5)
    // began 2 days before.
    if (row.timerType == TimerType::Weekly) return day - TimeSpan::days((day.dayOfWeek() - int(row.StartDay) + 7) % 7);
    // Days 1 and 8 make cycles of 7 days, each from a Monday. At least one day is taken, so the
    // remainder never divides by zero.
    if (row.timerType == TimerType::None)  // one after another; the first day of all was a Monday
        return {day.ticks - day.ticks % TimeSpan::days(std::max(1, row.EndDate - row.StartDate)).ticks};
    constexpr int longestRest = 62;
    // Steps back to the latest day on which the event ran. The limit ends the search for a row
    // without days, which then gets the moment's own midnight.
    for (int days = 0; days < longestRest && !row.runsOn(day); ++days) day = day - TimeSpan::days(1);
    if (!row.runsOn(day)) return moment.date();
    const bool isOneDay = row.timerType == TimerType::Specific || row.timerType == TimerType::SingleDay;
    // From the 12th in a run of the 10th to the 14th, this goes back 2 days.
    return isOneDay ? day : day - TimeSpan::days(day.day() - row.runIn(day).x);
}
DateTime EventSchedule::beginOfRun(Key key) {
    const DateTime now = GameUtilities::Now();
    // For a row by local time, the midnight returned is on the shifted clock too and isn't turned
    // back.
    return beginOfRun(key, rowOf(key).isByLocalTime ? inLocalTime(now) : now);
}

// Monday gives 0 and Sunday 6, so a Sunday belongs to the week that began six days earlier.
static DateTime mondayOf(DateTime moment) { return moment.date() - TimeSpan::days((moment.dayOfWeek() + 6) % 7); }

bool EventSchedule::CheckEvent_LastupdateTime(Key key, int64_t ticks) {
    const CalendarRow& row = rowOf(key);
    const DateTime now = GameUtilities::Now(), moment{ticks};
    const bool wholeMonth = row.timerType == TimerType::Monthly && !row.IsResetInCurrentInterval;
    if (row.timerType != TimerType::None && moment > now) return !isFarAhead(moment);  // the clock was set back
    switch (row.timerType) {
        case TimerType::None: return false;
        // Compares whole weeks from Monday, whatever days the event has.
        case TimerType::Weekly: return mondayOf(moment) == mondayOf(now);
        case TimerType::Specific:
        case TimerType::SingleDay: return moment.date() == now.date();
        default:
            return moment.year() == now.year() && moment.month() == now.month() &&
                   (wholeMonth || row.runIn(now).holds(moment.day()));
    }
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
    // Asking can delete: a flag from an earlier run goes first, so that its mere presence then
    // answers.
    if (!CheckEvent_LastupdateTime(key, GetIsOpenOnceDate(key))) SPrefs::DeleteKey(record(key, _IsOpenOnce));
    return SPrefs::HasKey(record(key, _IsOpenOnce));
}

// ------------------------------------------------------------------ Forgetting

void EventSchedule::DeleteEventKeys(Key key, bool deleteClaims, bool deleteRecord) {
    // The date of the opening stays saved, but CheckIsOpenOnce goes by the flag, which is removed
    // here.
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

// Doesn't call Save itself; DeleteEventKeys does so once after all its deletions.
void EventSchedule::DeleteRecord(Key key) {
    SPrefs::DeleteKey(record(key, _Record));
    SPrefs::DeleteKey(record(key, _LastRecordStoredDate));
}
