// The journey: the levels of all restaurants, each with three stages to be won, a star for each, and a key on one of
// them. Whoever invites to levels, sells what they bring, counts it or leads on to them asks here what is left.
//
// The journey ends with its last key, though stars may still be missing. From then on extra shifts and bonus rounds
// take its place: wins, guests, dishes and likes count there as they did on the way. Keys and stars can't be won twice.
#pragma once

// The garden has levels of its own, in the restaurant of event_restaurant.h.
enum class LevelKind { journey, extraShift, garden, bonusRound };
LevelKind kindOfLevel();  // of the running one

struct Journey {
    // In the whole game, also in restaurants that are still to open.
    static int keysLeft();
    static int starsLeft();

    struct Stage {
        int restaurant = 0, level = 0, stage = 0;  // the stage from 1; 0 for none
        explicit operator bool() const { return level > 0; }
        bool operator==(const Stage&) const = default;
    };
    // What can be played next for a star: in the latest open level that lacks one.
    static Stage missingStar(int restaurant);
    static Stage missingStar();  // in the newest restaurant that lacks one

    static bool goesOnIn(LevelKind kind);  // a win there counts as one on the journey
};
