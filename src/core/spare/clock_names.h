// The trusted time under the other names that single features have for it. The game asks GameUtilities::Now.
#pragma once
#include "core/services/utilities.h"

inline DateTime GetDateTimeNow() { return GameUtilities::Now(); }
inline DateTime GetNowDateTime() { return GameUtilities::Now(); }
inline DateTime GetTimeNow() { return GameUtilities::Now(); }
inline DateTime GetNowDate() { return GameUtilities::Now().date(); }
