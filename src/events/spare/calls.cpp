/*
 * Small answers about events: when a timer's run ends, which running events have a state to tell,
 * what a button does when clicked. They work on what they are given or on the events manager's
 * list of running events. The testers at the end reckon their dates from the present time.
 */
#include "events/spare/calls.h"

#include <algorithm>

#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/time/calendar.h"
#include "events/events_generator.h"
#include "events/news_feed.h"
#include "platform/ui/ui.h"

DateTime GetEventEndDateTime(const WeekMonthlyEventTimer& timer) {
    auto after = [&](int days) { return timer.GetEventStartDateTime() + TimeSpan::days(days) - TimeSpan::seconds(1); };
    switch (timer.timerType) {
        case TimerType::Weekly:
        // Both days count, and the 7 keeps the difference from going negative across the week's
        // turn: day 5 to day 1 is (1 - 5 + 7) % 7 + 1 = 4 days. Equal days give one. The second
        // taken off above keeps the end inside the last day.
        case TimerType::SingleDay: return after((int(timer.EndDay) - int(timer.StartDay) + 7) % 7 + 1);
        case TimerType::Monthly: return after(timer.EndDate - timer.StartDate);
        default: return GameUtilities::Now();
    }
}

bool IsUserInMyGroup(const WeekMonthlyEventTimer& timer, int myLevel, int userLevel) {
    return isInLevelGroup(myLevel, userLevel, timer.groupInNumber, timer.UnlockedAt);
}

std::string GetTimerString(const EventUIButton& button) {
    return button.weekTimer ? button.weekTimer->TimerString : words("Finished");
}

void SetOnClick(EventUIButton& button, std::function<void()> action) {
    // Replaces whatever was there; without this an old action would run along with the new one.
    button.ClickButton->clicked.clear();
    button.ClickButton->clicked.add(action);
    button.btnState = button.node().get<NewsFeedEventBtnState>();
    if (!button.btnState) return;
    button.btnState->EventUnlockedClick = action;
    if (button.btnState->IsSameClickEvent) button.btnState->EventClaimClick = action;
}

void SetMaskPosition(Node& targetMask, const Node& upPoint, const Node& downPoint) {
    const Vec2 up = upPoint.worldPosition(), down = downPoint.worldPosition();
    targetMask.setWorldPosition({up.x, (up.y + down.y) / 2});
}

std::vector<EventStateData> GetEventStateDataOfRunningEvent() {
    std::vector<EventStateData> states;
    // Events that can't tell a state, or have none now, are passed over.
    for (auto& event : EventsDataManager::instance->myRunningEvents)
        if (auto* told = dynamic_cast<HasEventState*>(event.get()))
            if (auto state = told->GetEventStateData(0)) states.push_back(*state);
    return states;
}

void RemoveEvent(IBasicEvent& event) { std::erase(EventsDataManager::instance->myRunningEvents, &event); }

int MonthTester::CurrentMonthType() const {
    const DateTime now = GameUtilities::Now();
    // Counted in months from 0, so that the offsets carry into the year. January 2024 with one
    // month added is 24289, which gives back year 2024 and month 2.
    const int months = 12 * (now.year() + AddTestYear) + now.month() - 1 + AddTestMonth;
    const int year = months / 12, month = months % 12 + 1;
    // A 31st is cut to the length of the new month, 29 in that February, before the days are
    // added.
    const DateTime day = DateTime::of(year, month, std::min(now.day(), daysInMonth(year, month)));
    const DateTime moved = day + TimeSpan::days(AddTestDay);
    return daysInMonth(moved.year(), moved.month());
}

TimeSpan TestTimer::span() const {
    return TimeSpan::days(spanDaysToAdd) + TimeSpan::hours(spanHoursToAdd) + TimeSpan::minutes(spanMinutesToAdd) +
           TimeSpan::seconds(spanSecondsToAdd);
}

DateTime TestTimer::GetEventStartDateTime(TimerType schedule, Weekday startDay, Weekday) const {
    if (schedule != TimerType::Weekly) return GetDateTimeNow();
    const DateTime today = GameUtilities::Now().date();
    return today - TimeSpan::days(GetDayDifference(int(startDay), today.dayOfWeek()));
}

DateTime TestTimer::GetEventEndDateTime(TimerType schedule, Weekday startDay, Weekday endDay,
                                        bool isEndAtTheEndOfDay) const {
    if (schedule != TimerType::Weekly) return GetDateTimeNow();
    // A difference of 6 gives 7 days less a second with the flag, so the end day counts in full;
    // without it the run stops a second before that day begins.
    const int days = GetDayDifference(startDay, endDay) + (isEndAtTheEndOfDay ? 1 : 0);
    return GetEventStartDateTime(schedule, startDay, endDay) + TimeSpan::days(days) - TimeSpan::seconds(1);
}
