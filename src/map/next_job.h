// Which level the player plays next, and the extra-shift levels. Not there yet.
#pragma once
#include <utility>

struct ExtraShiftScript {
    static bool IsExtrashiftAllowOnLevelButton() { return false; }
};
struct FindLatestLevel {
    // Whether the restaurant has an extra-shift level, and which.
    static std::pair<bool, int> FindExtraShift(int, bool) { return {}; }
};
