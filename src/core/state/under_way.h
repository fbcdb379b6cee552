// What the player is in the middle of, for whoever would disturb. Each flag is written by the one who knows, and by
// nobody else.
#pragma once
#include <functional>

namespace engine {
class Component;
}

struct UnderWay {
    static inline bool lesson = false;         // the pointing hand leads, on the map or in a level
    static inline bool level = false;          // the kitchen's scene is there
    static inline bool stake = false;          // a level that counts has begun, and isn't won yet
    static inline bool film = false;           // an advertisement lies over the whole screen
    static inline bool newRestaurant = false;  // its gift has come in this visit to the map
};

// What a film has paid is in the save while it still runs; the show of it waits here until the player sees the game
// again. Without a film it begins at once, and not at all if its owner is gone by then.
void whenSeen(engine::Component& owner, std::function<void()> show);
