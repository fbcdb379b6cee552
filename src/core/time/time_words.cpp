/*
 * Words a length of time by its largest units, and tells how long to wait until such a text
 * changes.
 */
#include "core/time/time_words.h"

#include <algorithm>

#include "core/services/utilities.h"
#include "core/text_sound/localised_text.h"
#include "platform/text/by_language.h"

std::string minutesText(int minutes) { return withNumbers(words("{0} min"), {minutes}); }

// The smaller of two units can be spared.
static std::string inTwoUnits(std::string text, int large, int small) {
    // In {0}d {1}h the second number is found at 5 and the letter before it at 3, so the spare
    // part starts at 4, with the space. A text without {1} stays whole.
    const size_t second = text.find("{1}");
    if (second != std::string::npos)
        text.insert(text.find_last_not_of(' ', second - 1) + 1, "<spare>").append("</spare>");
    return withNumbers(text, {large, small});
}

std::string timeLeftText(TimeSpan left) {
    left = std::max(left, TimeSpan()).wholeSeconds();
    if (left.dayPart() > 0) return inTwoUnits(words("{0}d {1}h"), left.dayPart(), left.hourPart());
    if (left.hourPart() > 0) return inTwoUnits(words("{0}h {1}m"), left.hourPart(), left.minutePart());
    if (left.minutePart() > 0) return inTwoUnits(words("{0}m {1}s"), left.minutePart(), left.secondPart());
    return withNumbers(words("{0}s"), {left.secondPart()});
}

float untilNextSecond(TimeSpan left) {
    // With 4.3 seconds left this is 0.3, and with exactly 4 a full second is waited. Past the end
    // the remainder is negative, and -0.3 becomes 0.7.
    const int64_t begun = left.ticks % TimeSpan::perSecond;
    return float(begun > 0 ? begun : begun + TimeSpan::perSecond) / TimeSpan::perSecond;
}

float untilNextSecond() { return untilNextSecond(DateTime() - GameUtilities::Now()); }

std::string dayText(DateTime day) { return engine::dateInWords(day.unixSeconds()); }
