// What a player owns: goods, progress and marks of what was claimed, as the save has them (accounts/saved_keys.h), and
// what the shared cloud holds. Two runs of the game can be compared by it, so moments look all the same.
#pragma once
#include <string>

#include "platform/json_fwd.h"

namespace harm {

engine::Json savedBelongings();
bool isCounted(const std::string& key);             // goods and progress, which nobody loses without a reason
engine::Json belongings(const std::string& cloud);  // with what that file holds

}  // namespace harm
