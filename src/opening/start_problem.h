// When the game can't start, its own window says why, in the player's language.
#pragma once
#include <exception>

// Returns once the player has read it. Throws where no window can be shown either.
void showStartProblem(const std::exception& problem);
