// How levels, counts and shares are written: the same on every screen. Times have theirs in core/time/time_words.h.
#pragma once
#include <string>

std::string levelText(int level);             // "Level 12"
std::string levelText(int level, int stage);  // "Level 12-1"
std::string timesText(int times);             // "x5"
std::string outOfText(int have, int all);     // "3/5"
std::string quickTapsText(int taps);          // "Double tap"; 2 or 3
