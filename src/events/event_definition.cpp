#include "events/event_definition.h"

#include "accounts/prompts.h"
#include "events/calendar.h"
#include "events/running_events.h"

static std::vector<EventParts>& definitions() {
    static std::vector<EventParts> all;
    return all;
}

EventDefinition::EventDefinition(EventParts parts) {
    AccountValues(parts.saved);
    AccountRun(parts.name, parts.runEndsWith);
    if (parts.besideLevelPanel) NotLogin_LevelPanelController::eventsInItsPlace().push_back(parts.name);
    definitions().push_back(std::move(parts));
}

const EventParts* EventDefinition::find(std::string_view name) {
    auto found = std::ranges::find(definitions(), name, &EventParts::name);
    return found == definitions().end() ? nullptr : &*found;
}

// ------------------------------------------------------------------ In a level

enum class Among { unlocked, all };

// Those that have this step, in the order of the calendar.
template <class Step>
static void forEvents(Step EventParts::*step, const std::function<void(const EventParts&)>& call,
                      Among among = Among::unlocked) {
    for (const CalendarRow& row : readCalendar()) {
        const EventParts* event = EventDefinition::find(row.EventName);
        if (event && event->*step && (among == Among::all || EventSchedule::IsEventUnlocked(row.EventName)))
            guarded(row.EventName, [&] { call(*event); });
    }
}

void addEventsToLevel(Node& events) {
    events.attach<EventsStarterController>();
    forEvents(&EventParts::levelHelper, [&](auto& event) { events.build(event.name, event.levelHelper); });
}

void EventsInLevel::started() {
    forEvents(&EventParts::levelStarted, [](auto& event) { event.levelStarted(); });
}

void EventsInLevel::won(const WonLevel& level) {
    forEvents(&EventParts::levelWon, [&](auto& event) {
        if (!level.ofEvent || event.winsAnywhere) event.levelWon(level);
    });
}

void EventsInLevel::lost() {
    forEvents(&EventParts::levelLost, [](auto& event) { event.levelLost(); });
}

bool EventsInLevel::isAnyRacing() {
    bool racing = false;
    forEvents(&EventParts::isRacing, [&](auto& event) { racing |= event.isRacing(); });
    return racing;
}

std::vector<Stake> EventsInLevel::atStake() {
    std::vector<Stake> stakes;
    auto ask = [&](const EventParts& event) {
        if (auto stake = event.atStake()) stakes.push_back(std::move(*stake));
    };
    forEvents(&EventParts::atStake, ask, Among::all);
    return stakes;
}

std::vector<EarnedItem> EventsInLevel::earned() {
    std::vector<EarnedItem> items;
    forEvents(&EventParts::earned, [&](auto& event) { items.push_back(event.earned()); });
    std::erase_if(items, [](const EarnedItem& item) { return item.amount <= 0; });
    return items;
}

int EventsInLevel::freeBooster(RewardType booster) {
    int time = 0;
    forEvents(&EventParts::freeBooster, [&](auto& event) { time = std::max(time, event.freeBooster(booster)); });
    return time;
}
