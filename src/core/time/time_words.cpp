#include "core/time/time_words.h"

#include <algorithm>

#include "core/text_sound/localised_text.h"

std::string twoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }

std::string minutesText(int minutes) { return withNumbers(words("{0} min"), {minutes}); }

std::string timeLeftText(TimeSpan left) {
    left = std::max(left, TimeSpan());
    const int hours = int(left.inHours());
    return hours > 0 ? withValues(words("{0}h {1}m"), {twoDigits(hours), twoDigits(left.minutePart())})
                     : withValues(words("{0}m {1}s"), {twoDigits(left.minutePart()), twoDigits(left.secondPart())});
}

std::string daysLeftText(TimeSpan left) {
    if (left < TimeSpan::days(1)) return timeLeftText(left);
    return withValues(words("{0}d {1}h"), {twoDigits(left.dayPart()), twoDigits(left.hourPart())});
}

std::string countdownText(TimeSpan left) {
    if (left.inMinutes() >= 1) return daysLeftText(left);
    return withValues(words("{0} sec"), {twoDigits(left.secondPart())});
}
