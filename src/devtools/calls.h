// Somebody calls while the game shows what a tap has brought, and the player is back after two seconds.
#pragma once

// To be called after every frame. Whenever a tap has changed what the player owns, the telephone rings so many seconds
// later.
void ring(double secondsAfterTap);
