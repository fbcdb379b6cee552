/*
 * Puts one event into the calendar, sets the device clock and looks at what a timer makes of that
 * moment: whether the event runs, when it ends and what the countdown reads. EventSchedule is
 * asked about the same event by name and has to agree. The later tests store scores, claims and
 * ranks under that name, then wake another timer at a later date to see what the new run keeps and
 * what it drops.
 */
#include <gtest/gtest.h>

#include "core/save/secure_store.h"
#include "core/spare/event_records.h"
#include "events/event_timer.h"
#include "platform/doors/preferences.h"
#include "platform/text/text.h"
#include "steps.h"

namespace {

using enum TimerType;
using enum Weekday;

void setClock(DateTime now) { steerDeviceClock(now.unixSeconds() * 1'000'000); }
DateTime noon(int year, int month, int day) { return DateTime::of(year, month, day, 12); }

CalendarRow row(TimerType schedule) {
    CalendarRow row;
    row.EventName = "Fair";
    // The same level that the fixture saves, so the event is just unlocked; one level less locks
    // it.
    row.UnlockedAt = 45;
    row.timerType = schedule;
    return row;
}
CalendarRow weekly(Weekday first, Weekday last) {
    auto event = row(Weekly);
    event.StartDay = first, event.EndDay = last;
    return event;
}
// No month has a day 0, so it can stand for the last day, whichever that is: 30 in April, 28 or 29
// in February.
constexpr int monthsEnd = 0;
// With inBlocks the span repeats within the month: on 10 March, days 1 to 7 have become the block
// that ends on the 14th.
CalendarRow monthly(int first, int last, bool inBlocks = false) {
    auto event = row(Monthly);
    event.StartDate = first, event.EndDate = last;
    event.IsMonthEndDate = last == monthsEnd;
    event.IsResetInCurrentInterval = inBlocks;
    return event;
}
CalendarRow specific(std::vector<Weekday> days) {
    auto event = row(Specific);
    event.SpecificDays = days;
    return event;
}
CalendarRow lastOfFebruary() {
    auto event = row(SingleDay);
    // One list of day ranges for each length of month, from 28 to 31 days. So 28 February runs in
    // 2026 but not in 2028, when the 29th does; 1 April has an empty list, and 1 January matches
    // {1, 1}.
    event.days = {{{{28, 28}}, {{29, 29}}, {}, {{1, 1}, {31, 31}}}};
    return event;
}
CalendarRow ranges() {
    auto event = row(MoreThanOneDay);
    // Months of 29 days use 27 to 29, those of 31 days use 3 to 5 and 29 to 31; the two other
    // lengths have no days at all.
    event.days = {{{}, {{27, 29}}, {}, {{3, 5}, {29, 31}}}};
    return event;
}

struct Schedule : testing::Test {
    Schedule() {
        Preferences::open(":memory:");
        SPrefs::SetInt("LastHighestLevelUnlocked", 45);
    }
    // Clock and calendar have to be set before the timer is attached, since the tests read its
    // state without a step in between. Calling it again with another date acts as a later visit:
    // what was saved stays, and the new timer decides what still counts.
    WeekMonthlyEventTimer& wake(CalendarRow event, DateTime now) {
        setClock(now);
        calendar() = {event};
        return Scenes::root().add("Timer").attach<WeekMonthlyEventTimer>(std::move(event));
    }
};

}  // namespace

// 1 March 2026 is a Sunday, 31 December 2026 a Thursday; 2028 is a leap year.
TEST_F(Schedule, EachKindRunsOnItsDaysAndEndsAMinuteAfterTheLast) {
    struct Case {
        CalendarRow event;
        DateTime now;
        std::optional<DateTime> lastDay;  // none: it doesn't run
    };
    const Case cases[] = {
        {weekly(Monday, Thursday), noon(2026, 3, 3), noon(2026, 3, 5)},
        {weekly(Monday, Thursday), noon(2026, 3, 6), {}},
        {weekly(Monday, Saturday), noon(2026, 3, 1), {}},
        {weekly(Monday, Sunday), noon(2026, 3, 1), noon(2026, 3, 1)},
        {weekly(Monday, Sunday), noon(2026, 3, 2), noon(2026, 3, 8)},
        {weekly(Friday, Sunday), noon(2026, 3, 5), {}},
        {weekly(Friday, Sunday), noon(2026, 2, 27), noon(2026, 3, 1)},
        {weekly(Sunday, Tuesday), noon(2026, 3, 1), noon(2026, 3, 3)},
        {weekly(Thursday, Tuesday), noon(2026, 3, 6), {}},
        {weekly(Monday, Saturday), noon(2026, 12, 31), noon(2027, 1, 2)},
        {monthly(9, 15), noon(2026, 3, 8), {}},
        {monthly(9, 15), noon(2026, 3, 15), noon(2026, 3, 15)},
        {monthly(22, monthsEnd), noon(2026, 4, 22), noon(2026, 4, 30)},
        {monthly(22, monthsEnd), noon(2026, 2, 28), noon(2026, 2, 28)},
        {monthly(22, monthsEnd), noon(2028, 2, 28), noon(2028, 2, 29)},
        {monthly(1, monthsEnd), noon(2026, 12, 31), noon(2026, 12, 31)},
        {monthly(1, monthsEnd), noon(2027, 1, 1), noon(2027, 1, 31)},
        {monthly(1, 7, true), noon(2026, 3, 10), noon(2026, 3, 14)},
        {monthly(1, 7, true), noon(2026, 3, 14), {}},
        {monthly(1, 7, true), noon(2026, 2, 28), {}},
        {specific({Sunday, Thursday}), noon(2026, 3, 1), noon(2026, 3, 1)},
        {specific({Sunday, Thursday}), noon(2026, 12, 31), noon(2026, 12, 31)},
        {specific({Sunday, Thursday}), noon(2027, 1, 1), {}},
        {lastOfFebruary(), noon(2026, 2, 28), noon(2026, 2, 28)},
        {lastOfFebruary(), noon(2028, 2, 28), {}},
        {lastOfFebruary(), noon(2028, 2, 29), noon(2028, 2, 29)},
        {lastOfFebruary(), noon(2027, 1, 1), noon(2027, 1, 1)},
        {lastOfFebruary(), noon(2026, 4, 1), {}},
        {ranges(), noon(2028, 2, 27), noon(2028, 2, 29)},
        {ranges(), noon(2026, 2, 27), {}},
        {ranges(), noon(2026, 12, 30), noon(2026, 12, 31)},
        {ranges(), noon(2027, 1, 1), {}},
    };
    for (auto& [event, now, lastDay] : cases) {
        SCOPED_TRACE("kind " + std::to_string(int(event.timerType)) + " on " + now.text());
        auto& timer = wake(event, now);
        EXPECT_EQ(timer.IsEventActiveAndUnlocked(), lastDay.has_value());
        EXPECT_EQ(EventSchedule::IsEventUnlockedAndActive("Fair"), lastDay.has_value());
        if (lastDay)
            EXPECT_EQ(timer.EndDateTime.text(), (lastDay->date() + TimeSpan::days(1)).text());
        else
            EXPECT_EQ(timer.TimerString, "Finished");
    }
}

TEST_F(Schedule, TheCountdownEndsWithTheRunAndOnce) {
    // From Tuesday 10:30 to the midnight after Thursday are 2 days and 13.5 hours, and the text
    // drops the half hour. The label takes the markup out of the timer's text.
    EXPECT_EQ(Label(wake(weekly(Monday, Thursday), DateTime::of(2026, 3, 3, 10, 30)).TimerString).plain(), "2d 13h");
    // Two and a half days are left, and a day that has begun counts as a whole one.
    EXPECT_EQ(wake(weekly(Monday, Thursday), noon(2026, 3, 3)).eventTimeInDays(), 3);

    auto& timer = wake(monthly(1, 8), DateTime::of(2026, 3, 8, 23, 59, 55));
    int ends = 0;
    timer.OnEventFinishedCallBack = [&] { ++ends; };
    EXPECT_EQ(Label(timer.TimerString).plain(), "5s");
    // Six seconds of frames for the five that are left, so the loop runs past the end.
    for (int frame = 0; frame < 60 * 6; ++frame) {
        step();
        // The timer may stop no sooner than the calendar says that the event is over.
        EXPECT_TRUE(timer.IsEventIsActive || !EventSchedule::IsEventActive("Fair")) << "too early";
    }
    EXPECT_FALSE(timer.IsEventIsActive);
    EXPECT_EQ(timer.TimerString, "Finished");
    EXPECT_EQ(ends, 1);

    // The end has passed already, so the callback is due at once, but it has to wait for a later
    // frame.
    timer.ActivateTimer(timer.EndDateTime);
    EXPECT_EQ(ends, 1) << "within the call that places it, the rest of the event doesn't stand yet";
    step(2);
    EXPECT_EQ(ends, 2);
}

// No row has this name, and the answer must be no instead of an error.
TEST_F(Schedule, WhatCannotBeReadNeverRuns) { EXPECT_FALSE(EventSchedule::IsEventActive("NotInTheCalendar")); }

TEST_F(Schedule, ASundayBelongsToTheWeekThatItEnds) {
    wake(weekly(Monday, Sunday), noon(2026, 3, 1));
    EventRecords::SetScore("Fair", 7);
    EventRecords::SetClaimedValue("Fair", 0, 2);
    EventSchedule::SetIsOpenOnce("Fair");
    EXPECT_EQ(EventRecords::GetScore("Fair"), 7);
    EXPECT_TRUE(EventRecords::CheckAlreadyClaimedRewards("Fair", 0));
    // A second visit on the same Sunday is still in the same run, so what was stored holds.
    EXPECT_TRUE(wake(weekly(Monday, Sunday), noon(2026, 3, 1)).IsOpenOnce);

    // Monday begins the next run, and the mark, the score and the claim of the last one are gone.
    EXPECT_FALSE(wake(weekly(Monday, Sunday), noon(2026, 3, 2)).IsOpenOnce);
    EXPECT_EQ(EventRecords::GetScore("Fair"), 0);
    EXPECT_FALSE(EventRecords::CheckAlreadyClaimedRewards("Fair", 0));
}

TEST_F(Schedule, ScoresKeepToTheGoalTheRunAndTheUnlocked) {
    wake(monthly(1, 8), noon(2026, 3, 2));
    EventRecords::SetGoal("Fair", 10);
    EventRecords::AddScore("Fair", 6);
    EventRecords::AddScore("Fair", 6);
    EventRecords::SetScore("Fair", 11);
    // 6 + 6 would be 12 and the direct 11 is too much as well; both stop at the goal of 10.
    EXPECT_EQ(EventRecords::GetScore("Fair"), 10);

    // The same day and month a year later, so a run must be told apart by its year too: the score
    // begins again and 0 + 2 gives 2.
    wake(monthly(1, 8), noon(2027, 3, 2));
    EventRecords::AddScore("Fair", 2);
    EXPECT_EQ(EventRecords::GetScore("Fair"), 2);
    SPrefs::SetString("Fair_LastupdateDate", "yesterday");
    EXPECT_EQ(EventRecords::GetScore("Fair"), 2);  // a damaged moment takes nothing

    EventSchedule::SetRank("Fair", 3);
    // With both flags off, the rank outlasts the deletion of the other keys.
    EventSchedule::DeleteEventKeys("Fair", false, false);
    EXPECT_EQ(EventSchedule::GetRank("Fair"), 3);
    // One level below the 45 of the row: the timer reads "Locked", and waking it also clears the
    // rank that was just kept.
    SPrefs::SetInt("LastHighestLevelUnlocked", 44);
    EXPECT_EQ(wake(monthly(1, 8), noon(2027, 3, 2)).TimerString, "Locked");
    EXPECT_EQ(EventSchedule::GetRank("Fair"), 0);
}
