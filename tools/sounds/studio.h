// Plays a clip's notes in a room, and brings the recording to its length and loudness.
#pragma once
#include "score.h"
#include "wav.h"

// Makes all instruments that are played equally loud, so that the volumes in the scores mean the same for each.
void balance(Scores& scores);

Recorded record(const Clip& clip);
