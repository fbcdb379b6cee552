// A countdown that lives only on the screen. Its owner keeps it and hands it a component on which it runs; it counts
// real seconds and calls back with the remaining time as text. No screen counts with it: what the game counts has to
// go on while it is closed (stored_countdown.h).
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"
#include "core/time/date_time.h"

enum class TimerTextStringType { DIGITAL_CLOCK_FORMAT, DIGITAL_TEXT_FORMAT };  // recorded; both look the same

class BaseTimer : public Object {
  public:
    BaseTimer() = default;
    BaseTimer(Component& host, TimeSpan remaining,
              TimerTextStringType type = TimerTextStringType::DIGITAL_CLOCK_FORMAT);
    ~BaseTimer() override { StopTimerCoroutine(); }

    Ref<Component> targetMonobehaviour;
    TimerTextStringType timerTextStringType{};
    TimeSpan remainingTimeSpan;

    void StartTimerCoroutine();
    void StopTimerCoroutine();
    void UpdateTimeSpan(TimeSpan remaining);
    TimeSpan GetRemaningTimeSpanInTimer() const { return remainingTimeSpan; }
    std::string GetRemainingTimeString() const;  // "02d 03h", "03h 04m" or "04m 05s"

    // Every second, with or without the text; and once at the end, a second after the text has shown zero.
    Listening RegisterTimerCall(std::function<void()> call);
    Listening RegisterTimerCall(std::function<void(const std::string&)> call) { return updated_.add(std::move(call)); }
    void UnRegisterTimerCall(Listening call) { updated_.remove(call); }
    Listening RegisterTimerOverCall(std::function<void()> call) { return over_.add(std::move(call)); }
    void UnRegisterTimerOverCall(Listening call) { over_.remove(call); }
    void CallTimerActions() { updated_(GetRemainingTimeString()); }
    void CallTimerOverActions() { over_(); }
    void Dispose();

  private:
    static Routine countDown(Ref<BaseTimer> timer);
    RoutineHandle timerCoroutine_;
    Signal<const std::string&> updated_;
    Signal<> over_;
};
