// The shade at the sides of a row of cards that goes on there: the cards slide under the frame, not into nothing.
#pragma once
#include "core/engine.h"

namespace engine {
class Scroll;
}

void addEdgeShades(engine::Scroll& row);
