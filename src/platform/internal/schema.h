// Checks a JSON file against what assets/schemas.json says of its kind, before any of the game's code sees it.
#pragma once
#include <string>

#include "platform/json_fwd.h"

namespace engine {

// "" or the first fault with its place: "/stations/0/slots: expected at least 1 entries". Of JSON Schema it knows type,
// properties, required, additionalProperties, minProperties, items, minItems, maxItems, minimum, maximum, and $ref as
// the name of one of `definitions`.
std::string faultOf(const Json& value, const Json& schema, const Json& definitions);

}  // namespace engine
