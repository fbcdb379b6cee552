// In a restaurant's first levels half of its counter would be bare: where the things of later levels will stand,
// something of the house stands until then. It is no use in cooking and can't be tapped.
#pragma once
#include "core/engine.h"

namespace kitchen {

// `first` tells restaurants apart, so that not all begin with the same picture.
void addStillLife(Node& kitchen, Node& stations, int first);

}  // namespace kitchen
