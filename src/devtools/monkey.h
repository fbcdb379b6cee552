// Plays the game without any sense: taps, drags, the back key, leaving and coming back, at random moments. It finds
// what nobody thought of trying. Players' scripts use it.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

// For so many seconds; the same seed does the same things again. `step` advances the game by a frame. Returns "" or
// what went wrong: an error in the log, a balance below zero, or a screen on which a player can't go on. At the end it
// finds its way home, unless it `endsAnywhere`.
std::string monkey(float seconds, uint32_t seed, const std::function<void()>& step, bool endsAnywhere = false);
