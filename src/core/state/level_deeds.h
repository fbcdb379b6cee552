// What the player does in a level, told once where it happens and in the words of the events' goals. Whoever keeps
// count listens, in a file of its own:
//     static const Listening counting = levelDeeds().add([](EventGoalTarget deed, int amount) { ... });
#pragma once
#include "core/engine.h"
#include "core/state/event_goals.h"

inline Signal<EventGoalTarget, int>& levelDeeds() {
    static Signal<EventGoalTarget, int> signal;
    return signal;
}
inline void tellDeed(EventGoalTarget deed, int amount = 1) { levelDeeds()(deed, amount); }
