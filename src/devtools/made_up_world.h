// Players and teams that nobody plays, for scripts and pictures. The same numbers give the same world: users have the
// ids from 100001, teams those from 900001; two players in three are in a team, as far as there is room, and every
// fourth team is private.
#pragma once
#include <cstdint>

namespace engine {
class DirectCloud;
}

void makeUpWorld(engine::DirectCloud& cloud, int players, int teams, int64_t unixNow);
