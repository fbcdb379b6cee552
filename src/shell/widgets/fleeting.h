// Buttons that unfold for a moment and fold away by themselves.
#pragma once
#include "core/engine.h"

// After so many seconds `node` shrinks to `folded`. It waits for a finger on it, and comes back for one that touches it
// while it folds: a slow finger gets there, too.
Routine foldAway(Ref<Node> node, float seconds, Vec2 folded, float folding);
