// The day by which daily rewards go. It turns at midnight, UTC, of the trusted clock.
#pragma once
#include "core/time/date_time.h"

// Its midnight. A clock that can't be trusted brings no new one.
DateTime rewardDay();
TimeSpan untilNextRewardDay();

// For the name of a claim that may come so often: when its present turn began, by the clock and not by the last claim,
// of which another device may not know yet.
std::string turnAt(TimeSpan every);
