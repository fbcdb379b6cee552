// The save of a player who has come some way, for scripts and tests. A feature that such a player would have met (a
// lesson, a gift for a first time) adds what it would have left in the save, in reach.cpp.
#pragma once

// On top of a first run's values: everything before this level is won. `upgraded`: every upgrade on offer is owned.
void reachLevel(int level, bool upgraded = false);
int journeysEnd();  // the last level
