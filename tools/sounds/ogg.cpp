/*
 * Encodes a finished recording as one Ogg Vorbis stream on disk. The encoder sends its headers
 * when it is built, takes the samples in pieces, and passes the packets libvorbis has ready
 * through the Ogg stream into the file. An empty piece closes the stream, and the check that the
 * file is good has to come after it. A loop gets extra sound at both ends and a mark among its
 * comments.
 */
#include "ogg.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

#include "platform/audio/internal/music_file.h"

namespace {

class Encoder {
  public:
    Encoder(const std::filesystem::path& file, int channels, int rate, bool loop, float quality)
        : file_(file, std::ios::binary) {
        vorbis_info_init(&info_);
        if (vorbis_encode_init_vbr(&info_, channels, rate, quality))
            throw std::runtime_error("Vorbis refuses the sound");
        vorbis_comment_init(&comment_);
        if (loop) vorbis_comment_add(&comment_, engine::loopMarked);
        vorbis_analysis_init(&state_, &info_);
        vorbis_block_init(&state_, &block_);
        ogg_stream_init(&stream_, 1);
        ogg_packet headers[3];
        vorbis_analysis_headerout(&state_, &comment_, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers) ogg_stream_packetin(&stream_, &header);
        // Vorbis wants the sound to begin on a fresh page, so the headers are flushed even if
        // their page is not full.
        write(true);
    }
    ~Encoder() {
        ogg_stream_clear(&stream_);
        vorbis_block_clear(&block_);
        vorbis_dsp_clear(&state_);
        vorbis_comment_clear(&comment_);
        vorbis_info_clear(&info_);
    }
    Encoder(const Encoder&) = delete;
    Encoder& operator=(const Encoder&) = delete;

    void add(const Stereo& sound, size_t start, size_t count) {  // 0 ends it
        float** room = vorbis_analysis_buffer(&state_, int(count));
        std::copy_n(sound.left.begin() + long(start), count, room[0]);
        if (info_.channels > 1) std::copy_n(sound.right.begin() + long(start), count, room[1]);
        vorbis_analysis_wrote(&state_, int(count));
        // Libvorbis holds samples back until a block is complete, so one call may yield no packet
        // or several.
        while (vorbis_analysis_blockout(&state_, &block_) == 1) {
            vorbis_analysis(&block_, nullptr);
            vorbis_bitrate_addblock(&block_);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state_, &packet);) {
                ogg_stream_packetin(&stream_, &packet);
                write(false);
            }
        }
    }
    bool good() { return bool(file_.flush()); }

  private:
    void write(bool all) {
        // Without `all`, a page comes out once enough has gathered or the last packet is in, so
        // the end needs no flush.
        for (ogg_page page; all ? ogg_stream_flush(&stream_, &page) : ogg_stream_pageout(&stream_, &page);) {
            file_.write(reinterpret_cast<char*>(page.header), page.header_len);
            file_.write(reinterpret_cast<char*>(page.body), page.body_len);
        }
    }
    std::ofstream file_;
    vorbis_info info_;
    vorbis_comment comment_;
    vorbis_dsp_state state_;
    vorbis_block block_;
    ogg_stream_state stream_;
};

}  // namespace

void writeOgg(const std::filesystem::path& file, const Recorded& recorded, bool loop, float quality) {
    Encoder encoder(file, recorded.mono ? 1 : 2, recorded.rate, loop, quality);
    const Stereo& sound = recorded.sound;
    // The loop's end goes before its start and, below, its start after its end, so the codec meets
    // the seam with real neighbours. The sound must have at least loopMargin frames.
    if (loop) encoder.add(sound, sound.size() - engine::loopMargin, engine::loopMargin);
    // 10000 frames go in as 4096, 4096 and 1808.
    for (size_t at = 0; at < sound.size(); at += 4096)
        encoder.add(sound, at, std::min<size_t>(4096, sound.size() - at));
    if (loop) encoder.add(sound, 0, engine::loopMargin);
    encoder.add(sound, 0, 0);
    if (!encoder.good()) throw std::runtime_error("cannot write " + file.string());
}
