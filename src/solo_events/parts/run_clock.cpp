/*
 * Starts, counts down and ends the runs of an event. StartThisEvent asks IsEventOver before
 * SetTime saves the new end; SetTime then has CheckAtStart called, which starts the countdown if
 * none is running. When the saved end has passed, TurnOffTimerAndReset clears the run, whether the
 * countdown or IsEventOver notices first. EndDateTime must hold the new end before SetTime is
 * called.
 */
#include "solo_events/parts/run_clock.h"

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/text_sound/localised_text.h"
#include "core/time/saved_moment.h"
#include "core/time/time_words.h"
#include "events/event_timer.h"
#include "platform/text/text.h"
#include "shell/rewards/claim.h"

void CommonEventTimer::onStart() {
    InitEventKeys();
    CheckAtStart();
}

void CommonEventTimer::InitEventKeys() {
    for (const char* flag : {DBKeys::IsCurretlyRunningEventFlower, DBKeys::IsCurretlyRunningEventDice,
                             DBKeys::IsCurretlyRunningGrossaryEvent, DBKeys::IsCurretlyRunningSignatureEvent})
        SPrefs::DeleteKey(flag);
    // With a buttonTimer the end is that timer's, and it is saved here at the start as well as
    // before each attempt to start a run. Without one, EndDateTime is left to the caller.
    if (!buttonTimer) return;
    EndDateTime = buttonTimer->EndDateTime;
    SetTime();
}

// ------------------------------------------------------------------ A run's two ends

bool CommonEventTimer::StartThisEvent(int progress) {
    InitEventKeys();
    if (!IsEventOver() || progress < TruckRequired) return false;
    SetTime();
    return true;
}

void CommonEventTimer::SetTime() {
    MyEventState = EventState::Yes;
    MyDB::SETDATA(EventActiveStateKey, "Yes", GetTypeClass::StringType);
    auto setEnd = [this] {  // one that stays isn't written anew: the player's other devices would take it for news
        if (savedMoment(EventDateKey) != EndDateTime || GlobalTimerScript::wasClockSetBack(EventDateKey))
            GlobalTimerScript::write(EventDateKey, std::to_string(EndDateTime.ticks));
    };
    // Taking off twelve hours names a run after the day it closes: an end on the 8th at 00:00
    // becomes the 7th at 12:00, so the 7th. An end some hours earlier or later around midnight
    // gives the same name, and so the same claim.
    const DateTime lastDay = (EndDateTime - TimeSpan::hours(12)).date();
    const ClaimName name = forThreeWeeks(ThisEventName + " until " + lastDay.text());
    OnEventStart ? countOnce(name, setEnd, OnEventStart) : setEnd();  // what a run brings, it brings once
    after(2, [this] { CheckAtStart(); });
}

bool CommonEventTimer::IsEventOver() {
    GlobalTimerScript::outlastsClock(EventDateKey);
    const bool over = GlobalTimerScript::GetTimer(EventDateKey).expired;
    MyEventState = over ? EventState::No : EventState::Yes;
    // Turning off saves "No", so the next call passes by and OnEventEnd isn't called again for the
    // same run.
    if (over && SPrefs::GetString(EventActiveStateKey) != "No") TurnOffTimerAndReset();
    return over;
}

void CommonEventTimer::TurnOffTimerAndReset() {
    // Called first, while the save still has the run's date and its state.
    if (OnEventEnd) OnEventEnd();
    MyEventState = EventState::No;
    MyDB::SETDATA(EventActiveStateKey, "No", GetTypeClass::StringType);
    SetTimerText(words("Finished"));
    SPrefs::DeleteKey(EventDateKey);
    SPrefs::DeleteKey(freshKey());
    // Stays last, because countDown calls this from inside the routine that is stopped here.
    countdown_.stop();
}

std::string CommonEventTimer::freshKey() const { return ThisEventName + EventFreshUnlockedKey; }
// A missing key means unseen. EventOpenOnce writes it and the end of the run deletes it, which
// makes the next run fresh again.
bool CommonEventTimer::IsEventFreshUnlocked() const { return !SPrefs::HasKey(freshKey()); }
void CommonEventTimer::EventOpenOnce() { SPrefs::SetBool(freshKey(), true); }

// ------------------------------------------------------------------ The countdown

void CommonEventTimer::CheckAtStart() {
    constexpr int testersProgress = 7;
    if (IsEventOver()) {
        // The testers' progress of 7 still has to reach TruckRequired, or no run starts.
        if (TestStartEvent) StartThisEvent(testersProgress);
    } else if (!countdown_.running()) {
        // Both the start of the component and SetTime lead here, and the check above keeps a
        // second countdown from running beside the first.
        countdown_ = run(countDown());
    }
}

Routine CommonEventTimer::countDown() {
    // The end is read from the save in each round instead of being counted down, so a changed date
    // shows at the next tick.
    for (auto timer = GlobalTimerScript::GetTimer(EventDateKey); !timer.expired;
         timer = GlobalTimerScript::GetTimer(EventDateKey)) {
        SetTimerText(timeLeftText(timer.left));
        co_await realSeconds(untilNextSecond(timer.left));
    }
    DebugClass::DebugNormalMessage("Event Over : " + EventDateKey);
    TurnOffTimerAndReset();
}

void CommonEventTimer::SetTimerText(const std::string& text) {
    // Labels of closed panels have become null and must go before the rest are written.
    std::erase(TimerText, nullptr);
    for (auto& label : TimerText) label->set(text);
}

void CommonEventTimer::showCountdownOn(Label& label) {
    TimerText.push_back(label);
    const auto timer = GlobalTimerScript::GetTimer(EventDateKey);
    // Written at once, so the label needn't wait for the next tick.
    label.set(timer.expired ? words("Finished") : timeLeftText(timer.left));
}
