// Moments in the save: ends of runs, days of claims, when a week began. Some features write them as ticks, others as a
// date; both are read here, and here is the rule for all of them: what lies further ahead than any run is long was
// written under a wrong clock, and counts as none. What lies less far ahead holds: a clock that is set back a little
// brings nobody a gift twice, and ends nothing.
#pragma once
#include <optional>
#include <string_view>

#include "core/time/date_time.h"

bool isFarAhead(DateTime moment);
std::optional<DateTime> momentIn(std::string_view text);    // none for what names no moment since the game exists
std::optional<DateTime> savedMoment(std::string_view key);  // none also when it is absent
int64_t savedTicks(std::string_view key);                   // then 0
// Such a moment often tells of which day or season the values beside it are. They are the player's still, and count as
// the present one's.
bool isDamagedMoment(std::string_view key);
