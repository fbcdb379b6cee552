// Days and lengths of time as the player reads them, in their language.
#pragma once
#include <string>

#include "core/time/date_time.h"

std::string minutesText(int minutes);     // "15 min"
std::string timeLeftText(TimeSpan left);  // its two largest units: "1d 3h", "5h 9m", "4m 9s"; in the last minute "9s"
std::string dayText(DateTime day);        // "Mar 2, 2026"
