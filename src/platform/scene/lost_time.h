// On a busy machine frames come late. The game doesn't rush after what it missed by much, but goes on from where it
// was; who tells the time of day adds what was lost.
#pragma once

namespace engine {

inline double lostTime = 0;  // seconds since the start, without those that the game rested in the background

}  // namespace engine
