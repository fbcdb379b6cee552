// Moments in the save: ends of runs, days of claims, when a week began. Some features write them as ticks, others as a
// date; both are read here.
#pragma once
#include <optional>
#include <string_view>

#include "core/time/date_time.h"

std::optional<DateTime> momentIn(std::string_view text);    // none for what names no moment since the game exists
std::optional<DateTime> savedMoment(std::string_view key);  // none when it is absent or damaged
int64_t savedTicks(std::string_view key);                   // then 0
// Such a moment often tells of which day or season the values beside it are. They are the player's still, and count as
// the present one's.
bool isDamagedMoment(std::string_view key);
