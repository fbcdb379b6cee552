// Days and lengths of time as the player reads them, in their language.
#pragma once
#include <string>

#include "core/time/date_time.h"

std::string minutesText(int minutes);  // "15 min"
std::string dayText(DateTime day);     // "Mar 2, 2026"

// Its two largest units: "1d 3h", "5h 9m", "4m 9s"; in the last minute "9s", and to the end "1s".
std::string timeLeftText(TimeSpan left);
// For whoever shows or awaits an end: the real time until a countdown says less, or is over.
float untilNextSecond(TimeSpan left);
float untilNextSecond();  // for what ends with a day
