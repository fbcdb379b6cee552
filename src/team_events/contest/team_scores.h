// What a won level brings the player's team: a point in the tournament for its key, and a star for the treasure. They
// are counted for whoever is in a team, also before the tournament is unlocked for them.
#pragma once

void countWinForTeam(bool hasKey);  // not for extra shifts or an event's own levels
