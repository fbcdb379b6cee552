// Some events keep track of their own progress and rewards. They are brought up to date when the map starts, after a
// won level and when the player's data changes, and those that run then are listed. Events with goals also hear here of
// what the player does outside a level.
#pragma once
#include <string>
#include <vector>

#include "core/engine.h"
#include "core/state/event_goals.h"
#include "core/time/event_schedule.h"

enum class EventsNames {
    RocketFireMonday,
    StreakTuesday,
    BlastingBombWednesday,
    MovesThursday,
    RainbowFriday,
    SuperStarSaturday,
    ExtraComboSunday,
    boosterHarvest = 10,
    santaMission,
    santaFortune = 13,
    CarRaceEvent = 16,
    LikeFeverEvent,
    SpringSeasonEvent,
    santaHatRush = 20,
    WeeklyContestEvent = 25,
    TeamQuestEvent,
    FrozenQuestEvent
};

class IBasicEvent : public Component {
  public:
    virtual void InitializeBasicEvent() = 0;  // loads or refreshes its state
    virtual EventsNames GetMyName() const = 0;
    virtual void CollectEventRewards() = 0;
    virtual bool IsEventRunning() = 0;
    virtual bool CanCollectProgress() = 0;
};

class IAPIHandlerPlayerDataDependentEvent {
  public:
    virtual ~IAPIHandlerPlayerDataDependentEvent() = default;
    virtual void OnPlayerDataParseComplete() = 0;
};

// Lives as long as the game.
class EventsDataManager {
  public:
    static EventsDataManager* const instance;
    std::vector<Ref<IBasicEvent>> myRunningEvents;  // in the order in which they came

    void AddEvent(IBasicEvent& event);
};

// The map and the level have one each. It wakes before the events, which enter its lists when they wake.
class EventsStarterController : public First<EventsStarterController> {
  public:
    std::vector<Ref<IBasicEvent>> AllMyEventsGameObject;
    std::vector<Ref<IBasicEvent>> AllMyOnlineEventsGameObject;  // these bring themselves up to date

    void CheckForTodayEvents();
    void CheckForUserDataDependentEvents();
    template <class T>
    T* GetEvent() const {
        return firstOf<T>(AllMyEventsGameObject);
    }
    template <class T>
    T* GetOnlineEvent() const {
        return firstOf<T>(AllMyOnlineEventsGameObject);
    }

    static inline Signal<EventGoalTarget, int> onGameEventTargetRaise;
    static void RaiseOnGameEventTargetRaise(EventGoalTarget goal, int progress) {
        onGameEventTargetRaise(goal, progress);
    }

    void onEnable() override;
    void onStart() override { CheckForTodayEvents(); }
    void onDisable() override;

  private:
    template <class T>
    static T* firstOf(const std::vector<Ref<IBasicEvent>>& events) {
        for (auto& event : events)
            if (auto* found = dynamic_cast<T*>(event.get())) return found;
        return nullptr;
    }

    Subscriptions listening_;
};
