// Four people live two weeks in a team, each with a quick or a slow cloud, and leave pages open while the others act:
// they come, go, are promoted and removed, talk, share lives and take part in the team's contests.
#pragma once
#include <cstdint>
#include <string>

namespace harm {

std::string teammatesOf(uint32_t seed);  // a script

}  // namespace harm
