// Plays the running level as a person would, through touches of the screen. Players' scripts, the balance report and
// the benchmark use it.
#pragma once
#include <functional>
#include <string>

// One tap every `secondsPerTap`, until the level has ended. `step` advances the game by a frame. Returns "" or what
// stopped it.
std::string cook(float secondsPerTap, const std::function<void()>& step);
