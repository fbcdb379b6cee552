// Whether pictures lie over a thing that the player is meant to see. Scripts look at every picture that they take.
#pragma once
#include <string>

// The first, with what lies over it ("'Closed' is hidden behind 'ChefFortunePanel'"); "" when there is none.
std::string coveredThing();
