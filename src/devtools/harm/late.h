// The day ends before one of a script's taps, or soon after it. What the player has left open is tapped all the same,
// and keeps its promise or says why not; what a tap has begun goes on, or has ended well.
#pragma once
#include "devtools/harm/toll.h"

namespace harm {

// From the seed on: after the first tap, before it, after the second...
Toll tapLate(const std::string& script, uint32_t seed, int taps);

}  // namespace harm
