#include "core/time/stored_countdown.h"

#include <cmath>

#include "core/enum_names.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/debug_log.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "platform/text/text.h"

static constexpr TimeSpan longest = TimeSpan::minutes(EventButtonTimer::maxMinutesAllowedInReward);

std::string EventButtonTimer::key() const { return std::string(nameOf(storageID)); }
bool EventButtonTimer::IsTimeMisMatched() const { return GameUtilities::IsTimeMisMatched(); }
bool EventButtonTimer::HasStartTime(TimerKeys timer) { return MyDB::HasStartTime(nameOf(timer)); }
DateTime EventButtonTimer::GetStartTime(TimerKeys timer) { return MyDB::GetStartTime(nameOf(timer)); }
void EventButtonTimer::SetStartTime(TimerKeys timer) { MyDB::SetStartTime(nameOf(timer)); }

// ------------------------------------------------------------------ The stored end

std::string EventButtonTimer::GetFromPlayerPrefab() const { return SPrefs::GetString(key()); }
void EventButtonTimer::SaveInPlayerPrefab(const std::string& end) {
    if (IsTimeMisMatched()) return;
    MyDB::SETDATA(key(), end, GetTypeClass::StringType);
    SetStartTime(storageID);
}

bool EventButtonTimer::IsTimerNull() const { return MyDB::IsTimerNull(key()); }
bool EventButtonTimer::IsTimerExpired() const {
    try {
        return MyDB::HasTimerEnded(key(), false);
    } catch (const std::exception& failure) {
        DebugClass::DebugErrorMessage("Wrong " + key() + " Timer Format: " + failure.what());
        return true;
    }
}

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
    StopTimer();
    SaveInPlayerPrefab((GameUtilities::Now() + span(totalSeconds, totalMinute, totalHour, totalDay)).text());
}
void EventButtonTimer::ResetTimer() {
    SPrefs::DeleteKey(key());
    UpdateClockText(" ");
}

std::string EventButtonTimer::GetReminingTimeInMinute() const {
    if (IsTimerExpired() || IsTimeMisMatched()) return {};
    TimeSpan left = DateTime::parse(GetFromPlayerPrefab()) - GameUtilities::Now();
    return std::to_string(std::lrint(float(left.inMinutes()))) + " min";
}

// ------------------------------------------------------------------ Running

void EventButtonTimer::onEnable() {
    updates_ = UpdateTimer.add([this](const std::string& timer) { UpdateTargetDate(timer); });
    texts_ = onTimerTextChange.add([this](const std::string& text) { UpdateClockText(text); });
    steps_ = run(everySecond());
}
void EventButtonTimer::onDisable() {
    UpdateTimer.remove(updates_);
    onTimerTextChange.remove(texts_);
    steps_.stop();
}

Routine EventButtonTimer::everySecond() {
    while (true) {
        step();
        co_await realSeconds(1);
    }
}

void EventButtonTimer::RunTimer() {
    currentTime = GameUtilities::Now();
    try {
        targetedTime = DateTime::parse(GetFromPlayerPrefab());
    } catch (const std::exception&) { targetedTime = currentTime; }
    if (currentTime >= targetedTime) {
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
    targetedTime = currentTime + longest;
    SaveInPlayerPrefab(targetedTime.text());
}

void EventButtonTimer::UpdateTargetDate(const std::string& timer) {
    if (timer != key() || !SPrefs::HasKey(timer)) return;
    try {
        targetedTime = DateTime::parse(GetFromPlayerPrefab());
    } catch (const std::exception&) { return; }
    ActionToDoOnTimerUpdate();
    RunTimer();
}

void EventButtonTimer::step() {
    if (!runTimer || IsTimeMisMatched()) return;
    currentTime = GameUtilities::Now();
    if (HasStartTime(storageID) && currentTime < GetStartTime(storageID))
        return TimerCompleted();  // the clock went back
    TimeSpan left = targetedTime - currentTime;
    if (left > longest && !CheckQOR_STORE::IsTester())
        CrashlyticsInitializer::ReportCustomKeyException(
            CrashlyticsInitializer::CustomKey::Unidentified,
            "maxMinutesAllowedInReward_" + key() + "_" + std::to_string(int(left.inMinutes())));
    capTarget();
    if (currentTime > targetedTime) return TimerCompleted();
    onTimerTextChange(GetFormatedDisplayString(targetedTime - currentTime));
    if (doActionOnTick) ActionToDoOnTick(currentTime, targetedTime);
}

void EventButtonTimer::TimerCompleted() {
    StopTimer();
    ActionToDoOnComplete();
    if (deleteTimerOnComplete) ResetTimer();
}

bool EventButtonTimer::IsActivated() {
    currentTime = GameUtilities::Now();
    return !IsTimeMisMatched() && targetedTime >= currentTime;
}

// ------------------------------------------------------------------ Its text

void EventButtonTimer::UpdateClockText(const std::string& text) {
    if (clockText) clockText->set(text);
}

std::string EventButtonTimer::GetFormatedDisplayString(TimeSpan remaining) {
    if (wording) return displayTimeString = wording(remaining);
    auto digits = [&](int number) {
        std::string text = std::to_string(number);
        return std::string(leadingZeroString.size() - std::min(leadingZeroString.size(), text.size()), '0') + text;
    };
    auto marked = [](int number, const std::string& mark) { return std::to_string(number) + mark; };
    int minutes = remaining.minutePart(), seconds = remaining.secondPart();
    std::string large, small;
    if (showHMS) {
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
