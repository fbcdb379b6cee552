// A player who knows nothing and does as told: taps where a lesson or the hint hand points, and nowhere else.
#pragma once
#include <functional>
#include <string>

// Plays until the level ends or, outside a level, until nothing points any more. `step` lets one frame pass. Returns
// what went wrong, "" for nothing. Every tap that a lesson asks for must count at once.
// `looks` is called before each tap that a lesson asks for.
std::string follow(float longestSeconds, const std::function<void()>& step, const std::function<void()>& looks = {});

// Does what a lesson asks now, if anything. False when none runs.
bool goAlongWithLesson(const std::function<void()>& step);

bool isLevelOver();  // or an extra chance is offered
