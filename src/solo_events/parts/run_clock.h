// The clock of an event that has runs of its own, the dice board and the chef's fortune. It starts a run when it is
// asked to and the last one is over, counts it down, and tells the event of both ends. All it knows is in the save.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/time/named_timers.h"

class WeekMonthlyEventTimer;
namespace engine {
class Label;
}

class CommonEventTimer : public Component {
  public:
    enum class EventState { Yes, No };
    explicit CommonEventTimer(std::string event) : ThisEventName(std::move(event)) {}

    const std::string ThisEventName;  // begins keys in the save
    std::string EventFreshUnlockedKey = "EventFreshUnlockedKey", EventDateKey, EventActiveStateKey;
    DateTime EndDateTime;
    int TruckRequired = 0;        // the least progress at which a run starts
    bool TestStartEvent = false;  // a run that is over starts again at once
    std::function<void()> OnEventStart, OnEventEnd;
    EventState MyEventState = EventState::No;
    Ref<WeekMonthlyEventTimer> buttonTimer;  // the chef's fortune runs as long as this one

    bool StartThisEvent(int progress);  // true: a new run has begun
    bool IsEventOver();                 // and turns it off when that is news
    void TurnOffTimerAndReset();
    bool IsEventFreshUnlocked() const;  // the player hasn't seen this run
    void EventOpenOnce();
    void showCountdownOn(Label& label);

    void onStart() override;

  private:
    void InitEventKeys();
    void SetTime();
    void CheckAtStart();
    void SetTimerText(const std::string& text);
    std::string freshKey() const;
    Routine countDown();

    std::vector<Ref<Label>> TimerText;
    RoutineHandle countdown_;
};
