/*
 * Turns a recording into a WAV file held in memory, then writes it in one go. writeWav hands one
 * or two channels to packed, which cuts them into fixed-length blocks and has coded try several
 * encodings of each. The step a channel's block ends with is carried into its next one, so blocks
 * must be coded in order. The header is built last because it holds the size of the packed body.
 */
#include "wav.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>
#include <limits>
#include <stdexcept>

namespace {

// Each sample is guessed from the two before it by one of these rules (in shares of 256), and four bits tell how far
// off the guess was, in steps that grow and shrink with the sound. A block keeps to one rule, the one that suits it
// best.
constexpr std::array<std::array<int, 2>, 7> rules{
    {{256, 0}, {512, -256}, {0, 0}, {192, 64}, {240, 0}, {460, -208}, {392, -232}}};
// Indexed by the raw four bits, so entries 8 to 15 belong to misses of -8 to -1. In 256ths: 230
// shrinks the step, 768 triples it.
constexpr int growth[] = {230, 230, 230, 230, 307, 409, 512, 614, 768, 614, 512, 409, 307, 230, 230, 230};
constexpr size_t blockFrames = 2036, blockBytes = 7 + (blockFrames - 2) / 2;  // the latter for each channel

struct Block {
    size_t rule = 0;
    int firstStep = 16, lastStep = 16;
    std::array<int16_t, blockFrames> samples;
    std::array<uint8_t, blockFrames> codes;
    double error = std::numeric_limits<double>::max();
};

void code(Block& block, size_t rule, int step) {
    block.rule = rule;
    block.firstStep = step;
    block.error = 0;
    int older = block.samples[0], newer = block.samples[1];
    for (size_t i = 2; i < blockFrames; ++i) {
        const int guess = (newer * rules[rule][0] + older * rules[rule][1]) / 256;
        const int miss = block.samples[i] - guess;
        // Half a step is added away from zero so that the division rounds to nearest: a miss of
        // 100 at step 16 gives 108 / 16 = 6.
        const int off = std::clamp((miss + (miss < 0 ? -step : step) / 2) / step, -8, 7);
        older = newer;
        // The next guess builds on the decoded value, not the original sample, because a player
        // has only that; otherwise the two would drift apart.
        newer = std::clamp(guess + off * step, -32768, 32767);
        block.codes[i] = uint8_t(off & 15);
        step = std::max(16, step * growth[off & 15] / 256);
        block.error += double(newer - block.samples[i]) * (newer - block.samples[i]);
    }
    block.lastStep = step;
}

Block coded(const std::vector<float>& sound, size_t start, int stepBefore) {
    Block block, best;
    for (size_t i = 0; i < blockFrames; ++i) {
        // Past the end the last sample repeats to fill the block. The sound must not be empty, or
        // size() - 1 wraps round.
        const float sample = sound[std::min(start + i, sound.size() - 1)];
        block.samples[i] = int16_t(std::lround(std::clamp(sample, -1.f, 1.f) * 32767));
    }
    auto attempt = [&](size_t rule, int step) {
        code(block, rule, step);
        if (block.error < best.error) best = block;
    };
    for (size_t rule = 0; rule < rules.size(); ++rule) attempt(rule, stepBefore);
    // A poor starting step costs accuracy until it adapts, so the winning rule is retried from
    // fixed ones.
    for (int step : {16, 128, 1024}) attempt(best.rule, step);
    return best;
}

class Bytes {
  public:
    template <class T>
    void add(T value) {  // lowest byte first
        for (size_t i = 0; i < sizeof(T); ++i) data.push_back(char(uint64_t(value) >> (8 * i)));
    }
    void add(const char (&tag)[5]) { data.insert(data.end(), tag, tag + 4); }
    std::vector<char> data;
};

Bytes packed(const std::vector<const std::vector<float>*>& channels) {
    Bytes out;
    std::vector<Block> now(channels.size());
    for (size_t start = 0; start < channels[0]->size(); start += blockFrames) {
        // All channels are coded before any output, since their header fields and codes are
        // interleaved.
        for (size_t c = 0; c < now.size(); ++c) now[c] = coded(*channels[c], start, now[c].lastStep);
        for (const Block& block : now) out.add(uint8_t(block.rule));
        for (const Block& block : now) out.add(int16_t(block.firstStep));
        for (const Block& block : now) out.add(block.samples[1]);
        for (const Block& block : now) out.add(block.samples[0]);
        int half = -1;
        for (size_t i = 2; i < blockFrames; ++i)
            for (const Block& block : now) {
                // The earlier code takes the high half. Each channel has 2034 codes, an even
                // number, so none is left over.
                if (half >= 0) out.add(uint8_t(half << 4 | block.codes[i]));
                half = half < 0 ? block.codes[i] : -1;
            }
    }
    return out;
}

}  // namespace

void writeWav(const std::filesystem::path& file, const Recorded& recorded) {
    std::vector<const std::vector<float>*> channels{&recorded.sound.left};
    if (!recorded.mono) channels.push_back(&recorded.sound.right);
    const size_t count = channels.size();
    const Bytes body = packed(channels);

    Bytes out;
    out.add("RIFF");
    out.add(uint32_t(body.data.size() + 4 + 8 + 50 + 8 + 4 + 8));
    out.add("WAVE");
    out.add("fmt ");
    out.add(uint32_t(50));
    out.add(uint16_t(2));
    out.add(uint16_t(count));
    out.add(uint32_t(recorded.rate));
    out.add(uint32_t(size_t(recorded.rate) * blockBytes * count / blockFrames));
    out.add(uint16_t(blockBytes * count));
    out.add(uint16_t(4));
    // Bytes that follow in this chunk: 2 + 2 + 7 rules of 4.
    out.add(uint16_t(32));
    out.add(uint16_t(blockFrames));
    out.add(uint16_t(rules.size()));
    for (const auto& rule : rules)
        for (int share : rule) out.add(int16_t(share));
    out.add("fact");  // where the sound ends within the last block
    out.add(uint32_t(4));
    out.add(uint32_t(recorded.sound.size()));
    out.add("data");
    out.add(uint32_t(body.data.size()));
    std::ofstream stream(file, std::ios::binary);
    stream.write(out.data.data(), std::streamsize(out.data.size()));
    stream.write(body.data.data(), std::streamsize(body.data.size()));
    // A failed open or write leaves the stream in a failed state, so this one check catches those
    // too.
    if (!stream.flush()) throw std::runtime_error("cannot write " + file.string());
}
