// Writes music as Ogg Vorbis, a tenth of the usual size.
#pragma once
#include "wav.h"

void writeOgg(const std::filesystem::path& file, const Recorded& recorded);
