// Whether the words on the screen can be read on a phone: they are large enough, and stand out from what lies beneath
// them. Scripts look at every picture that they take.
#pragma once
#include <string>

// In units, of which a phone shows 1136 on 13.5 cm.
inline constexpr float smallestLetters = 14;

// The first that can't, with the reason ("\"Shop\" is too faint"); "" when all can.
std::string illegibleWords();
