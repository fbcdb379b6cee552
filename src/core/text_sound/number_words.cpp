/*
 * Puts numbers into short patterns, of which only those with words are translated; quickTapsText
 * takes any number other than 2 for a triple tap.
 */
#include "core/text_sound/number_words.h"

#include "core/text_sound/localised_text.h"

std::string levelText(int level) { return withNumbers(words("Level {0}"), {level}); }
std::string levelText(int level, int stage) { return withNumbers(words("Level {0} - {1}"), {level, stage}); }
std::string timesText(int times) { return withNumbers("x{0}", {times}); }
std::string quickTapsText(int taps) { return taps == 2 ? words("Double Tap") : words("Triple Tap"); }
std::string outOfText(int have, int all) { return withNumbers("{0}/{1}", {have, all}); }
