// When an event runs, for scripts and tests that shouldn't know the calendar by heart.
#pragma once
#include <string>

#include "core/time/date_time.h"

// Midnight of an event's "first", "2"nd ... or "last" day in a month of 2026, or of the day "after" it. Throws when
// there is none.
DateTime dayOfEvent(const std::string& event, const std::string& which, int month = 3);
