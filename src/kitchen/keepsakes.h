// In a restaurant's first levels half of its counter would be bare: where the things of later levels will stand, little
// models of what its place is known for stand until then (art/restaurantN/keepsake_1 and so on). They are no use in
// cooking and can't be tapped.
#pragma once
#include <string>

#include "core/engine.h"

namespace kitchen {

// `folder` has the restaurant's pictures.
void addKeepsakes(Node& kitchen, Node& stations, const std::string& folder);

}  // namespace kitchen
