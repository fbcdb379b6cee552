// Writes sound files in four bits a sample (Microsoft ADPCM), a quarter of the usual size.
#pragma once
#include <filesystem>

#include "instrument.h"

struct Recorded {
    Stereo sound;
    int rate = 44100;
    bool mono = false;
};

void writeWav(const std::filesystem::path& file, const Recorded& recorded);
