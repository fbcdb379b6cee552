// Levels as busy as any get, for as long as one likes: customers on all four spots, every station at work, coins
// flying. For the benchmark and the tests of speed. `step` passes a frame; what goes wrong is thrown.
#pragma once
#include <functional>

// For a player who has every restaurant and all upgrades; nothing is kept.
void openBusyGame(const std::function<void()>& step);
// Goes there from wherever the player is, as the map does.
void openBusyLevel(int restaurant, const std::function<void()>& step);
void playBusyLevel(int seconds, const std::function<void()>& step);  // through touches
