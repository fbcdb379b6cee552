// Three values are replaced by something else: one of the save, one of an asset, one of a document in the cloud. The
// player looks around in the game all the same, and has lost nothing but those.
#pragma once
#include "devtools/harm/toll.h"

namespace harm {

// The save is what the script leaves.
Toll spoilAfter(const std::string& script, uint32_t seed, int runs);

}  // namespace harm
