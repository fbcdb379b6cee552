// What the player achieved in the level just won, in the words of the events' goals.
#pragma once
#include <vector>

#include "core/state/event_goals.h"

class GameController;

struct GameplayCollection {
    struct Collection {
        EventGoalTarget goalTarget{};
        int amount = 0;
        bool operator==(const Collection&) const = default;
    };
    std::vector<Collection> collections;

    static GameplayCollection of(const GameController& level);
};
