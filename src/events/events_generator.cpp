/*
 * Brings the running events into the scene one after another: each waits for its news state, is
 * copied from its template and gets its start hook before the next begins. Events that don't run,
 * or got no template, are terminated. Then come the buttons, the column's icon positions and the
 * queue of panels. The flag behind Questions::areEventsPlaced goes up at the very end.
 */
#include "events/events_generator.h"

#include "core/services/debug_log.h"
#include "core/state/questions.h"
#include "events/event_column.h"
#include "events/event_state.h"
#include "shell/launch/patience.h"
#include "shell/popups/auto_open_queue.h"

Routine MyEventsInitializer::GenerateEventInScene(std::string eventName, std::function<void(Node&)> placed) {
    if (ResourcePath.empty()) DebugClass::DebugErrorMessage("GenerateEventInScene ResourcePath is null: " + eventName);
    // Without a news state there is nothing to wait for, and the condition holds at once.
    const std::function<bool()> inTheNews = patiently(
        "the news of " + eventName, 1, [state = newsFeedEventBtnState] { return !state || state->IsInitilized; });
    co_await until(inTheNews);
    // A later call finds placedEvent set and skips the copy and eventPlaced(), but still hands the
    // node to its own callback.
    if (!placedEvent) {
        placedEvent = copyTemplate(GetResourcePath());
        if (placedEvent) guarded("the start of " + eventName, [this] { eventPlaced(); });
    }
    if (placedEvent && placed) placed(*placedEvent);
}

void EventsGenerator::onStart() { run(placeEvents()); }

// A check that fails counts as an event that doesn't run.
static bool isAvailable(const Ref<MyEventsInitializer>& event) {
    // Stays false when the check throws inside guarded().
    bool available = false;
    guarded("an event's start check", [&] { available = event && event->IsEventAvailable(); });
    return available;
}

// What has just woken starts, and settles, before the next step asks for it. The player waits for all of this.
static constexpr float aMoment = .08f;

Routine EventsGenerator::placeEvents() {
    areEventsInitialized = false;
    co_await seconds(aMoment);
    for (size_t i = 0; i < AllEvents.size(); ++i) {
        Ref<MyEventsInitializer> event = AllEvents[i];
        const bool available = isAvailable(event);
        if (available) {
            Routine placing = event->GenerateEventInScene(event->node().name, {});
            co_await std::move(placing);
        }
        if (event && !(available && event->placedEvent))
            guarded("Event Available TerminateEvent Time", [&] { event->TerminateEvent(); });
    }
    co_await seconds(aMoment);
    // The check alone isn't enough here: an event whose template couldn't be copied still passes
    // it, but has no placedEvent and was terminated above.
    for (size_t i = 0; i < AllEvents.size(); ++i)
        if (Ref<MyEventsInitializer> event = AllEvents[i]; isAvailable(event) && event->placedEvent)
            guarded("an event's button", [&] { event->InitEventUIButton(); });
    co_await seconds(aMoment);
    if (Ref<LeftSidePanelLevelScene> column = LeftSidePanelLevelScene::instance)
        co_await column->UpdateEventIconPositions(false);
    else
        co_await nextFrame();
    co_await seconds(aMoment);
    if (auto& queue = UiPanelOpener::Instance)
        guarded("the panels that open by themselves", [&] { queue->StartCheckingPanelsCondition(); });
    areEventsInitialized = true;
}

static const Answering placed{Questions::areEventsPlaced, [] {
                                  auto& events = EventsGenerator::Instance;
                                  return events && events->areEventsInitialized;
                              }};
