// Lengths of time as the player reads them, in their language.
#pragma once
#include <string>

#include "core/time/date_time.h"

std::string twoDigits(int number);
std::string minutesText(int minutes);      // "15 min"
std::string timeLeftText(TimeSpan left);   // "27h 04m", in the last hour "04m 05s"
std::string daysLeftText(TimeSpan left);   // "01d 03h", on the last day as above
std::string countdownText(TimeSpan left);  // the same, in the last minute "09 sec"
