// The restaurant of the build-up event stands outside the journey: it has a number and level numbers far beyond the
// others', and one sub-level to a level. tools/content/package.py has the same figures.
#pragma once
#include <string>

#include "core/state/play_state.h"

struct EventRestaurant {
    static constexpr int number = 99;
    static constexpr const char* event = "BuildUpArea";
    static constexpr int startingGameLevel = 9000;  // the level before its first
    static constexpr int levelCount = 40;
    static constexpr const char* music = "Restaurant99Music";

    static bool hasLevel(int level) { return level > startingGameLevel && level <= startingGameLevel + levelCount; }
    static std::string path(const std::string& file) { return "art/restaurant" + std::to_string(number) + "/" + file; }
};

// The restaurant in whose kitchen the chosen level is played.
inline int kitchenInPlay() {
    const AlwaysAliveScript& play = *AlwaysAliveScript::instance;
    return play.IsBuildEvent ? EventRestaurant::number : std::max(1, play.CurrentTruckIndex());
}
