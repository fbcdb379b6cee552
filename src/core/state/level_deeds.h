// What the player does in a level, told once where it happens and in the words of the events' goals. Whoever keeps
// count listens, in a file of its own:
//     static const Listening counting = levelDeeds().add([](EventGoalTarget deed, int amount) { ... });
// What fails for one is reported, and the others count all the same.
#pragma once
#include "core/engine.h"
#include "core/state/event_goals.h"

class LevelDeeds {
  public:
    Listening add(std::function<void(EventGoalTarget, int)> count) {
        return told_.add([count = std::move(count)](EventGoalTarget deed, int amount) {
            guarded("counting in a level", [&] { count(deed, amount); });
        });
    }
    void operator()(EventGoalTarget deed, int amount) const { told_(deed, amount); }

  private:
    Signal<EventGoalTarget, int> told_;
};

inline LevelDeeds& levelDeeds() {
    static LevelDeeds deeds;
    return deeds;
}
inline void tellDeed(EventGoalTarget deed, int amount = 1) { levelDeeds()(deed, amount); }
