// On the results: what the level has earned for the events that run. It is in the save already.
#pragma once
#include <vector>

#include "core/engine.h"
#include "events/event_definition.h"

class EventRewards : public Single<EventRewards> {
  public:
    Ref<Node> EventRewardScrollObj;  // the strip, shown only with something on it

    void InitAllEvents();  // shows the strip

  private:
    void show(const std::vector<EarnedItem>& items);
};

// The first in a column of cards beside the results.
void addEventStrip(Node& results, Node& column);
