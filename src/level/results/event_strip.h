// On the results: what the level has earned for the events that run. Showing it also adds the level's springs and likes
// to their totals, and its boosters to the achievements.
#pragma once
#include <vector>

#include "core/engine.h"
#include "events/event_definition.h"

class EventRewards : public Component {
  public:
    static inline Ref<EventRewards> instance;
    Ref<Node> EventRewardScrollObj;  // the strip, shown only with something on it

    static bool IsAnyEventActive();                  // the strip will have something to show
    static bool CheckHasContnetOnlineEventReward();  // springs or likes
    static bool CheckActiveEvents(const char* key);  // that flag of an event says that it runs
    static bool CheckAnySidePanelActive();           // a competition shows its standings in this level
    void ChangePosOfGameCompleteObj(float y);
    void InitAllEvents();  // once a win
    void onWake() override { instance = this; }

  private:
    void show(const std::vector<EarnedItem>& items);
};

// `top` is the middle of its upper edge.
void addEventStrip(Node& parent, Vec2 top);
