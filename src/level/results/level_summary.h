// What the player achieved in the level just won, in the words of the events' goals. Team quests count it on the map,
// so until then it is kept in the save.
#pragma once
#include <memory>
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

    void keep() const;
    static std::shared_ptr<GameplayCollection> kept();  // none when all has been counted
    static void forget();
};
