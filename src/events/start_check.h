// What stands for an event on the map, whether it runs or not: it tells whether the event is to be placed, opens it at
// a tap on its button or its news, and is the event's handle on both. An event derives its own check to say what opens,
// and overrides what else is its own; the rules that several share are columns of EventParts.
#pragma once
#include "events/event_button.h"
#include "events/event_look.h"
#include "events/event_state.h"
#include "events/event_timer.h"
#include "events/events_generator.h"

class HintInfo;
enum class RewardType : int;

class EventStartCheck : public MyEventsInitializer {
  public:
    Ref<WeekMonthlyEventTimer> eventTimer;
    Ref<EventUIButton> eventUIButton;
    EventLook look;

    bool IsEventAvailable() override;
    void StartThisEvent() override;
    void InitEventUIButton() override {}
    void TerminateEvent() override;  // its button and its news go
    bool isRunNow() const;           // to the second, also behind a panel that was opened before the end
    bool CheckIsUnlockedAt() const { return progressFor(eventTimer->unlockedType) >= eventTimer->UnlockedAt; }

    void UnlockedBtnClick();           // after the timer's guard
    virtual void openEvent() = 0;      // only while the event is placed
    virtual void OnEventFinished() {}  // the countdown has ended
    virtual bool hasClaim() { return false; }

    void refreshBadge();              // asks hasClaim, for the red dots of the button and of the news
    void showButton(bool shown);      // whatever the schedule says
    HintInfo& showHint();             // the steps of its event.json
    void collects(RewardType items);  // those that a level has earned fly to its button
    void toastFinished() const;
};

template <class Check>
using StartCheckOf = Single<Check, EventStartCheck>;
