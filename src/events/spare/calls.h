// What could be asked of the events and their clocks, and told them. Nobody does.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "events/event_button.h"
#include "events/event_timer.h"
#include "events/running_events.h"

// --- An event's clock and button
inline bool CheckIsSet(const WeekMonthlyEventTimer& timer) { return timer.IsSet; }
DateTime GetEventEndDateTime(const WeekMonthlyEventTimer& timer);
// Players meet in an event if their levels are close: 0 to 99, 100 to 199 and so on, from the event's first level.
inline bool isInLevelGroup(int myLevel, int userLevel, int groupSize, int unlockLevel) {
    return userLevel >= unlockLevel && userLevel / groupSize == myLevel / groupSize;
}
bool IsUserInMyGroup(const WeekMonthlyEventTimer& timer, int myLevel, int userLevel);
std::string GetTimerString(const EventUIButton& button);
void SetOnClick(EventUIButton& button, std::function<void()> action);  // and its news, without the timer's guard

void SetMaskPosition(Node& targetMask, const Node& upPoint, const Node& downPoint);  // between the column's ends

// --- The running events
struct EventStateData {
    std::string eventRewardDisplayName;
    int currentProgress = 0, addedProgress = 0, target = 0;
    std::string targetDisplayImage;
    int TotalProgess() const { return currentProgress + addedProgress; }
    bool CanCollectReward() const { return TotalProgess() >= target; }
};
// For an event that tells how far it is.
struct HasEventState {
    virtual ~HasEventState() = default;
    virtual std::optional<EventStateData> GetEventStateData(int addedProgress) = 0;
};
std::vector<EventStateData> GetEventStateDataOfRunningEvent();
void RemoveEvent(IBasicEvent& event);

struct LevelEventCallbacks {
    static inline Signal<> onLevelWinEventCallback, onLevelLoseEventCallback, onLevelQuitEventCallback;
    static void RaiseOnLevelWinEventCallback() { onLevelWinEventCallback(); }
    static void RaiseOnLevelLoseEventCallback() { onLevelLoseEventCallback(); }
    static void RaiseOnLevelQuitEventCallback() { onLevelQuitEventCallback(); }
};

// An event may have other days in longer months. For a tester the month is another one.
struct MonthTester {
    int AddTestYear = 0, AddTestMonth = 0, AddTestDay = 0;
    int CurrentMonthType() const;  // its length in days
};

// Weeks, and the device's clock as a tester has moved it.
struct TestTimer {
    bool isTestTimer = false;
    int spanDaysToAdd = 0, spanHoursToAdd = 0, spanMinutesToAdd = 0, spanSecondsToAdd = 0;
    static int GetDayDifference(int start, int end) { return (end - start + 7) % 7; }
    static int GetDayDifference(Weekday start, Weekday end) { return GetDayDifference(int(start), int(end)); }
    DateTime GetEventStartDateTime(TimerType schedule, Weekday startDay, Weekday endDay) const;
    DateTime GetEventEndDateTime(TimerType schedule, Weekday startDay, Weekday endDay, bool isEndAtTheEndOfDay) const;
    DateTime GetCurrentTime() const { return isTestTimer ? GetDateTimeNow() : DateTime::device(); }
    DateTime GetDateTimeNow() const { return DateTime::device() + span(); }
    DateTime GetToday() const { return DateTime::device().date() + span(); }
    DateTime GetTodayDate() const { return GetToday().date(); }
    TimeSpan span() const;
};
