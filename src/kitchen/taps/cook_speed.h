// Some things of later kitchens move for as long as their food cooks: their animation asks for the speed that suits the
// cook time, which upgrades make shorter.
#pragma once
#include "core/engine.h"

void followCookTime(Node& thing, int restaurant);
