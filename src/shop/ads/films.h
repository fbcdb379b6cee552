// The short films that a player may watch for a reward: scenes of the game's own guests, about six seconds long. What
// has happened by then goes on quietly until the player closes it.
#pragma once
#include "core/engine.h"

inline constexpr int filmCount = 3;
void playFilm(engine::Node& screen, int which);  // fills the screen, whatever its shape
