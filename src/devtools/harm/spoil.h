// One value is replaced by something else: of the save, of an asset, or of a document in the cloud. The player looks
// around in the game all the same, and has lost nothing but that value.
#pragma once
#include "devtools/harm/toll.h"

namespace harm {

// The save is what the script leaves.
Toll spoilAfter(const std::string& script, uint32_t seed, int values);

}  // namespace harm
