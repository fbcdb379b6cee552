// What a player owns: goods, progress and marks of what was claimed, as the save has them (accounts/saved_keys.h), and
// what the shared cloud holds.
#pragma once
#include <string>

#include "platform/json_fwd.h"

namespace harm {

engine::Json savedBelongings();
bool isCounted(const std::string& key);  // goods and progress, which nobody loses without a reason
// With what that file holds, and in a form in which two runs can be compared: moments look all the same.
engine::Json belongings(const std::string& cloud);

}  // namespace harm
