// The day by which daily rewards go. It turns at midnight, UTC, of the trusted clock.
#pragma once
#include "core/time/date_time.h"

// Midnight of the latest day that the game has seen: a clock that is set back brings no day a second time, and one
// that can't be trusted brings no new one.
DateTime rewardDay();
TimeSpan untilNextRewardDay();
