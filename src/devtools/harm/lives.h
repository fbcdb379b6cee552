// Players who tap at random, or with some sense, for days: the game is killed in the middle of whatever they do, left
// open overnight, closed, and started again.
#pragma once
#include "devtools/harm/toll.h"

namespace harm {

// Each seed from this one on is a life. One that fails is printed as a script.
Toll liveAtRandom(uint32_t seed, int lives);
Toll liveOnTwoDevices(uint32_t seed, int lives);
Toll claimOnTwoDevices(uint32_t seed, int lives);
Toll shareDevices(uint32_t seed, int lives);
Toll liveInTeam(uint32_t seed, int lives);

}  // namespace harm
