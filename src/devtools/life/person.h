// Somebody who plays the game for its own sake, a tap a second and only by taps: wins level after level, buys the
// upgrades that coins pay for, follows the red dots, takes what is free, enters events, signs in and joins a team, and
// never spends money. tests/life/ has whole lives of this person.
#pragma once
#include <functional>

#include "devtools/life/diary.h"

namespace life {

struct Sitting {
    float minutes = 60;
    bool endsAnywhere = false;  // else the player goes on until the map is at rest
    bool aloud = false;         // every tap is printed
};

// `step` advances the game by a frame. Throws a runtime_error, with the last taps in it, when the player
// can't go on.
void live(const Sitting& sitting, Diary& diary, const std::function<void()>& step);

// The device lies aside for so long with the game in the background.
void putAside(double seconds);

}  // namespace life
