// The day by which daily rewards go. It turns at midnight, UTC, of the trusted clock.
#pragma once
#include "core/time/date_time.h"

// Its midnight. A clock that can't be trusted brings no new one.
DateTime rewardDay();
TimeSpan untilNextRewardDay();
