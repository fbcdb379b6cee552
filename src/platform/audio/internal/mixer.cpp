/*
 * Mixes the playing voices into stereo floats and keeps their volumes gliding. The game adds a
 * voice with start() and later reaches it by number through find(); mix() lets add() read each
 * one, move it on and mark it ended, and the next start() clears the ended ones away. One mutex
 * guards it all, so find() needs it held, and its pointer is good only until it is released.
 * Loudness is the product of four glides: a voice's volume and presence, and the mixer's own two.
 */
#include "platform/audio/internal/mixer.h"

#include <algorithm>
#include <cmath>

namespace engine {

static constexpr float softCut = 0.006f;  // seconds: too short to hear as a fade, long enough not to click
static constexpr float restFade = 0.3f;   // for a pause

void Mixer::Glide::start(float to, float seconds) {
    goal = to;
    // A pause from 1 to 0 in 0.3 s goes at 3.33 per second; a time of 0 counts as 0.006 s, or 288
    // frames at 48000.
    perSecond = std::abs(goal - now) / std::max(seconds, softCut);
}

float Mixer::Glide::step(float seconds) {
    float most = perSecond * seconds;
    // The clamp keeps it from overshooting and lands it on exactly 0, which add() and mix() test
    // for.
    return now += std::clamp(goal - now, -most, most);
}

void Mixer::Voice::take(std::shared_ptr<const Recording> one) {
    recording = std::move(one);
    // An empty recording ends here, as there is no length for fmod() to wrap by. Second 12 of a
    // clip of 10 s becomes second 2.
    ended = !recording || recording->frames() == 0;
    if (!ended) at = std::fmod(double(from) * recording->rate, recording->frames());
}

void Mixer::Voice::advance(double frames) {
    at += frames;
    if (at < recording->frames()) return;
    // The overshoot is kept, so a loop stays in time: 1000.5 of 1000 frames goes on at 0.5.
    if (loop)
        at = std::fmod(at, recording->frames());
    else
        ended = true;
}

// A smooth curve through the four samples around the place.
float Mixer::Voice::read(int channel) const {
    const int count = recording->frames(), first = int(at);
    auto sample = [&](int frame) -> float {
        if (loop)
            frame = (frame + count) % count;
        else if (frame < 0 || frame >= count)
            return 0;
        return recording->silence ? 0 : recording->samples[size_t(frame) * recording->channels + channel];
    };
    const float a = sample(first - 1), b = sample(first), c = sample(first + 1), d = sample(first + 2);
    const float t = float(at - first);
    // Gives b at t = 0 and would reach c at t = 1, so neighbouring stretches join; 32768 brings 16
    // bits to between -1 and 1.
    return (b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)))) / 32768;
}

int Mixer::start(std::shared_ptr<const Recording> recording, float volume, float pitch, bool loop, float fromSecond) {
    std::lock_guard lock(mutex_);
    std::erase_if(voices_,
                  [](const Voice& v) { return v.ended; });  // here, so that the audio thread never frees memory
    Voice& voice = voices_.emplace_back(Voice{++last_, nullptr, pitch, loop});
    voice.volume = {volume, volume};
    voice.from = fromSecond;
    if (fromSecond > 0) voice.presence.now = 0, voice.presence.start(1, 1);
    if (recording) voice.take(std::move(recording));
    return last_;
}

void Mixer::give(int voice, std::shared_ptr<const Recording> recording) {
    std::lock_guard lock(mutex_);
    if (Voice* v = find(voice)) v->take(std::move(recording));
}

Mixer::Voice* Mixer::find(int id) {
    auto found = std::ranges::find_if(voices_, [&](const Voice& v) { return v.id == id && !v.ended && !v.stopping; });
    return found == voices_.end() ? nullptr : &*found;
}

void Mixer::stop(int voice, float seconds) {
    std::lock_guard lock(mutex_);
    if (Voice* v = find(voice)) {
        v->stopping = true;
        // mix() passes over a voice without a recording, so its fade would never run out; it ends
        // at once.
        v->ended = !v->recording;
        v->presence.start(0, seconds);
    }
}

void Mixer::pause(int voice, bool paused) {
    std::lock_guard lock(mutex_);
    if (Voice* v = find(voice)) {
        v->paused = paused;
        v->presence.start(paused ? 0 : 1, restFade);
    }
}

void Mixer::fade(int voice, float volume, float seconds) {
    std::lock_guard lock(mutex_);
    if (Voice* v = find(voice)) v->volume.start(volume, seconds);
}

void Mixer::setPitch(int voice, float pitch) {
    std::lock_guard lock(mutex_);
    if (Voice* v = find(voice)) v->pitch = pitch;
}

bool Mixer::playing(int voice) const {
    std::lock_guard lock(mutex_);
    const Voice* v = const_cast<Mixer*>(this)->find(voice);
    return v && !v->paused;
}

bool Mixer::idle(int voice) const {
    std::lock_guard lock(mutex_);
    return !const_cast<Mixer*>(this)->find(voice);
}

float Mixer::second(int voice) const {
    std::lock_guard lock(mutex_);
    const Voice* v = const_cast<Mixer*>(this)->find(voice);
    return !v ? 0 : v->recording ? float(v->at / v->recording->rate) : v->from;
}

void Mixer::setVolume(float volume) {
    std::lock_guard lock(mutex_);
    volume_.start(volume, 0);
}

void Mixer::pauseAll(bool paused) {
    std::lock_guard lock(mutex_);
    presence_.start(paused ? 0 : 1, restFade);
}

void Mixer::add(Voice& voice, std::span<float> stereo, int rate) {
    // A recording at 44100 on a device at 48000 moves 0.91875 frames for each one played at pitch
    // 1.
    const double step = double(voice.pitch) * voice.recording->rate / rate;
    for (size_t i = 0; i < stereo.size() && !voice.ended; i += 2) {
        const float presence = voice.presence.step(1.f / rate);
        if (presence == 0 && voice.presence.goal == 0) {
            // Silent now: a stopped voice is over, a paused one keeps its place for later.
            voice.ended = voice.stopping;
            return;
        }
        const float loudness = voice.volume.step(1.f / rate) * presence;
        stereo[i] += voice.read(0) * loudness;
        stereo[i + 1] += voice.read(voice.recording->channels - 1) * loudness;
        voice.advance(step);
    }
}

// Many sounds at once may add up to more than the device can play: the loudest peaks are rounded off.
static float rounded(float x) {
    const float most = 0.8f, over = std::abs(x) - most;
    // A peak of 1 becomes 0.8 + 0.2 * tanh(1), about 0.95, and no sum gets past 1.
    return over <= 0 ? x : std::copysign(most + (1 - most) * std::tanh(over / (1 - most)), x);
}

void Mixer::mix(std::span<float> stereo, int rate) {
    std::lock_guard lock(mutex_);
    std::ranges::fill(stereo, 0.f);
    // Once the pause has faded out no voice advances, so they go on later from where they were.
    if (presence_.now == 0 && presence_.goal == 0) return;
    for (Voice& voice : voices_)
        if (voice.recording) add(voice, stereo, rate);
    for (size_t i = 0; i < stereo.size(); i += 2) {
        const float loudness = volume_.step(1.f / rate) * presence_.step(1.f / rate);
        stereo[i] = rounded(stereo[i] * loudness);
        stereo[i + 1] = rounded(stereo[i + 1] * loudness);
    }
}

void Mixer::skip(float seconds) {
    std::lock_guard lock(mutex_);
    if (presence_.goal == 0) return;
    for (Voice& voice : voices_) {
        // Nobody hears the fade, so it is left out.
        if (voice.stopping) voice.ended = true;
        if (voice.recording && !voice.ended && !voice.paused)
            voice.advance(double(seconds) * voice.pitch * voice.recording->rate);
    }
}

}  // namespace engine
