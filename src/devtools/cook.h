// Plays the running level as a person would, through touches of the screen. Players' scripts, the balance report and
// the benchmark use it.
#pragma once
#include <functional>
#include <string>

#include "core/engine.h"

// One tap every `secondsPerTap`, until the level has ended, or until `enough`. `step` advances the game by a frame.
// Returns "" or what stopped it.
std::string cook(float secondsPerTap, const std::function<void()>& step, const std::function<bool()>& enough = {});

std::string waitForKitchen(const std::function<void()>& step);  // until the level takes taps; returns the same
void tapOn(const Node& thing, const std::function<void()>& step);
