// Writes what is long as Ogg Vorbis, a tenth of the usual size.
#pragma once
#include "wav.h"

// The quality goes from 0 to 1.
void writeOgg(const std::filesystem::path& file, const Recorded& recorded, bool loop, float quality);
