// Looks over the player's shoulder at every tap, of a finger, the monkey or a whole life: what a button promises comes
// into the save, or the game says why not.
#pragma once
#include <string>

// To be called after every frame. "" or a promise that wasn't kept, a few seconds after the tap.
std::string brokenPromise();

// Whoever taps at random leaves the game the time to keep it.
bool awaitsPromise();
