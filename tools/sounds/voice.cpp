// One note, sample by sample: where its sound comes from, what it goes through, and how it rises and falls.
#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <complex>
#include <memory>
#include <numbers>
#include <span>

#include "instrument.h"

static constexpr float tau = 2 * std::numbers::pi_v<float>;
static constexpr int blockFrames = 16;  // pitch, filters and levels move in steps of so many samples

// --- Where sound comes from

namespace {

// The same numbers on every machine.
class Random {
  public:
    // play() gives neighbouring layers neighbouring seeds; multiplying them and dropping the first
    // four numbers drives the sequences apart.
    explicit Random(uint32_t seed) : state_(seed * 2654435761u + 0x9e3779b9u) {
        for (int i = 0; i < 4; ++i) next();
    }
    float next() {  // 0 to 1
        state_ ^= state_ << 13;
        state_ ^= state_ >> 17;
        state_ ^= state_ << 5;
        return float(state_ >> 8) / float(1 << 24);
    }
    float around() { return next() * 2 - 1; }

  private:
    uint32_t state_;
};

// playLayer asks for one block after another, so a source carries its phase or loop over from call
// to call, while hz may change in between.
struct Source {
    virtual ~Source() = default;
    // The block comes in uninitialised, so an implementation must set all of it; those that add up
    // parts clear it first.
    virtual void fill(std::span<float> out, float hz) = 0;
    virtual float seconds() const { return 1e9f; }  // until it falls silent by itself
};

// A steady wave, read from a table that holds only what lies below half the sample rate.
class Tone : public Source {
  public:
    Tone(const Layer& layer, float highestHz, int rate) : rate_(float(rate)) {
        // Harmonics above half the rate would fold back as wrong tones. At 44100 with a highest
        // pitch of 440 Hz, 19845 / 440 leaves room for 45; one is allowed in any case.
        const int room = std::max(1, int(0.45f * rate_ / highestHz));
        const int count = std::min(room, int(layer.numbers.size()));
        static thread_local std::map<std::pair<const Layer*, int>, std::vector<float>> tables;
        // Shared by all notes on this thread with the same layer and harmonic count. The key is
        // the layer's address, so its numbers must not change once it has been played. A map
        // leaves its entries in place, so table_ stays valid while others are added.
        std::vector<float>& table = tables[{&layer, count}];
        if (table.empty()) {
            // One entry more than the period: it repeats the first, so fill() can read table_[i +
            // 1] at the end without wrapping.
            table.resize(size_ + 1);
            for (int n = 1; n <= count; ++n)
                for (int i = 0; i <= size_; ++i)
                    table[i] += layer.numbers[n - 1] * std::sin(tau * float(i * n % size_) / size_);
        }
        table_ = table.data();
    }
    void fill(std::span<float> out, float hz) override {
        const float step = hz / rate_ * size_;
        for (float& sample : out) {
            const int i = int(place_);
            sample = table_[i] + (table_[i + 1] - table_[i]) * (place_ - float(i));
            place_ += step;
            while (place_ >= size_) place_ -= size_;
        }
    }

  private:
    static constexpr int size_ = 2048;
    const float* table_;
    float rate_, place_ = 0;
};

class Noise : public Source {
  public:
    explicit Noise(Random random) : random_(random) {}
    void fill(std::span<float> out, float) override {
        for (float& sample : out) sample = random_.around();
    }

  private:
    Random random_;
};

// A plucked string: a short burst runs round a loop as long as the string and loses its highest tones first. Takes the
// seconds it rings, its brightness from 0 to 1, and where it is plucked (a share of its length).
class String : public Source {
  public:
    // Needs at least two numbers; the third may be missing. The loop holds a period of the lowest
    // tone and 8 samples more, rounded up to a power of two: 44100 / 88 + 8 is 509, so 512.
    String(const Layer& layer, float lowestHz, float hz, float level, int rate)
        : rate_(float(rate)), ring_(layer.numbers[0]), loop_(std::bit_ceil(size_t(rate_ / lowestHz) + 8)) {
        // A softer note is also duller: level 0 leaves six tenths of the brightness. A result of 0
        // makes loss_ 0.47, a result of 1 makes it 0.02.
        const float bright = std::clamp(layer.numbers[1], 0.f, 1.f) * (0.6f + 0.4f * level);
        loss_ = 0.5f * (1 - bright) * 0.9f + 0.02f;
        pluck(hz, bright, layer.numbers.size() > 2 ? layer.numbers[2] : 0.2f);
    }
    void fill(std::span<float> out, float hz) override {
        const float w = tau * hz / rate_;
        const float re = 1 - loss_ + loss_ * std::cos(w), im = loss_ * std::sin(w);
        // The averaging in the loop delays the sound too, by the angle of (re, im) over w, in
        // samples. Taking that off the period keeps the string in tune.
        const float length = rate_ / hz - std::atan2(im, re) / w;
        // At 100 Hz, ringing for 2 s means 200 rounds, so each keeps 10^(-3/200), about 0.966.
        // Dividing by what the averaging leaves of the fundamental keeps ring_ true, and the cap
        // stops the loop from growing.
        const float keep = std::min(std::pow(10.f, -3 / (hz * ring_)) / std::hypot(re, im), 0.99999f);
        for (float& sample : out) {
            const float now = read(length);
            float fresh = keep * ((1 - loss_) * now + loss_ * last_);
            last_ = now;
            // The pluck is fed in over the first period; after that the loop lives off its own
            // past.
            if (next_ < burst_.size()) fresh += burst_[next_++];
            loop_[head_ & (loop_.size() - 1)] = fresh;
            ++head_;
            sample = fresh;
        }
    }
    float seconds() const override { return ring_; }

  private:
    // The shape of the string as the finger lets go: no harmonic that has a knot there, and fewer high ones from a soft
    // finger.
    void pluck(float hz, float bright, float where) {
        const size_t period = std::max<size_t>(size_t(rate_ / hz), 8);
        burst_.resize(period);
        float power = 0;
        for (int n = 1; n < std::min(int(period) / 2, 60); ++n) {
            // The sine is zero for harmonics with a knot at `where`: at 0.5 these are the even
            // ones. The exponent runs from 2.1 for dull to 0.6 for bright, which leaves the high
            // harmonics stronger.
            const float level = std::sin(tau / 2 * float(n) * where) / std::pow(float(n), 2.1f - 1.5f * bright);
            power += level * level / 2;
            // Turning `hand` by one step per sample yields level * sin without calling sin each
            // time.
            const std::complex<float> turn = std::polar(1.f, tau * float(n) / float(period));
            std::complex<float> hand(0, -level);
            for (float& sample : burst_) sample += (hand *= turn).real();
        }
        for (float& sample : burst_) sample *= 0.4f / std::sqrt(power);
    }
    float read(float back) const {  // through the four nearest samples
        const int whole = int(back);
        const float t = back - float(whole);
        // head_ may be smaller than the way back; the unsigned difference then wraps, and the mask
        // still finds the right place because the size is a power of two. Places not yet written
        // are zero.
        auto sample = [&](int i) { return loop_[(head_ - size_t(whole + i)) & (loop_.size() - 1)]; };
        // A cubic through the four: at t = 0 only b counts. The first is one sample newer than
        // `whole`, so `back` must be at least 2 for it to be written already.
        const float a = sample(-1), b = sample(0), c = sample(1), d = sample(2);
        return a * -t * (t - 1) * (t - 2) / 6 + b * (t + 1) * (t - 1) * (t - 2) / 2 + c * -t * (t + 1) * (t - 2) / 2 +
               d * t * (t + 1) * (t - 1) / 6;
    }

    float rate_, ring_, loss_ = 0, last_ = 0;
    std::vector<float> loop_;  // its size is a power of two
    std::vector<float> burst_;
    size_t head_ = 0, next_ = 0;
};

// Something struck: partials that die away, each with its share of the note's frequency, its level and its seconds.
class Ring : public Source {
  public:
    Ring(const Layer& layer, float level, int rate) : rate_(float(rate)) {
        // Numbers come in threes; an incomplete three at the end is ignored.
        for (size_t i = 0; i + 2 < layer.numbers.size(); i += 3) {
            const float* n = &layer.numbers[i];
            const float harder = i ? 0.4f + 0.6f * level : 1;  // a soft stroke wakes less of the upper ones
            partials_.push_back({n[0], n[1] * harder, std::pow(10.f, -3 / (n[2] * rate_))});
            seconds_ = std::max(seconds_, n[2]);
        }
    }
    void fill(std::span<float> out, float hz) override {
        std::ranges::fill(out, 0.f);
        for (Partial& p : partials_) {
            const float w = tau * hz * p.ratio / rate_;
            if (w > 0.9f * std::numbers::pi_v<float>) continue;
            const float re = std::cos(w) * p.keep, im = std::sin(w) * p.keep;
            for (float& sample : out) {
                sample += p.y * p.level;
                // The point (x, y) turns by w and shrinks by keep, which draws a fading sine. It
                // starts at y = 0, so without a click, and the new x is held back until y has used
                // the old one.
                const float x = p.x * re - p.y * im;
                p.y = p.x * im + p.y * re;
                p.x = x;
            }
        }
    }
    float seconds() const override { return seconds_; }

  private:
    struct Partial {
        float ratio, level, keep;
        float x = 1, y = 0;
    };
    float rate_, seconds_ = 0;
    std::vector<Partial> partials_;
};

// Many tiny sounds at random: crackling fat, bubbles, glitter. Takes how many come in a second, their lowest and
// highest frequency, the seconds of each, and by how many semitones each rises.
class Grains : public Source {
  public:
    Grains(const Layer& layer, int rate, Random random) : rate_(float(rate)), random_(random) {
        // Four numbers must be there; only the fifth may be missing.
        std::ranges::copy_n(layer.numbers.begin(), 4, numbers_);
        rise_ = layer.numbers.size() > 4 ? layer.numbers[4] : 0;
    }
    void fill(std::span<float> out, float) override {
        std::ranges::fill(out, 0.f);
        // At most one grain starts in a block: 100 a second at 44100 Hz is a chance of 100 * 16 /
        // 44100, about 0.036.
        if (random_.next() < numbers_[0] * float(out.size()) / rate_) begin();
        for (Grain& g : grains_) {
            for (float& sample : out) {
                sample += std::sin(g.phase) * g.level;
                g.phase += g.step;
                g.level *= g.keep;
            }
            g.phase = std::fmod(g.phase, tau);
            g.step *= g.faster;
        }
        std::erase_if(grains_, [](const Grain& g) { return g.level < 0.001f; });
    }

  private:
    struct Grain {
        float phase, step, faster, level, keep;
    };
    void begin() {
        const auto [count, low, high, seconds] = numbers_;
        // Equal intervals are equally likely: between 500 and 2000 Hz, a draw of 0.5 gives 1000.
        const float hz = low * std::pow(high / low, random_.next());
        const float loud = random_.next(), frames = seconds * (0.5f + random_.next()) * rate_;
        // The step is multiplied once a block, so the rise is spread over frames / blockFrames
        // blocks.
        const float faster = std::pow(2.f, rise_ / 12 / frames * blockFrames);
        grains_.push_back({0, tau * hz / rate_, faster, loud * loud, std::pow(10.f, -3 / frames)});
    }
    float rate_, numbers_[4], rise_;
    Random random_;
    std::vector<Grain> grains_;
};

// --- What sound goes through

class Filter {
  public:
    // The layer must have a setting called `kind`, which playLayer checks first, and the sweep
    // must outlive the filter, since cut_ only refers to it.
    Filter(const std::string& kind, const Layer& layer, int rate)
        : kind_(kind[0]),
          cut_(*layer.sweep(kind)),
          damping_(1 / layer.get(kind, 1, kind == "band" ? 2 : 0.7f)),
          rate_(rate) {}
    void run(std::span<float> samples, float time, float noteSeconds, float noteHz) {
        // A cut relative to the note moves with it: 4 at 440 Hz is 1760. The tangent below runs
        // off to infinity at half the rate, so the cut stops at 0.45 of it.
        const float hz = std::clamp(cut_.at(time, noteSeconds) * (cut_.ofNote ? noteHz : 1), 15.f, 0.45f * rate_);
        const float g = std::tan(tau / 2 * hz / rate_), a = 1 / (1 + g * (g + damping_));
        for (float& sample : samples) {
            const float high = (sample - (g + damping_) * first_ - second_) * a;
            const float band = g * high + first_, low = g * band + second_;
            first_ = g * high + band;
            second_ = g * band + low;
            // Multiplied by damping_, the band has strength 1 at its centre, however narrow it is.
            sample = kind_ == 'l' ? low : kind_ == 'h' ? high : band * damping_;
        }
    }

  private:
    char kind_;
    const Sweep& cut_;
    float damping_, rate_, first_ = 0, second_ = 0;
};

// Rises in `attack`, falls to `sustain` and, when the note ends, to nothing; "decay" and "release" are the seconds in
// which it falls by 60 dB.
class Envelope {
  public:
    // Members are set in the order they are declared, so decay_ must stay before sustain_, whose
    // default depends on it: with a decay the sound falls to nothing, without one it holds.
    Envelope(const Layer& layer, float noteSeconds)
        : noteSeconds_(noteSeconds),
          attack_(layer.get("attack", 0, 0.002f)),
          decay_(layer.get("decay", 0, 0)),
          sustain_(layer.get("sustain", 0, decay_ ? 0 : 1)),
          shake_(layer.get("tremolo", 0, 0)),
          depth_(layer.get("tremolo", 1, 0)),
          level_(layer.sweep("level")) {
        // What fades by itself is not cut off when the note ends unless a release is given; the
        // rest gets 0.06 s.
        const bool ringsOn = layer.kind == "ring" || layer.kind == "string" || (decay_ && !sustain_);
        release_ = layer.get("release", 0, ringsOn ? 0 : 0.06f);
    }
    float at(float time) const {
        float level = level_ ? level_->at(time, noteSeconds_) : 1;
        if (time < attack_)
            level *= std::sin(tau / 4 * time / attack_);
        else if (decay_)
            level *= sustain_ + (1 - sustain_) * fallen(time - attack_, decay_);
        if (release_ && time > noteSeconds_) level *= fallen(time - noteSeconds_, release_);
        // Tremolo only takes away: a depth of 0.4 swings between 0.6 and 1.
        return level * (1 - depth_ * (0.5f + 0.5f * std::sin(tau * shake_ * time)));
    }
    float seconds() const {
        // Stands for no end of its own; playLayer then goes by the source's seconds or
        // longestNote.
        float end = 1e9f;
        if (decay_ && !sustain_) end = attack_ + decay_;
        if (release_) end = std::min(end, noteSeconds_ + release_);
        return end;
    }

  private:
    static float fallen(float time, float seconds) { return std::pow(10.f, -3 * time / seconds); }
    float noteSeconds_, attack_, decay_, sustain_, release_, shake_, depth_;
    const Sweep* level_;
};

}  // namespace

static float hertz(float pitch) { return 440 * std::pow(2.f, (pitch - 69) / 12); }

// The note's frequency over time.
class Pitch {
  public:
    Pitch(const Layer& layer, const Note& note)
        : note_(note),
          bend_(layer.sweep("bend")),
          fixed_(layer.get("hz", 0, 0)),
          detune_(layer.get("detune", 0, 0) / 100),
          rate_(layer.get("vibrato", 0, 0)),
          depth_(layer.get("vibrato", 1, 0)),
          after_(layer.get("vibrato", 2, 0)) {}
    float at(float time) const {
        float moved = detune_;
        // A slide from 72 to 79 in 0.1 s is 3.5 semitones below its goal at 0.05 s. With a slide
        // of 0 the division is not reached.
        if (time < note_.slide) moved += (note_.from - note_.pitch) * (1 - time / note_.slide);
        if (bend_) moved += bend_->at(time, note_.seconds);
        // Vibrato waits for after_ and then grows to its full depth within 0.2 s.
        moved += depth_ * std::sin(tau * rate_ * time) * std::clamp((time - after_) / 0.2f, 0.f, 1.f);
        // A fixed hz replaces the note's own pitch, yet slide, bend and vibrato still move it.
        return (fixed_ ? fixed_ : hertz(note_.pitch)) * std::pow(2.f, moved / 12);
    }
    float highest() const {
        const float bent = bend_ ? std::max(bend_->highest(), 0.f) : 0;
        return std::max(at(0), at(note_.slide)) * std::pow(2.f, (bent + depth_) / 12);
    }
    // Decides the size of a String's loop; 0.8 is nearly four semitones down, a margin for bends
    // and vibrato.
    float lowest() const { return std::min(at(0), at(note_.slide)) * 0.8f; }

  private:
    const Note& note_;
    const Sweep* bend_;
    float fixed_, detune_, rate_, depth_, after_;
};

static std::unique_ptr<Source> sourceOf(const Layer& layer, const Note& note, const Pitch& pitch, int rate,
                                        Random random) {
    if (layer.kind == "tone") return std::make_unique<Tone>(layer, pitch.highest(), rate);
    if (layer.kind == "noise") return std::make_unique<Noise>(random);
    if (layer.kind == "string") return std::make_unique<String>(layer, pitch.lowest(), pitch.at(0), note.level, rate);
    if (layer.kind == "ring") return std::make_unique<Ring>(layer, note.level, rate);
    // Any other kind ends up as grains, so a new one has to be tested before this.
    return std::make_unique<Grains>(layer, rate, random);
}

// The hyperbolic tangent, as exactly as a sound needs it.
static float bent(float x) { return 1 - 2 / (std::exp(2 * x) + 1); }

static void playLayer(const Layer& layer, const Note& note, int rate, Random random, Stereo& out, Stereo& room) {
    const Pitch pitch(layer, note);
    const Envelope envelope(layer, note.seconds);
    const float drive = layer.get("drive", 0, 0);
    auto source = sourceOf(layer, note, pitch, rate, random);
    std::vector<Filter> filters;
    for (const char* kind : {"low", "high", "band"})
        if (layer.sweep(kind)) filters.emplace_back(kind, layer, rate);

    const float seconds = std::min({envelope.seconds(), source->seconds(), longestNote});
    // Whole blocks, one more than fit: 1000 frames become 992 + 16 = 1008. The loop below then
    // meets `frames` exactly, which `last` relies on.
    const size_t frames = size_t(seconds * float(rate)) / blockFrames * blockFrames + blockFrames;
    const size_t begin = size_t(std::lround((note.at + layer.get("delay", 0, 0)) * rate));
    // Both grow together, as samples go to the same place in each and record() mixes them frame by
    // frame.
    if (out.size() < begin + frames) out.resize(begin + frames), room.resize(begin + frames);
    const float pan = std::clamp(note.pan + layer.get("pan", 0, 0), -1.f, 1.f);
    const float level = note.level * note.instrument->gain;
    // Keeps the power equal at any pan: the middle gives each side 0.707, and -1 gives everything
    // to the left.
    const float left = level * std::cos(tau / 8 * (1 + pan)), right = level * std::sin(tau / 8 * (1 + pan));
    float before = 0;
    for (size_t start = 0; start < frames; start += blockFrames) {
        const float time = float(start) / float(rate), hz = pitch.at(time);
        std::array<float, blockFrames> block;
        source->fill(block, hz);
        // The offset bends the two halves of the wave unequally; taking off bent(0.2) keeps
        // silence at zero.
        if (drive)
            for (float& sample : block) sample = bent(sample * drive + 0.2f) - bent(0.2f);
        for (Filter& filter : filters) filter.run(block, time, note.seconds, hz);
        const bool last = start + blockFrames == frames;
        // The envelope is read at the ends of blocks and drawn straight between them. Rising from
        // 0 in the first block and reaching 0 in the last leaves no click at either end.
        const float after = last ? 0 : envelope.at(time + float(blockFrames) / float(rate));
        for (size_t i = 0; i < blockFrames; ++i) {
            const float sample = block[i] * (before + (after - before) * float(i + 1) / blockFrames);
            const size_t at = begin + start + i;
            out.left[at] += sample * left;
            out.right[at] += sample * right;
            room.left[at] += sample * left * note.room;
            room.right[at] += sample * right * note.room;
        }
        before = after;
    }
}

void play(const Note& note, int rate, uint32_t seed, Stereo& out, Stereo& room) {
    for (const Layer& layer : note.instrument->layers) playLayer(layer, note, rate, Random(seed++), out, room);
}
