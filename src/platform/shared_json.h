// JSON that other players wrote: only a value that the game can't hold is null, and all around it stays.
#pragma once
#include <string_view>

#include "platform/json_fwd.h"

namespace engine {

Json parseSharedJson(std::string_view text);  // throws Json::exception

}  // namespace engine
