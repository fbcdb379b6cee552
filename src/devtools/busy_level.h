// A level as busy as any gets, for as long as one likes: customers on all four spots, every station at work, coins
// flying. For the benchmark and the tests of speed.
#pragma once
#include <functional>
#include <string>

// Opens the game, which keeps nothing, and goes through its launch into the level. `step` passes a frame.
void openBusyLevel(const std::function<void()>& step);
// Plays it through touches for so many seconds; "" or what went wrong.
std::string playBusyLevel(int seconds, const std::function<void()>& step);
