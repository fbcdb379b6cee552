// How a level's target, limit and rule are shown wherever the player sees them: an icon, and a text key.
#pragma once
#include "core/state/level_config.h"

struct AimLook {
    const char *icon, *words;
};
const AimLook& lookOf(LevelTarget target);
const AimLook& lookOf(MainConstraint limit);
const AimLook& lookOf(SpecialConstraint rule);    // not of NO_CONSTRAINT
std::string limitText(const LevelConfig& level);  // so many customers, or seconds
