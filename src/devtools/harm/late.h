// The day ends before one of a script's taps: what the player has left open is tapped all the same, and keeps its
// promise or says why not.
#pragma once
#include "devtools/harm/toll.h"

namespace harm {

// From the seed on one tap after the other.
Toll tapLate(const std::string& script, uint32_t seed, int taps);

// Somebody calls one to four seconds after the tap: what it has begun goes on, or has ended well.
Toll callAfterTap(const std::string& script, uint32_t seed, int taps);

}  // namespace harm
