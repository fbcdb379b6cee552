// When an event runs, for scripts and tests that shouldn't know the calendar by heart.
#pragma once
#include <string>

#include "core/time/event_schedule.h"

DayRange daysInMarch(const std::string& event);  // throws when it has none of its own in a month
