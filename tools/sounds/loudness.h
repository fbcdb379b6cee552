// How loud people find a sound, in LUFS (the measure of broadcasters): -23 is a calm programme, -14 a loud record.
#pragma once
#include <vector>

// Of the loudest fifth of a second for what is short, and on the whole, without its pauses, for music. The channels
// count as heard from two loudspeakers.
float loudness(const std::vector<float>& left, const std::vector<float>& right, int rate, bool whole);
