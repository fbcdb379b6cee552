// Writes a tune as Ogg Vorbis, a tenth of the usual size.
#pragma once
#include "wav.h"

void writeOgg(const std::filesystem::path& file, const Recorded& recorded, float quality);  // 0 to 1
