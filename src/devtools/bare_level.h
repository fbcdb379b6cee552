// Levels without the game around them: no window, no map, a save in memory. For tools that enter many, one after the
// other.
#pragma once
#include <map>
#include <set>
#include <string>

struct BareLevel {
    int level = 0, subLevel = 1;
    std::map<std::string, int> upgrades;  // steps of the kitchen's items
    std::set<int> boosters{};             // as SelectBoosterKey; those that are locked until later stay away
};

void openBareGame();
void enterBareLevel(const BareLevel& wanted);  // as a fresh game; its levels' file is read anew

// Plays up to `stride` frames as one, which makes a level that much quicker.
void stepInStrides(int stride);
inline constexpr int usualStride = 6;
