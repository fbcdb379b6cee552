/*
 * Counts a span down by whole seconds for as long as its routine runs on the host component. Each
 * second the routine lowers the remaining time and raises the update signal with fresh text; once
 * nothing is left it raises the end signal and finishes. Starting, stopping and setting a new span
 * all work on that one routine handle.
 */
#include "core/spare/screen_countdown.h"

#include "core/text_sound/localised_text.h"

BaseTimer::BaseTimer(Component& host, TimeSpan remaining, TimerTextStringType type)
    : targetMonobehaviour(host), timerTextStringType(type), remainingTimeSpan(std::max(remaining, TimeSpan())) {
    // A negative span is stored as zero and nothing runs, so no end call comes; a span of exactly
    // zero does run and ends after one second.
    if (remaining >= TimeSpan()) StartTimerCoroutine();
}

void BaseTimer::StartTimerCoroutine() {
    if (targetMonobehaviour) timerCoroutine_ = targetMonobehaviour->run(countDown(this));
}
void BaseTimer::StopTimerCoroutine() { timerCoroutine_.stop(); }

void BaseTimer::UpdateTimeSpan(TimeSpan remaining) {
    // The old routine has to stop first, or two would take seconds from the same span.
    StopTimerCoroutine();
    remainingTimeSpan = remaining;
    StartTimerCoroutine();
}

void BaseTimer::Dispose() {
    updated_.clear();
    over_.clear();
    StopTimerCoroutine();
}

// A callback may end or restart the timer, or destroy it: only while this routine still runs may it go on.
Routine BaseTimer::countDown(Ref<BaseTimer> timer) {
    while (true) {
        co_await realSeconds(1);
        // Checked after the wait: a span of 2 seconds calls back with 1 and 0, and ends in the
        // third second.
        if (timer->remainingTimeSpan <= TimeSpan()) break;
        timer->remainingTimeSpan -= TimeSpan::seconds(1);
        timer->CallTimerActions();
        if (!timer) co_return;
    }
    timer->CallTimerOverActions();
}

Listening BaseTimer::RegisterTimerCall(std::function<void()> call) {
    // Wrapped to ignore the text, so both sorts of listener share one signal and one way to
    // unregister.
    return updated_.add([call = std::move(call)](const std::string&) { call(); });
}

std::string BaseTimer::GetRemainingTimeString() const {
    const TimeSpan left = remainingTimeSpan;
    const auto text = [](const char* key, int large, int small) {
        const auto twoDigits = [](int part) { return (part < 10 ? "0" : "") + std::to_string(part); };
        return withValues(words(key), {twoDigits(large), twoDigits(small)});
    };
    // The two largest units are shown and the rest is cut off: 1 day, 2 hours and 3 minutes give
    // 01d 02h.
    return left.dayPart() > 0    ? text("{0}d {1}h", left.dayPart(), left.hourPart())
           : left.hourPart() > 0 ? text("{0}h {1}m", left.hourPart(), left.minutePart())
                                 : text("{0}m {1}s", left.minutePart(), left.secondPart());
}
