/*
 * Plays Ogg Vorbis from memory with a ring of 8192 frames in place of the whole tune. sample()
 * turns a frame into a count that runs on through the rounds, calls unpack() until `next_` has
 * passed it, and reads the ring. Both change the decoder and the ring, so calls must not overlap.
 */
#include "platform/audio/internal/unpacker.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

namespace engine {

Unpacker::Unpacker(std::span<const char> packed) : source_{packed} {
    // The decoder keeps `this` for its callbacks, so the object must not move.
    const ov_callbacks reading{
        .read_func =
            [](void* to, size_t size, size_t count, void* self) {
                auto& [all, place] = static_cast<Unpacker*>(self)->source_;
                const size_t bytes = std::min(size * count, all.size() - place);
                std::copy_n(all.begin() + long(place), bytes, static_cast<char*>(to));
                place += bytes;
                return bytes / size;
            },
        .seek_func =
            [](void* self, ogg_int64_t offset, int from) {
                auto& [all, place] = static_cast<Unpacker*>(self)->source_;
                const auto start = from == SEEK_SET ? 0 : int64_t(from == SEEK_CUR ? place : all.size());
                if (start + offset < 0 || start + offset > int64_t(all.size())) return -1;
                place = size_t(start + offset);
                return 0;
            },
        .close_func = nullptr,
        .tell_func = [](void* self) { return long(static_cast<Unpacker*>(self)->source_.place); }};
    if (ov_open_callbacks(this, &file_, nullptr, 0, reading)) throw std::runtime_error("it is no Ogg Vorbis");
    channels_ = ov_info(&file_, -1)->channels;
    rate_ = int(ov_info(&file_, -1)->rate);
    frames_ = int(std::max<int64_t>(ov_pcm_total(&file_, -1), 0));
}

void Unpacker::unpack() {
    float** channels = nullptr;
    long count = ov_read_float(&file_, &channels, 1024, nullptr);
    if (count <= 0) {  // the end, or damage
        ov_pcm_seek(&file_, 0);
        // Rounds up to the start of a round, where frame 0 belongs: with 1000 frames, 998 becomes
        // 1000, and 1000 stays.
        next_ = (next_ + frames_ - 1) / frames_ * frames_;
        count = ov_read_float(&file_, &channels, 1024, nullptr);
    }
    // When even the start gives nothing, one silent frame moves `next_` on, so that the loop in
    // sample() ends.
    for (long i = 0; i < std::max(count, 1L); ++i, ++next_)
        for (int c = 0; c < 2; ++c)
            latest_[size_t(next_) % latest_.size()][c] = count > 0 ? channels[std::min(c, channels_ - 1)][i] : 0;
}

float Unpacker::sample(int frame, int channel) {
    const int64_t oldest = next_ - int64_t(latest_.size()), ahead = (frame - oldest) % frames_;
    // The first count from `oldest` on that stands for this frame. With 10000 frames and `next_`
    // at 12000, `oldest` is 3808; frame 500 lies 6692 ahead of it, at 10500, which is still in the
    // ring.
    const int64_t at = oldest + (ahead < 0 ? ahead + frames_ : ahead);
    if (at > next_ + int64_t(latest_.size())) {  // nobody listened for a while
        // Seeking saves decoding all that lies between.
        ov_pcm_seek(&file_, frame);
        next_ = at;
    }
    while (at >= next_) unpack();
    return latest_[size_t(at) % latest_.size()][channel];
}

}  // namespace engine
