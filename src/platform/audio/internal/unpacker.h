// Unpacks Ogg Vorbis while it plays, so that a tune takes one megabyte of memory and not fourteen.
#pragma once
#include <vorbis/vorbisfile.h>

#include <array>
#include <span>
#include <vector>

namespace engine {

class Unpacker {
  public:
    explicit Unpacker(std::span<const char> packed);  // which must outlive it; throws when it is something else
    ~Unpacker() { ov_clear(&file_); }
    Unpacker(const Unpacker&) = delete;
    Unpacker& operator=(const Unpacker&) = delete;

    int channels() const { return channels_; }
    int rate() const { return rate_; }
    int frames() const { return frames_; }
    float sample(int frame, int channel);  // quick for what comes next; after the last frame comes the first

  private:
    void unpack();
    struct {
        std::span<const char> all;
        size_t place = 0;
    } source_;
    OggVorbis_File file_;
    int channels_ = 0, rate_ = 0, frames_ = 0;
    int64_t next_ = 0;  // frame to unpack, which counts on from round to round
    std::vector<std::array<float, 2>> latest_ = std::vector<std::array<float, 2>>(8192);
};

}  // namespace engine
