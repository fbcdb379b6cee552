#include "instrument.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <complex>
#include <memory>
#include <numbers>
#include <set>
#include <span>
#include <sstream>
#include <stdexcept>

static constexpr float tau = 2 * std::numbers::pi_v<float>;
static constexpr int blockFrames = 16;  // pitch, filters and levels move in steps of so many samples

// --- What a designer wrote

static float number(std::string_view text) {
    float value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::runtime_error("'" + std::string(text) + "' is not a number");
    return value;
}

Sweep Sweep::parse(std::string_view text) {
    Sweep sweep;
    if (text.starts_with('x')) {
        sweep.ofNote = true;
        text.remove_prefix(1);
    }
    if (size_t at = text.find('@'); at != text.npos) {
        sweep.seconds = number(text.substr(at + 1));
        text = text.substr(0, at);
    }
    while (true) {
        const size_t end = text.find('>');
        sweep.points.push_back(number(text.substr(0, end)));
        if (end == text.npos) return sweep;
        text.remove_prefix(end + 1);
    }
}

float Sweep::at(float time, float noteSeconds) const {
    const float whole = seconds > 0 ? seconds : noteSeconds;
    const float place = whole > 0 ? std::min(time / whole, 1.f) * float(points.size() - 1) : 0;
    const size_t first = size_t(place);
    if (first + 1 >= points.size()) return points.back();
    const float a = points[first], b = points[first + 1], share = place - float(first);
    return a > 0 && b > 0 ? a * std::pow(b / a, share) : a + (b - a) * share;  // frequencies move in equal intervals
}

float Sweep::highest() const { return *std::ranges::max_element(points); }

float Layer::get(std::string_view name, size_t index, float otherwise) const {
    const Sweep* found = sweep(name, index);
    return found ? found->points.front() : otherwise;
}

const Sweep* Layer::sweep(std::string_view name, size_t index) const {
    auto found = settings.find(name);
    return found != settings.end() && index < found->second.size() ? &found->second[index] : nullptr;
}

static bool isWord(const std::string& text) { return std::isalpha(text[0]) && !(text[0] == 'x' && text.size() > 1); }

// The harmonics of the plain waves, strongest first.
static std::vector<float> harmonics(const std::string& wave) {
    std::vector<float> levels;
    for (int n = 1; n <= (wave == "sine" ? 1 : 64); ++n) {
        const bool odd = n % 2;
        if (wave == "saw") levels.push_back(0.6f / n);
        else if (wave == "square") levels.push_back(odd ? 0.8f / n : 0);
        else if (wave == "triangle") levels.push_back(odd ? (n % 4 == 1 ? 1.f : -1.f) / (n * n) : 0);
        else if (wave == "sine") levels.push_back(1);
        else throw std::runtime_error("there is no wave '" + wave + "'");
    }
    return levels;
}

Layer parseLayer(std::string_view line) {
    static const std::set<std::string, std::less<>> kinds{"tone", "noise", "string", "ring", "grains"};
    static const std::set<std::string, std::less<>> known{"level",   "pan",     "delay",   "attack", "decay", "sustain",
                                                          "release", "low",     "high",    "band",   "bend",  "hz",
                                                          "vibrato", "tremolo", "drive",   "detune"};
    std::istringstream words{std::string(line)};
    Layer layer;
    words >> layer.kind;
    if (!kinds.contains(layer.kind)) throw std::runtime_error("there is no kind of layer '" + layer.kind + "'");
    std::vector<Sweep>* setting = nullptr;
    for (std::string word; words >> word;) {
        if (!isWord(word)) {
            if (setting) setting->push_back(Sweep::parse(word));
            else layer.numbers.push_back(number(word));
        } else if (layer.kind == "tone" && !setting && layer.numbers.empty() && !known.contains(word)) {
            layer.numbers = harmonics(word);
        } else if (known.contains(word)) {
            setting = &layer.settings[word];
        } else {
            throw std::runtime_error("there is no setting '" + word + "'");
        }
    }
    const size_t least = layer.kind == "tone" ? 1 : layer.kind == "string" ? 2 : layer.kind == "ring" ? 3 : layer.kind == "grains" ? 4 : 0;
    if (layer.numbers.size() < least) throw std::runtime_error("'" + layer.kind + "' needs more numbers");
    return layer;
}

// --- Where sound comes from

namespace {

// The same numbers on every machine.
class Random {
  public:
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

struct Source {
    virtual ~Source() = default;
    virtual void fill(std::span<float> out, float hz) = 0;
    virtual float seconds() const { return 1e9f; }  // until it falls silent by itself
};

// A steady wave, read from a table that holds only what lies below half the sample rate.
class Tone : public Source {
  public:
    Tone(const Layer& layer, float highestHz, int rate) : rate_(float(rate)) {
        const int room = std::max(1, int(0.45f * rate_ / highestHz));
        const int count = std::min(room, int(layer.numbers.size()));
        static thread_local std::map<std::pair<const Layer*, int>, std::vector<float>> tables;
        std::vector<float>& table = tables[{&layer, count}];
        if (table.empty()) {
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
    String(const Layer& layer, float lowestHz, float hz, float level, int rate)
        : rate_(float(rate)), ring_(layer.numbers[0]), loop_(size_t(rate_ / lowestHz) + 8) {
        const float bright = std::clamp(layer.numbers[1], 0.f, 1.f) * (0.6f + 0.4f * level);
        loss_ = 0.5f * (1 - bright) * 0.9f + 0.02f;
        pluck(hz, bright, layer.numbers.size() > 2 ? layer.numbers[2] : 0.2f);
    }
    void fill(std::span<float> out, float hz) override {
        const float w = tau * hz / rate_;
        const float re = 1 - loss_ + loss_ * std::cos(w), im = loss_ * std::sin(w);
        const float length = rate_ / hz - std::atan2(im, re) / w;
        const float keep = std::min(std::pow(10.f, -3 / (hz * ring_)) / std::hypot(re, im), 0.99999f);
        for (float& sample : out) {
            const float now = read(length);
            float fresh = keep * ((1 - loss_) * now + loss_ * last_);
            last_ = now;
            if (next_ < burst_.size()) fresh += burst_[next_++];
            loop_[head_] = fresh;
            head_ = (head_ + 1) % loop_.size();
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
            const float level = std::sin(tau / 2 * float(n) * where) / std::pow(float(n), 2.1f - 1.5f * bright);
            power += level * level / 2;
            const std::complex<float> turn = std::polar(1.f, tau * float(n) / float(period));
            std::complex<float> hand(0, -level);
            for (float& sample : burst_) sample += (hand *= turn).real();
        }
        for (float& sample : burst_) sample *= 0.4f / std::sqrt(power);
    }
    float read(float back) const {  // through the four nearest samples
        const int whole = int(back);
        const float t = back - float(whole);
        auto sample = [&](int i) { return loop_[(head_ + 2 * loop_.size() - size_t(whole + i)) % loop_.size()]; };
        const float a = sample(-1), b = sample(0), c = sample(1), d = sample(2);
        return a * -t * (t - 1) * (t - 2) / 6 + b * (t + 1) * (t - 1) * (t - 2) / 2 + c * -t * (t + 1) * (t - 2) / 2 +
               d * t * (t + 1) * (t - 1) / 6;
    }

    float rate_, ring_, loss_ = 0, last_ = 0;
    std::vector<float> loop_, burst_;
    size_t head_ = 0, next_ = 0;
};

// Something struck: partials that die away, each with its share of the note's frequency, its level and its seconds.
class Ring : public Source {
  public:
    Ring(const Layer& layer, float level, int rate) : rate_(float(rate)) {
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

// Many tiny sounds at random: crackling fat, bubbles, glitter. Takes how many come in a second, their lowest and highest
// frequency, the seconds of each, and by how many semitones each rises.
class Grains : public Source {
  public:
    Grains(const Layer& layer, int rate, Random random) : rate_(float(rate)), random_(random) {
        std::ranges::copy_n(layer.numbers.begin(), 4, numbers_);
        rise_ = layer.numbers.size() > 4 ? layer.numbers[4] : 0;
    }
    void fill(std::span<float> out, float) override {
        std::ranges::fill(out, 0.f);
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
        const float hz = low * std::pow(high / low, random_.next());
        const float loud = random_.next(), frames = seconds * (0.5f + random_.next()) * rate_;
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
    Filter(const std::string& kind, const Layer& layer, int rate)
        : kind_(kind[0]), cut_(*layer.sweep(kind)), damping_(1 / layer.get(kind, 1, kind == "band" ? 2 : 0.7f)), rate_(rate) {}
    void run(std::span<float> samples, float time, float noteSeconds, float noteHz) {
        const float hz = std::clamp(cut_.at(time, noteSeconds) * (cut_.ofNote ? noteHz : 1), 15.f, 0.45f * rate_);
        const float g = std::tan(tau / 2 * hz / rate_), a = 1 / (1 + g * (g + damping_));
        for (float& sample : samples) {
            const float high = (sample - (g + damping_) * first_ - second_) * a;
            const float band = g * high + first_, low = g * band + second_;
            first_ = g * high + band;
            second_ = g * band + low;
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
struct Envelope {
    float attack, decay, sustain, release, noteSeconds;
    explicit Envelope(const Layer& layer, float noteSeconds)
        : attack(layer.get("attack", 0, 0.002f)), decay(layer.get("decay", 0, 0)), sustain(layer.get("sustain", 0, decay ? 0 : 1)),
          noteSeconds(noteSeconds) {
        const bool ringsOn = layer.kind == "ring" || layer.kind == "string" || (decay && !sustain);
        release = layer.get("release", 0, ringsOn ? 0 : 0.06f);
    }
    float at(float time) const {
        float level = time < attack ? std::sin(tau / 4 * time / attack) : 1;
        if (decay && time > attack) level = sustain + (1 - sustain) * std::pow(10.f, -3 * (time - attack) / decay);
        if (release && time > noteSeconds) level *= std::pow(10.f, -3 * (time - noteSeconds) / release);
        return level;
    }
    float seconds() const {
        float end = 1e9f;
        if (decay && !sustain) end = attack + decay;
        if (release) end = std::min(end, noteSeconds + release);
        return end;
    }
};

}  // namespace

// --- One note

static float hertz(float pitch) { return 440 * std::pow(2.f, (pitch - 69) / 12); }

static std::unique_ptr<Source> sourceOf(const Layer& layer, const Note& note, float hz, int rate, Random random) {
    const Sweep* bend = layer.sweep("bend");
    const float upTo = hz * std::pow(2.f, (bend ? std::max(bend->highest(), 0.f) : 0) / 12 + 0.03f);
    if (layer.kind == "tone") return std::make_unique<Tone>(layer, upTo, rate);
    if (layer.kind == "noise") return std::make_unique<Noise>(random);
    if (layer.kind == "string") {
        const float lowest = std::min(hz, hertz(std::min(note.from, note.pitch))) * 0.8f;
        return std::make_unique<String>(layer, lowest, hz, note.level, rate);
    }
    if (layer.kind == "ring") return std::make_unique<Ring>(layer, note.level, rate);
    return std::make_unique<Grains>(layer, rate, random);
}

static std::vector<float> sound(const Layer& layer, const Note& note, int rate, Random random) {
    const float fixed = layer.get("hz", 0, 0), detune = layer.get("detune", 0, 0) / 100;
    const Sweep* bend = layer.sweep("bend");
    const float wobble = tau * layer.get("vibrato", 0, 0), depth = layer.get("vibrato", 1, 0), late = layer.get("vibrato", 2, 0);
    auto pitchAt = [&](float time) {
        float pitch = note.pitch + detune;
        if (time < note.slide) pitch += (note.from - note.pitch) * (1 - time / note.slide);
        if (bend) pitch += bend->at(time, note.seconds);
        if (wobble > 0) pitch += depth * std::sin(wobble * time) * std::clamp((time - late) / 0.2f, 0.f, 1.f);
        return pitch;
    };
    auto hzAt = [&](float time) { return fixed ? fixed * hertz(pitchAt(time)) / hertz(note.pitch) : hertz(pitchAt(time)); };

    const Envelope envelope(layer, note.seconds);
    auto source = sourceOf(layer, note, std::max(hzAt(0), hzAt(note.slide)), rate, random);
    std::vector<Filter> filters;
    for (const char* kind : {"low", "high", "band"})
        if (layer.sweep(kind)) filters.emplace_back(kind, layer, rate);

    const float seconds = std::min({envelope.seconds(), source->seconds(), 20.f});
    const Sweep* level = layer.sweep("level");
    const float shake = tau * layer.get("tremolo", 0, 0), shakeDepth = layer.get("tremolo", 1, 0), drive = layer.get("drive", 0, 0);
    std::vector<float> samples(size_t(seconds * rate) / blockFrames * blockFrames + blockFrames);
    float before = 0;
    for (size_t start = 0; start < samples.size(); start += blockFrames) {
        const float time = float(start) / rate, hz = hzAt(time);
        std::span<float> block(&samples[start], blockFrames);
        source->fill(block, hz);
        if (drive)
            for (float& sample : block) sample = std::tanh(sample * drive + 0.2f) - std::tanh(0.2f);
        for (Filter& filter : filters) filter.run(block, time, note.seconds, hz);
        const float end = time + float(blockFrames) / rate;
        float loudness = envelope.at(end) * (level ? level->at(end, note.seconds) : 1);
        if (shake > 0) loudness *= 1 - shakeDepth * (0.5f + 0.5f * std::sin(shake * end));
        if (start + blockFrames >= samples.size()) loudness = 0;
        for (int i = 0; i < blockFrames; ++i) block[i] *= before + (loudness - before) * float(i + 1) / blockFrames;
        before = loudness;
    }
    return samples;
}

void play(const Note& note, int rate, uint32_t seed, Stereo& out, Stereo& room) {
    for (const Layer& layer : note.instrument->layers) {
        const std::vector<float> samples = sound(layer, note, rate, Random(seed++));
        const size_t start = size_t(std::lround((note.at + layer.get("delay", 0, 0)) * rate));
        if (out.size() < start + samples.size()) {
            out.resize(start + samples.size());
            room.resize(start + samples.size());
        }
        const float pan = std::clamp(note.pan + layer.get("pan", 0, 0), -1.f, 1.f);
        const float level = note.level * note.instrument->gain;
        const float left = level * std::cos(tau / 8 * (1 + pan)), right = level * std::sin(tau / 8 * (1 + pan));
        for (size_t i = 0; i < samples.size(); ++i) {
            out.left[start + i] += samples[i] * left;
            out.right[start + i] += samples[i] * right;
            room.left[start + i] += samples[i] * left * note.room;
            room.right[start + i] += samples[i] * right * note.room;
        }
    }
}
