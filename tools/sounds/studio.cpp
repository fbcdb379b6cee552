/*
 * Renders clips to finished recordings. Notes are played into a dry sound and, beside it, a feed
 * for the room; the feed is smeared, turned into echoes and mixed back, then rumble is cut and the
 * level set. Loops are folded onto their own length and their filters warmed up with the loop's
 * end, while other sounds become mono and are trimmed. Balancing has to come before recording,
 * because a note reads its instrument's gain as it is played.
 */
#include "studio.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <set>

#include "loudness.h"

namespace {

// What goes in comes out some time later.
class Delay {
  public:
    Delay(float seconds, int rate) : samples_(size_t(seconds * float(rate))) {}
    // Call this before in() for the same frame: the place read here is the one overwritten next,
    // so a sample returns after samples_.size() steps.
    float out() const { return samples_[place_]; }
    void in(float sample) {
        samples_[place_] = sample;
        if (++place_ == samples_.size()) place_ = 0;
    }

  private:
    std::vector<float> samples_;
    size_t place_ = 0;
};

// Echoes that run through eight delays of unlike length, mix with each other each time round, and lose their
// brightness.
class Room {
  public:
    Room(float seconds, int rate) {
        for (float length : {0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0617f, 0.0677f, 0.0719f}) {
            // Spreads a fall of 60 dB over `seconds`: a delay of 0.0297 s in a room of 0.5 s keeps
            // 10^-0.178, about 0.66, per round.
            keep_[lines_.size()] = std::pow(10.f, -3 * length / seconds);
            lines_.emplace_back(length, rate);
        }
        dull_ = std::exp(-2 * std::numbers::pi_v<float> * 5000 / float(rate));
    }
    void run(float& left, float& right) {
        std::array<float, 8> heard;
        for (size_t i = 0; i < 8; ++i) {
            const float echo = lines_[i].out();
            // A low pass inside the loop, so high tones lose more with each round.
            soft_[i] = echo + (soft_[i] - echo) * dull_;
            heard[i] = soft_[i] * keep_[i];
        }
        std::array<float, 8> mixed = heard;
        // Three passes of sums and differences bring each line into all eight. They raise the
        // energy eightfold, which 0.35355, one over the root of 8, undoes below, so the mixing
        // itself makes the echoes neither grow nor fade.
        for (size_t half = 1; half < 8; half *= 2)
            for (size_t i = 0; i < 8; ++i)
                if (!(i & half)) {
                    const float a = mixed[i], b = mixed[i | half];
                    mixed[i] = a + b, mixed[i | half] = a - b;
                }
        // Has to come before left and right are overwritten with the echoes.
        for (size_t i = 0; i < 8; ++i) lines_[i].in(mixed[i] * 0.35355f + (i % 2 ? right : left));
        left = heard[0] + heard[2] - heard[4] + heard[6];
        right = heard[1] - heard[3] + heard[5] + heard[7];
    }

  private:
    std::vector<Delay> lines_;
    std::array<float, 8> keep_, soft_{};
    float dull_;
};

// Smears a click into a short cloud, so that the room's first echoes are not heard one by one.
class Smear {
  public:
    Smear(std::array<float, 4> seconds, int rate) {
        for (float length : seconds) lines_.emplace_back(length, rate);
    }
    float run(float x) {
        for (Delay& line : lines_) {
            // An all-pass: the same 0.62 is fed back and taken off going forward, so tones keep
            // their strength and only their timing spreads.
            const float old = line.out(), in = x + 0.62f * old;
            x = old - 0.62f * in;
            line.in(in);
        }
        return x;
    }

  private:
    std::vector<Delay> lines_;
};

// Takes out what is too low to hear, so that the wave stays around zero.
class LowCut {
  public:
    explicit LowCut(int rate) : keep_(std::exp(-2 * std::numbers::pi_v<float> * 30 / float(rate))) {}
    // mean_ follows what lies below about 30 Hz, and the rest is returned.
    float run(float x) { return x - (mean_ = x + (mean_ - x) * keep_); }

  private:
    float keep_, mean_ = 0;
};

void forEachFrame(Stereo& sound, auto change) {
    for (size_t i = 0; i < sound.size(); ++i) change(sound.left[i], sound.right[i]);
}

// A loop starts in a room, and in filters, that still hold the end of its last round.
void hearEnd(const Stereo& loop, size_t frames, auto listen) {
    // Listens on copies, so the loop stays as it is and only the state behind `listen` changes. A
    // loop shorter than `frames` is heard once, whole.
    for (size_t i = loop.size() - std::min(frames, loop.size()); i < loop.size(); ++i) {
        float left = loop.left[i], right = loop.right[i];
        listen(left, right);
    }
}

// What rings on after the end of a loop is heard over its beginning.
void wrap(Stereo& sound, size_t frames) {
    // The modulo lets a tail longer than the loop run round more than once: with 100 frames, 250
    // lands on 50.
    for (auto* channel : {&sound.left, &sound.right})
        for (size_t i = frames; i < channel->size(); ++i) (*channel)[i % frames] += (*channel)[i];
    sound.resize(frames);
}

// Ends when nothing is left to hear, gently.
void trim(Stereo& sound, int rate) {
    float peak = 0;
    forEachFrame(sound, [&](float l, float r) { peak = std::max({peak, std::abs(l), std::abs(r)}); });
    // 0.003 of the peak is about 50 dB down. A silent sound is not shortened, as nothing lies
    // below a limit of zero.
    size_t end = sound.size();
    while (end > 1 && std::max(std::abs(sound.left[end - 1]), std::abs(sound.right[end - 1])) < peak * 0.003f) --end;
    sound.resize(end);
    const size_t fade = std::min(end, size_t(rate) / 50);
    for (size_t i = 0; i < fade; ++i) {
        const float share = float(i) / float(fade);
        sound.left[end - 1 - i] *= share;
        sound.right[end - 1 - i] *= share;
    }
}

}  // namespace

void balance(Scores& scores) {
    const int rate = 32000;
    std::set<const Instrument*> played;
    for (const Clip& clip : scores.clips)
        for (const Note& note : clip.notes) played.insert(note.instrument);
    for (auto& [name, instrument] : scores.instruments) {
        if (!played.contains(&instrument)) continue;
        Stereo sound, echo;
        play({.instrument = &instrument, .seconds = 0.4f, .pitch = 67, .from = 67, .level = 0.8f}, rate, 1, sound,
             echo);
        // A note measured at -26 gives 10^(6/20), about 2. The gain in force while measuring is
        // part of that sound and is replaced, not multiplied, so this counts on a gain of 1
        // beforehand.
        instrument.gain = std::pow(10.f, (-20 - loudness(sound.left, sound.right, rate, false)) / 20);
    }
}

Recorded record(const Clip& clip) {
    const bool music = clip.loopSeconds > 0;
    Recorded recorded{.sound = {}, .rate = 44100, .mono = !music};
    Stereo &sound = recorded.sound, echo;
    const int rate = recorded.rate;
    const size_t frames = size_t(std::lround(clip.loopSeconds * rate)), tail = size_t(clip.roomSeconds * float(rate));
    for (auto* channel : {&sound.left, &sound.right, &echo.left, &echo.right})
        channel->reserve(frames + size_t(longestNote * rate) + tail);
    uint32_t seed = uint32_t(std::hash<std::string>{}(clip.name));
    // Steps of 16 leave a seed for each of up to 16 layers before the next note's seeds begin.
    for (const Note& note : clip.notes) play(note, rate, seed += 16, sound, echo);

    sound.resize(sound.size() + tail);
    echo.resize(sound.size());
    if (music) {
        wrap(sound, frames);
        wrap(echo, frames);
    }
    Room room(clip.roomSeconds, rate);
    Smear leftSmear({.0043f, .0071f, .0113f, .0167f}, rate), rightSmear({.0047f, .0067f, .0121f, .0157f}, rate);
    auto enter = [&](float& l, float& r) { l = leftSmear.run(l), r = rightSmear.run(r), room.run(l, r); };
    // Twice the room's length, after which older echoes would have fallen by 120 dB.
    if (music) hearEnd(echo, 2 * tail, enter);
    forEachFrame(echo, enter);
    for (size_t i = 0; i < sound.size(); ++i) {
        sound.left[i] += echo.left[i] * clip.roomLevel;
        sound.right[i] += echo.right[i] * clip.roomLevel;
    }
    LowCut left(rate), right(rate);
    auto cut = [&](float& l, float& r) { l = left.run(l), r = right.run(r); };
    if (music) hearEnd(sound, size_t(rate), cut);
    forEachFrame(sound, cut);
    if (recorded.mono) forEachFrame(sound, [](float& l, float& r) { l = r = (l + r) / 2; });
    // A loop must keep its exact length, or its end would no longer meet its start.
    if (!music) trim(sound, rate);

    float peak = 0;
    forEachFrame(sound, [&](float l, float r) { peak = std::max({peak, std::abs(l), std::abs(r)}); });
    if (peak == 0) throw std::runtime_error(clip.name + " is silent");
    const float wanted = std::pow(10.f, (clip.loudness - loudness(sound.left, sound.right, rate, music)) / 20);
    // Peaks stay within 0.9 even if the clip then ends up softer than asked: a wanted gain of 3.16
    // with a peak of 0.5 becomes 1.8.
    const float gain = std::min(wanted, 0.9f / peak);
    forEachFrame(sound, [&](float& l, float& r) { l *= gain, r *= gain; });
    return recorded;
}
