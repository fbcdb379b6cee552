// Some events keep track of their own progress and rewards. They are brought up to date when the map starts, after a
// won level and when the player's data changes, and those that run then are listed. Events with goals also hear here of
// what the player does outside a level.
#pragma once
#include <optional>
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

struct EventStateData {
    std::string eventRewardDisplayName;
    int currentProgress = 0, addedProgress = 0, target = 0;
    std::string targetDisplayImage;
    int TotalProgess() const { return currentProgress + addedProgress; }
    bool CanCollectReward() const { return TotalProgess() >= target; }
};

class IBasicEvent : public Component {
  public:
    virtual void InitializeBasicEvent() = 0;  // loads or refreshes its state
    virtual EventsNames GetMyName() const = 0;
    virtual void CollectEventRewards() = 0;
    virtual bool IsEventRunning() = 0;
    virtual bool CanCollectProgress() = 0;
    virtual std::optional<EventStateData> GetEventStateData(int /*addedProgress*/) { return {}; }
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
    void RemoveEvent(IBasicEvent& event) { std::erase(myRunningEvents, &event); }
    std::vector<EventStateData> GetEventStateDataOfRunningEvent() const;

    static inline Signal<> onLevelWinEventCallback, onLevelLoseEventCallback, onLevelQuitEventCallback;
    static void RaiseOnLevelWinEventCallback() { onLevelWinEventCallback(); }
    static void RaiseOnLevelLoseEventCallback() { onLevelLoseEventCallback(); }
    static void RaiseOnLevelQuitEventCallback() { onLevelQuitEventCallback(); }
};

// The map and the level have one each. It wakes before the events, which enter its lists when they wake.
class EventsStarterController : public Component {
  public:
    static inline Ref<EventsStarterController> instance;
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

    // --- Weeks, and the device's clock as a tester has moved it
    bool isTestTimer = false;
    int spanDaysToAdd = 0, spanHoursToAdd = 0, spanMinutesToAdd = 0, spanSecondsToAdd = 0;
    static int GetDayDifference(int start, int end) { return (end - start + 7) % 7; }
    static int GetDayDifference(Weekday start, Weekday end) { return GetDayDifference(int(start), int(end)); }
    DateTime GetEventStartDateTime(TimerType schedule, Weekday startDay, Weekday endDay) const;
    DateTime GetEventEndDateTime(TimerType schedule, Weekday startDay, Weekday endDay, bool isEndAtTheEndOfDay) const;
    DateTime GetCurrentTime() const { return isTestTimer ? GetDateTimeNow() : DateTime::device(); }
    DateTime GetDateTimeNow() const { return DateTime::device() + testSpan(); }
    DateTime GetToday() const { return DateTime::device().date() + testSpan(); }
    DateTime GetTodayDate() const { return GetToday().date(); }

    void onWake() override;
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
    TimeSpan testSpan() const;

    Listening won_ = 0, changed_ = 0, parsed_ = 0;
};
