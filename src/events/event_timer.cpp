/*
 * Runs an event's timer on the map: whether it is locked, running or over, how long it still
 * lasts, and what a tap does. onWake fixes the run's days and calls CheckEventIsActive, which
 * shows the right face and starts the countdown if the event runs. The countdown writes its text
 * to the registered labels each second and at the end clears IsEventIsActive, which
 * NewsFeedEventBtnState reads as well. A tap first passes the checks of clock, connection and
 * sign-in before click looks at the event itself.
 */
#include "events/event_timer.h"

#include "accounts/prompts.h"
#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "core/time/time_words.h"
#include "events/event_state.h"
#include "events/events_generator.h"
#include "platform/text/text.h"
#include "shell/notices/connectivity.h"
#include "shell/notices/toast.h"
#include "shell/popups/overlays.h"

void WeekMonthlyEventTimer::onWake() {
    // Only these two kinds take their days from the calendar's run; daysAfterToday counts with
    // EndDate, so this comes before CheckEventIsActive.
    if (timerType == TimerType::Monthly || timerType == TimerType::MoreThanOneDay) {
        const DayRange run = runIn(GameUtilities::Now());
        StartDate = run.x;
        EndDate = run.y;
    }
    if (UnlockAtText) {
        auto format = unlockedType == UnlockedType::TruckType ? words("Truck {0}") : words("Level {0}");
        UnlockAtText->set(withValues(format, {std::to_string(UnlockedAt)}));
    }
    CheckEventIsActive();
    newsFeedEventBtn = node().get<NewsFeedEventBtnState>();
}

// ------------------------------------------------------------------ Locked, running or over

static void show(const Ref<Node>& face, bool shown) {
    if (face) face->setActive(shown);
}

void WeekMonthlyEventTimer::CheckEventIsActive() {
    IsEventIsActive = EventSchedule::IsEventActive(EventName);
    IsEventIsUnlocked = EventSchedule::IsEventUnlocked(EventName);
    IsSet = true;
    if (!IsEventIsUnlocked) return showLocked();
    show(UnlockedButton, true);
    show(LockedButton, false);
    if (!IsEventIsActive) return SetTimerText(words("Finished"));
    // The last day counts in full, so the end is the midnight after it. If that day is 2 days
    // ahead, the timer ends 3 days after today's midnight. Events of type None get no countdown.
    if (timerType != TimerType::None) ActivateTimer(GameUtilities::Now().date() + TimeSpan::days(daysAfterToday() + 1));
    if (!EventSchedule::CheckIsOpenOnce(EventName)) IsOpenOnce = false;
    setWindowTexts();
}

void WeekMonthlyEventTimer::showLocked() {
    SetTimerText(words("Locked"));
    show(UnlockedButton, false);
    // The locked face can be left out alone, or below together with the parent that holds both
    // faces.
    show(LockedButton, !WantToDeActivateLockedBtn);
    if (LockedButton && WantToDeActivateParent) show(LockedButton->parent(), false);
    EventSchedule::DeleteEventKeys(EventName, true, true);
}

void WeekMonthlyEventTimer::IsOpenOnceCalled() {
    IsOpenOnce = true;
    EventSchedule::SetIsOpenOnce(EventName);
    // The player has now seen the event, so its dot goes out, and the column follows.
    if (newsFeedEventBtn) newsFeedEventBtn->NotificationState(false);
}

// ------------------------------------------------------------------ The run's days

int WeekMonthlyEventTimer::daysAfterToday() const {
    switch (timerType) {
        // The 7 keeps the result from 0 to 6 when the end lies in the next week: from day 6 to day
        // 1 it is (1 - 6 + 7) % 7 = 2.
        case TimerType::Weekly: return (int(EndDay) - GameUtilities::Now().dayOfWeek() + 7) % 7;
        case TimerType::Monthly:
        case TimerType::MoreThanOneDay: return EndDate - GameUtilities::Now().day();
        default: return 0;
    }
}

int WeekMonthlyEventTimer::eventTimeInDays() const {
    const bool byDates = timerType == TimerType::Monthly || timerType == TimerType::MoreThanOneDay;
    return byDates ? std::abs(daysAfterToday()) : daysAfterToday() + 1;
}

DateTime WeekMonthlyEventTimer::GetEventStartDateTime() const {
    const DateTime now = GameUtilities::Now();
    switch (timerType) {
        case TimerType::Weekly:
        // Goes back to the latest StartDay, today included: on day 1 with a start on day 5 that is
        // (1 - 5 + 7) % 7 = 3 days ago.
        case TimerType::SingleDay: return now.date() - TimeSpan::days((now.dayOfWeek() - int(StartDay) + 7) % 7);
        case TimerType::Monthly: return DateTime::of(now.year(), now.month(), 1) + TimeSpan::days(StartDate);
        default: return now;
    }
}

void WeekMonthlyEventTimer::setWindowTexts() {
    const DateTime today = GameUtilities::Now().date();
    const bool monthly = timerType == TimerType::Monthly, fromSunday = StartDay == Weekday::Sunday;
    // For the other types the texts and IsSetTimeString stay as they were.
    if (!monthly && timerType != TimerType::Weekly) return;
    const DateTime start = today - TimeSpan::days(monthly ? today.day() : fromSunday ? 7 : today.dayOfWeek());
    StartTime = start.text();
    EndTime = (start + TimeSpan::days(monthly ? EndDate : fromSunday ? 7 : int(EndDay))).text();
    IsSetTimeString = true;
}

// ------------------------------------------------------------------ The countdown

void WeekMonthlyEventTimer::SetTimerText(TimeSpan left) { SetTimerText(timeLeftText(left)); }

void WeekMonthlyEventTimer::SetTimerText(const std::string& text) {
    // Kept so that a label registered later can show the current text at once, without waiting for
    // the next second.
    TimerString = text;
    for (auto& label : TimerTextAr)
        if (label) label->set(text);
    if (onButton_) onButton_->set(text);
}

void WeekMonthlyEventTimer::showOnButton(Label& label) {
    // There is one such label, and a new one takes the place of the former; showCountdownOn
    // collects several.
    onButton_ = label;
    label.set(TimerString);
}

void WeekMonthlyEventTimer::showCountdownOn(Label& label) {
    // Drops labels that are gone, and this one if it is already listed, so it isn't written twice.
    std::erase_if(TimerTextAr, [&](auto& shown) { return !shown || shown == &label; });
    TimerTextAr.push_back(label);
    label.set(TimerString);
}

void WeekMonthlyEventTimer::ActivateTimer(DateTime end) {
    EndDateTime = end;
    // Stops the former countdown first, or two would write to the same labels and both would
    // report the end.
    countdown_.stop();
    countdown_ = run(countDown());
}

Routine WeekMonthlyEventTimer::countDown() {
    // The rest is taken from the clock in each round instead of being counted down, so waits that
    // last too long don't add up to an error.
    for (TimeSpan left = EndDateTime - GameUtilities::Now(); left.ticks > 0;
         left = EndDateTime - GameUtilities::Now()) {
        SetTimerText(left);
        // Also by the day: who comes back after a rest sees the time that is.
        co_await realSeconds(untilNextSecond(left));
        // Stopped this way, the event isn't marked as finished and OnEventFinishedCallBack isn't
        // called.
        if (isStop) co_return;
    }
    co_await nextFrame();  // an event that is placed in its last moment stands before it ends
    // Cleared before the callback, so that whoever asks from there already finds the event over.
    IsEventIsActive = false;
    if (LockedButton && WantToDeActivateParent) show(LockedButton->parent(), false);
    SetTimerText(words("Finished"));
    if (OnEventFinishedCallBack) OnEventFinishedCallBack();
}

// ------------------------------------------------------------------ The tap

void toastAboutEvent(const std::string& eventName, const std::string& text) {
    if (auto& toasts = ToastMessageController::THIS)
        toasts->ShowToastMessage(withValues(text, {words(eventName)}), false);
}

void WeekMonthlyEventTimer::UnlockedBtnClick() {
    // The first obstacle found is the only one shown, and the tap ends there. Connection and
    // sign-in matter only for events that require an account.
    if (GameUtilities::IsTimeMisMatched()) {
        if (auto& alert = NewAlertPopupController::instance) alert->OpenPopup();
    } else if (isRequiredLogiIn && InternetConnection::IsInternetOff()) {
        if (auto& connection = InternetConnection::Instance) connection->OpenNoInternetConnectionPanel();
    } else if (isRequiredLogiIn && !GameUtilities::IsLoggedIn()) {
        if (auto& signIn = LoginPopupController::instance) signIn->OpenPopup();
    } else {
        click();
    }
}

void WeekMonthlyEventTimer::click() {
    if (!IsEventIsUnlocked) {
        const bool byTruck = unlockedType == UnlockedType::TruckType;
        auto text =
            withValues(words(byTruck ? "{0} will be unloked at Truck-{1}!" : "{0} will be unloked at Level-{1}!"),
                       {words(EventName), std::to_string(UnlockedAt)});
        if (auto& toasts = ToastMessageController::THIS) toasts->ShowToastMessage(text, false);
        return;
    }
    // Only an event of type None without sign-in is over for good. Others still call
    // UnlockButtonClickEvent after their run, so that function must be able to deal with an event
    // that isn't running.
    const bool overForGood = !IsEventIsActive && !isRequiredLogiIn && timerType == TimerType::None;
    if (UnlockButtonClickEvent && !overForGood) return UnlockButtonClickEvent();
    toastAboutEvent(EventName, words("has been finished"));
}
