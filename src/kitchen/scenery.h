// What a kitchen stands in: the view behind the customers, the counter, and the awning above, on screens of every
// shape.
#pragma once
#include "core/engine.h"

namespace kitchen {

// `folder` holds the pictures "backdrop", "counter" and "awning".
void addScenery(Node& kitchen, const std::string& folder);

}  // namespace kitchen
