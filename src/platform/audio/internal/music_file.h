// Reads music, which is kept as Ogg Vorbis. A tune is unpacked as a whole, before it plays: 14 MB for 79 seconds.
#pragma once
#include <string>

#include "platform/audio/internal/mixer.h"

namespace engine {

// Packing changes a wave a little, and a loop's end and start each in their own way. So a tune's file holds, before its
// start and after its end, this many frames of what comes there in the next round; the comment says so.
constexpr int loopMargin = 4096;
constexpr char loopMark[] = "LOOPED", loopMarked[] = "LOOPED=yes";

// Throws when it is damaged or something else. With nobody to hear it, only its length is true, and that is quick.
Recording readMusic(const std::string& file, bool heard = true);

}  // namespace engine
