// The countdown of a stored timer: lives, unlimited lives, timed boosters. Its end lives in the save, so it goes on
// while the game is closed. It stands still while the clock can't be trusted.
#pragma once
#include <string>

#include "core/engine.h"
#include "core/save/save_keys.h"
#include "core/time/date_time.h"

namespace engine {
class Label;
}

class EventButtonTimer : public Component {
  public:
    TimerKeys storageID{};
    float totalDay = 0, totalHour = 0, totalMinute = 0, totalSeconds = 0;

    // --- How the time is shown: "01:02:03", "02:03", or its two largest parts with their marks
    Ref<Label> clockText;
    bool showHMS = false, showMS = false;
    std::string SeperatorSign = ":";
    std::string dayIndicator, hourIndicator, minuteIndicator, secondsIndicator;
    std::string leadingZeroString = "00";          // as many digits at least
    std::function<std::string(TimeSpan)> wording;  // in place of all that, for marks that follow the language

    Signal<> ActionToDoOnTimerRun;
    Signal<> ActionToDoOnTimerUpdate;  // the end was changed elsewhere
    Signal<> ActionToDoOnComplete;
    Signal<DateTime, DateTime> ActionToDoOnTick;  // now and the end, once a second
    Signal<const std::string&> onTimerTextChange;
    bool deleteTimerOnComplete = true, doActionOnTick = false;

    DateTime currentTime, targetedTime;
    std::string displayTimeString;
    bool runTimer = false;

    static inline Signal<const std::string&> UpdateTimer;  // the stored end under this name has changed
    static constexpr int maxMinutesAllowedInReward = 100;

    void ArmTimer(float seconds, float minutes, float hours, float days);
    void SetTimer();  // the armed duration from now on
    void RunTimer();
    void StopTimer() { runTimer = false; }
    void ResetTimer();
    void TimerCompleted();

    bool IsTimerNull() const;
    bool IsTimerExpired() const;
    bool IsActivated();
    bool IsTimeMisMatched() const;
    std::string GetReminingTimeInMinute() const;  // "7 min"
    std::string GetFormatedDisplayString(TimeSpan remaining);
    void SaveInPlayerPrefab(const std::string& end);
    void UpdateTargetDate(const std::string& timer);
    void UpdateClockText(const std::string& text);

    void onEnable() override;
    void onDisable() override;

  private:
    std::string key() const;
    void capTarget();
    void step();
    Routine everySecond();
    RoutineHandle steps_;
    Subscriptions listening_;
};
