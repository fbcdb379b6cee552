// Places the running events on the map when it loads, and then lets the panels come that open by themselves. Every
// event has a start check that tells whether it runs for this player.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/engine.h"

class NewsFeedEventBtnState;

class MyEventsInitializer : public Component {
  public:
    std::string ResourcePath;  // of the event's template
    Ref<NewsFeedEventBtnState> newsFeedEventBtnState;

    virtual bool IsEventAvailable() = 0;  // asked twice while the map loads, with the same answer
    virtual std::string GetResourcePath() { return ResourcePath; }
    virtual void StartThisEvent() = 0;     // on demand, later than the map's start
    virtual void InitEventUIButton() = 0;  // ties the event to its button on the map
    virtual void TerminateEvent() {}       // it isn't available, or couldn't be placed
    virtual void eventPlaced() {}          // once, as soon as its template stands in the scene

    Ref<Node> placedEvent;
    // The template is placed once, however often this runs.
    Routine GenerateEventInScene(std::string eventName, std::function<void(Node&)> placed);
};

class EventsGenerator : public Single<EventsGenerator> {
  public:
    std::vector<Ref<MyEventsInitializer>> AllEvents;  // in the order in which they are placed
    bool areEventsInitialized = false;

    void onStart() override;

  private:
    Routine placeEvents();
};
