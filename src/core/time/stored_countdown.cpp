/*
 * Shows and ends a countdown whose end lies in the save under key(). ArmTimer keeps a duration and
 * SetTimer turns it into a stored end; RunTimer then loads that end into targetedTime and sets
 * runTimer. From there everySecond calls step, which sends the text and the tick until
 * TimerCompleted stops the run. UpdateTimer, shared by all instances, lets an enabled one take
 * over an end that was written elsewhere.
 */
#include "core/time/stored_countdown.h"

#include <cmath>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/time/named_timers.h"
#include "core/time/saved_moment.h"
#include "core/time/time_words.h"
#include "platform/text/text.h"

static constexpr TimeSpan longest = TimeSpan::minutes(EventButtonTimer::maxMinutesAllowedInReward);

std::string EventButtonTimer::key() const { return std::string(nameOf(storageID)); }
bool EventButtonTimer::IsTimeMisMatched() const { return GameUtilities::IsTimeMisMatched(); }

// ------------------------------------------------------------------ The stored end

void EventButtonTimer::SaveInPlayerPrefab(const std::string& end) {
    if (!IsTimeMisMatched()) GlobalTimerScript::write(key(), end);
}

bool EventButtonTimer::IsTimerNull() const { return SPrefs::GetString(key()).empty(); }
bool EventButtonTimer::IsTimerExpired() const { return MyDB::IsTimerExpired(key()); }

void EventButtonTimer::ArmTimer(float seconds, float minutes, float hours, float days) {
    totalSeconds = seconds;
    totalMinute = minutes;
    totalHour = hours;
    totalDay = days;
}

static TimeSpan span(float seconds, float minutes, float hours, float days) {
    return TimeSpan::days(days) + TimeSpan::hours(hours) + TimeSpan::minutes(minutes) + TimeSpan::seconds(seconds);
}
void EventButtonTimer::SetTimer() {
    // targetedTime still holds the former end; RunTimer has to be called to take up the new one.
    StopTimer();
    SaveInPlayerPrefab((GameUtilities::Now() + span(totalSeconds, totalMinute, totalHour, totalDay)).text());
}
void EventButtonTimer::ResetTimer() {
    SPrefs::DeleteKey(key());
    UpdateClockText(" ");
}

std::string EventButtonTimer::GetReminingTimeInMinute() const {
    if (IsTimerExpired() || IsTimeMisMatched()) return {};
    // Rounded to the nearest minute, so 6.6 minutes read as 7 min and the last 20 seconds as 0
    // min.
    return std::to_string(std::lrint(float(GlobalTimerScript::GetRemainningTime(key()).inMinutes()))) + " min";
}

// ------------------------------------------------------------------ Running

void EventButtonTimer::onEnable() {
    listening_.add(UpdateTimer, [this](const std::string& timer) { UpdateTargetDate(timer); });
    listening_.add(onTimerTextChange, [this](const std::string& text) { UpdateClockText(text); });
    steps_ = run(everySecond());
}
void EventButtonTimer::onDisable() {
    listening_.clear();
    steps_.stop();
}

Routine EventButtonTimer::everySecond() {
    while (true) {
        step();
        // The loop goes on while no timer runs; step then returns at once. Waiting out the current
        // second lets the text change when the second does.
        co_await realSeconds(untilNextSecond(targetedTime - GameUtilities::Now()));
    }
}

void EventButtonTimer::RunTimer() {
    currentTime = GameUtilities::Now();
    // Without a usable end the present moment stands in, so the test below ends the timer at once.
    targetedTime = savedMoment(key()).value_or(currentTime);
    if (currentTime >= targetedTime || GlobalTimerScript::wasClockSetBack(key())) {
        // Set before TimerCompleted, since ResetTimer there may replace it with a blank.
        UpdateClockText("END");
        return TimerCompleted();
    }
    capTarget();
    UpdateClockText(GetFormatedDisplayString(targetedTime - currentTime));
    runTimer = true;
    ActionToDoOnTimerRun();
}

void EventButtonTimer::capTarget() {
    if (targetedTime - currentTime <= longest) return;
    // With 150 minutes left at 12:00 the end becomes 13:40. It is saved too, or RunTimer would
    // load the long one again.
    targetedTime = currentTime + longest;
    SaveInPlayerPrefab(targetedTime.text());
}

void EventButtonTimer::UpdateTargetDate(const std::string& timer) {
    const auto end = savedMoment(timer);
    if (timer != key() || !end) return;
    targetedTime = *end;
    ActionToDoOnTimerUpdate();
    RunTimer();
}

void EventButtonTimer::step() {
    // runTimer stays set under a mismatched clock, so the countdown resumes by itself once the
    // clock agrees.
    if (!runTimer || IsTimeMisMatched()) return;
    currentTime = GameUtilities::Now();
    if (GlobalTimerScript::wasClockSetBack(key())) return TimerCompleted();
    TimeSpan left = targetedTime - currentTime;
    // Has to come before capTarget, which cuts the excess that is reported here.
    if (left > longest && !CheckQOR_STORE::IsTester())
        CrashlyticsInitializer::ReportCustomKeyException(
            CrashlyticsInitializer::CustomKey::Unidentified,
            "maxMinutesAllowedInReward_" + key() + "_" + std::to_string(int(left.inMinutes())));
    capTarget();
    if (currentTime >= targetedTime) return TimerCompleted();
    onTimerTextChange(GetFormatedDisplayString(targetedTime - currentTime));
    if (doActionOnTick) ActionToDoOnTick(currentTime, targetedTime);
}

void EventButtonTimer::TimerCompleted() {
    StopTimer();
    // Listeners are called while the entry is still stored; it is deleted after them if
    // deleteTimerOnComplete is set.
    ActionToDoOnComplete();
    if (deleteTimerOnComplete) ResetTimer();
}

bool EventButtonTimer::IsActivated() {
    currentTime = GameUtilities::Now();
    // Goes by targetedTime in memory and not by runTimer, so a stopped timer counts as active
    // until its end has passed.
    return !IsTimeMisMatched() && targetedTime >= currentTime;
}

// ------------------------------------------------------------------ Its text

void EventButtonTimer::UpdateClockText(const std::string& text) {
    if (clockText) clockText->set(text);
}

std::string EventButtonTimer::GetFormatedDisplayString(TimeSpan remaining) {
    if (wording) return displayTimeString = wording(remaining);
    remaining = remaining.wholeSeconds();
    auto digits = [&](int number) {
        std::string text = std::to_string(number);
        // With 00 as the pattern 7 becomes 07 and 123 stays; std::min keeps the unsigned
        // subtraction from going below zero.
        return std::string(leadingZeroString.size() - std::min(leadingZeroString.size(), text.size()), '0') + text;
    };
    auto marked = [](int number, const std::string& mark) { return std::to_string(number) + mark; };
    int minutes = remaining.minutePart(), seconds = remaining.secondPart();
    std::string large, small;
    if (showHMS) {
        // inHours takes the whole length, so 1 day and 2 hours show as 26, where hourPart would
        // give 2.
        large = digits(int(std::floor(remaining.inHours()))) + SeperatorSign + digits(minutes);
        small = digits(seconds);
    } else if (showMS) {
        large = digits(minutes);
        small = digits(seconds);
    } else if (remaining.dayPart() >= 1) {
        large = marked(remaining.dayPart(), dayIndicator);
        small = marked(remaining.hourPart(), hourIndicator);
    } else if (remaining.hourPart() < 1) {
        large = marked(minutes, minuteIndicator);
        small = marked(seconds, secondsIndicator);
    } else {
        large = marked(remaining.hourPart(), hourIndicator);
        small = marked(minutes, minuteIndicator);
    }
    return displayTimeString = large + SeperatorSign + small;
}
