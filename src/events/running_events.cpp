/*
 * Rebuilds the list of running events from scratch at each call for it, and passes the news of
 * parsed player data to those listed events that want it. The list is one static object, so it
 * outlasts the scenes' controllers.
 */
#include "events/running_events.h"

#include "core/state/game_events.h"

static EventsDataManager theList;
EventsDataManager* const EventsDataManager::instance = &theList;

void EventsDataManager::AddEvent(IBasicEvent& event) {
    if (std::ranges::find(myRunningEvents, &event) == myRunningEvents.end()) myRunningEvents.push_back(event);
}

// ------------------------------------------------------------------ Keeping the list up to date

void EventsStarterController::onEnable() {
    listening_.add(GameDelegates::onLevelWin, [this] { CheckForTodayEvents(); });
    listening_.add(GameDelegates::onUserDataChaged, [this] { CheckForTodayEvents(); });
    listening_.add(GameDelegates::onUserDataParsed, [this] { CheckForUserDataDependentEvents(); });
}

// Without this, enabling again would add every listener a second time.
void EventsStarterController::onDisable() { listening_.clear(); }

void EventsStarterController::CheckForTodayEvents() {
    theList.myRunningEvents.clear();
    // Goes through a copy, so that an event may change the list while it is refreshed.
    for (auto& event : std::vector(AllMyEventsGameObject)) {
        if (!event) continue;
        guarded("the state of " + event->node().name, [&] {
            // Must come before IsEventRunning(), which would otherwise answer from the old state.
            event->InitializeBasicEvent();
            if (event->IsEventRunning()) theList.AddEvent(*event);
        });
    }
}

void EventsStarterController::CheckForUserDataDependentEvents() {
    for (auto& event : std::vector(theList.myRunningEvents))
        if (auto* dependent = dynamic_cast<IAPIHandlerPlayerDataDependentEvent*>(event.get()))
            guarded("the player's data for " + event->node().name, [&] { dependent->OnPlayerDataParseComplete(); });
}
