// For tools that want to know what a run of the game depends on.
#pragma once
#include <string>
#include <vector>

namespace engine {

std::vector<std::string> jsonFilesRead();  // as Resources::json() is asked for them; only those that were fine

}  // namespace engine
