/*
 * Decodes a whole tune into interleaved 16-bit samples, or finds only its length when nobody hears
 * it. A file with the loop comment carries a margin at either end, which closeLoop() uses for the
 * seam and then cuts off. Both ways of reading must therefore take off the same two margins.
 */
#include "platform/audio/internal/music_file.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

// The margin after the end glides into the start, so that nothing jumps where a round begins.
static void closeLoop(std::vector<int16_t>& samples, int channels) {
    const size_t margin = size_t(loopMargin) * size_t(channels), glide = margin / 4;
    if (samples.size() <= 3 * margin) throw std::runtime_error("it is too short for a loop");
    // The frames behind the loop's end are its start as the next round would play it, so `next[i]`
    // and `samples[margin + i]` are the same moment.
    const auto next = samples.end() - long(margin);
    for (size_t i = 0; i < glide; ++i) {
        int16_t& sample = samples[margin + i];
        const float share = float(i) / float(glide);
        // At i = 0 the start is wholly the tail's, which follows the last kept frame without a
        // break; 1024 frames later it is its own again.
        sample = int16_t(std::lround(next[long(i)] * (1 - share) + sample * share));
    }
    // The tail goes first, since erasing at the front would invalidate `next`.
    samples.erase(next, samples.end());
    samples.erase(samples.begin(), samples.begin() + long(margin));
}

Recording readMusic(const std::string& file, bool heard) {
    OggVorbis_File ogg;
    if (ov_fopen(file.c_str(), &ogg)) throw std::runtime_error("it is no Ogg Vorbis");
    std::unique_ptr<OggVorbis_File, int (*)(OggVorbis_File*)> owned(&ogg, ov_clear);
    Recording recording{ov_info(&ogg, -1)->channels, int(ov_info(&ogg, -1)->rate), {}};
    if (recording.channels > 2) throw std::runtime_error("it has more than two channels");
    const auto frames = int(std::max<ogg_int64_t>(ov_pcm_total(&ogg, -1), 0));
    const bool isLoop = vorbis_comment_query_count(ov_comment(&ogg, -1), loopMark) > 0;
    if (!heard) {
        // 100000 frames become 91808, as closeLoop() would leave them.
        recording.silence = isLoop ? std::max(0, frames - 2 * loopMargin) : frames;
        return recording;
    }
    recording.samples.reserve(size_t(frames) * size_t(recording.channels));

    float** channels = nullptr;
    while (const long count = ov_read_float(&ogg, &channels, 4096, nullptr)) {
        if (count < 0) throw std::runtime_error("it is damaged");
        for (long i = 0; i < count; ++i)
            for (int c = 0; c < recording.channels; ++c)
                recording.samples.push_back(int16_t(std::lround(std::clamp(channels[c][i], -1.f, 1.f) * 32767)));
    }
    if (isLoop) closeLoop(recording.samples, recording.channels);
    return recording;
}

}  // namespace engine
