// Kills the game while a script is played, starts it again from what is left, and compares what the player owns then
// with what they would own had the tap in question never come or been let through: it is one of the two.
#pragma once
#include "devtools/harm/toll.h"

namespace harm {

// The seed chooses the moments.
Toll killDuring(const std::string& script, uint32_t seed, int kills);

}  // namespace harm
