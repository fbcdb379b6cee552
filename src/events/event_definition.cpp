/*
 * Keeps the list of events and runs their steps in a level. Each EventDefinition checks its parts,
 * registers the keys it saves and joins one shared list, which find searches by name. In a level
 * the calls walk the calendar through forEvents, and forEventsThatCount also asks whether the
 * event counts in this kind of level. A win has to be written inside banks, for what earned
 * returns is the difference between the counts before and after it.
 */
#include "events/event_definition.h"

#include <algorithm>

#include "accounts/prompts.h"
#include "accounts/runs.h"
#include "events/running_events.h"
#include "team_cloud/users/reconciliation.h"

static std::vector<EventParts>& definitions() {
    // Made at the first call, so definitions that are static objects in other source files can
    // register in whatever order these are initialised.
    static std::vector<EventParts> all;
    return all;
}

EventDefinition::EventDefinition(EventParts parts) {
    // An event that saves nothing for a run passes. For a static definition the exception ends the
    // program at its start.
    if (!parts.saved.empty() && !parts.saved.front().tellsDay())
        throw std::logic_error(parts.name + ": the first of its saved values tells no run");
    SavedKeys(SavedKey::inCycle(parts.name, parts.saved, !parts.runsByCalendar));
    SavedKeys(parts.lasting);
    if (parts.awaitsPlayer) PastRuns(parts.name, parts.awaitsPlayer);
    const std::string greeted = parts.name + EventSchedule::_IsOpenOnce, on = greeted + EventSchedule::_StartDate;
    SavedKeys({{on, SavedKey::seen, SavedKey::moment},
               {greeted, SavedKey::seen, SavedKey::flag},
               {parts.name + EventSchedule::_Rank, SavedKey::player}});
    CurrentUserDataManager::endRunWith(parts.runEndsWith, parts.name);
    if (parts.besideLevelPanel) NotLogin_LevelPanelController::eventsInItsPlace().push_back(parts.name);
    // Comes last, because parts is empty-handed after the move. Growing the list can also move its
    // elements, so don't keep a pointer from find while definitions are still being added.
    definitions().push_back(std::move(parts));
}

const EventParts* EventDefinition::find(std::string_view name) {
    auto found = std::ranges::find(definitions(), name, &EventParts::name);
    return found == definitions().end() ? nullptr : &*found;
}

bool EventDefinition::hasLevelsLeft(std::string_view name) {
    const EventParts* event = find(name);
    // An unknown name has none left; an event without asksFor never runs out.
    return event && (!event->asksFor || event->asksFor() > 0);
}

// ------------------------------------------------------------------ In a level

bool EventDefinition::countsIn(const EventParts& event, LevelKind kind) {
    auto counts = [&event](LevelKind kind) { return std::ranges::count(event.countsIn, kind) > 0; };
    // An event that counts on the journey also counts where the journey goes on, but not if it has
    // asksFor: then only the kinds it lists itself are valid.
    return counts(kind) || (!event.asksFor && counts(LevelKind::journey) && Journey::goesOnIn(kind));
}

// Those that the player has unlocked and that have this step, in the order of the calendar.
template <class Step>
static void forEvents(Step EventParts::* step, const std::function<void(const EventParts&)>& call) {
    // An event without a row in the calendar is never called, and a row without a definition is
    // skipped.
    for (const CalendarRow& row : calendar()) {
        const EventParts* event = EventDefinition::find(row.EventName);
        if (event && event->*step && EventSchedule::IsEventUnlocked(row.EventName))
            guarded(row.EventName, [&] { call(*event); });
    }
}

template <class Step>
static void forEventsThatCount(Step EventParts::* step, const std::function<void(const EventParts&)>& call) {
    forEvents(step, [&, kind = kindOfLevel()](const EventParts& event) {
        if (EventDefinition::countsIn(event, kind)) call(event);
    });
}

void addEventsToLevel(Node& events) {
    events.attach<EventsStarterController>();
    forEventsThatCount(&EventParts::levelHelper, [&](auto& event) { events.build(event.name, event.levelHelper); });
}

void EventsInLevel::started() {
    forEventsThatCount(&EventParts::levelStarted, [](auto& event) { event.levelStarted(); });
}

void EventsInLevel::won(const WonLevel& level) {
    forEventsThatCount(&EventParts::levelWon, [&](auto& event) { event.levelWon(level); });
}

std::vector<Stake> EventsInLevel::atStake() {
    std::vector<Stake> stakes;
    forEventsThatCount(&EventParts::atStake, [&](auto& event) {
        if (auto stake = event.atStake()) stakes.push_back(std::move(*stake));
    });
    return stakes;
}

static std::vector<EarnedItem> totals() {
    std::vector<EarnedItem> items;
    forEventsThatCount(&EventParts::earned,
                       [&](auto& event) { items.push_back({event.earned.picture, event.earned.total(), event.name}); });
    return items;
}

static std::vector<EarnedItem> earnedWithWin;
const std::vector<EarnedItem>& EventsInLevel::earned() { return earnedWithWin; }

void EventsInLevel::banks(const std::function<void()>& win) {
    const std::vector<EarnedItem> before = totals();
    win();
    earnedWithWin = totals();
    for (EarnedItem& item : earnedWithWin) {
        auto had = std::ranges::find(before, item.event, &EarnedItem::event);
        // With 12 before and 15 after, 3 remain; with 5 and 5 nothing does, and the item is
        // dropped below. An event whose total failed before the win gets 0 too, instead of showing
        // its whole count as earned.
        item.amount -= had == before.end() ? item.amount : had->amount;
    }
    std::erase_if(earnedWithWin, [](const EarnedItem& item) { return item.amount <= 0; });
}

bool EventsInLevel::areLikesWanted() {
    bool wanted = false;
    // Each event is asked, even after one has said yes, and whatever the kind of level.
    forEvents(&EventParts::wantsLikes, [&](auto& event) { wanted |= event.wantsLikes(); });
    return wanted;
}

int EventsInLevel::freeBooster(RewardType booster) {
    int time = 0;
    // Times of several events don't add up, the longest counts: 600 and 900 seconds give 900.
    forEvents(&EventParts::freeBooster, [&](auto& event) { time = std::max(time, event.freeBooster(booster)); });
    return time;
}
