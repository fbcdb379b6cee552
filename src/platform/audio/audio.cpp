/*
 * Turns clip names into recordings and hands them to one shared mixer. AudioSource::play() gets a
 * wav or an already loaded clip through find() at once; a packed one that is not in memory starts
 * as an empty voice, which giveSoon() fills when a background read is done. From then on the
 * source reaches its sound through the voice number. With a device the audio callback pulls sound
 * from the mixer; without one Audio::step() moves the clips along by frames.
 */
#include "platform/audio/audio.h"

#include <SDL.h>

#include <atomic>
#include <filesystem>
#include <map>

#include "platform/audio/internal/music_file.h"
#include "platform/background.h"
#include "platform/log.h"

namespace engine {

// Never destroyed: the audio thread may outlive whatever ends the program.
static Mixer& mixer = *new Mixer;
static std::atomic<SDL_AudioDeviceID> device = 0;  // files are read in the background, too
static int deviceRate = 0;
static std::vector<std::string> begunClips;

// --- Recordings

static std::string fileOf(std::string_view clip) {
    static const std::string folder = [] {
        char* beside = SDL_GetBasePath();
        std::string path = std::string(beside ? beside : "") + "assets_made/sound/";
        SDL_free(beside);
        return path;
    }();
    const std::string file = folder + std::string(clip);
    return std::filesystem::exists(file + ".ogg") ? file + ".ogg" : file + ".wav";
}

namespace {
struct Reading {
    std::shared_ptr<const Recording> recording;
    std::string problem;
};
// Holds the recording weakly, so that knowing a clip does not keep its samples in memory; missing
// stops a failed file from being read and logged again at each play.
struct Known {
    std::weak_ptr<const Recording> recording;
    bool missing = false;
};
}  // namespace

// A loop must not run on to the end of its last block. Set before there are threads, which may only read hints.
[[maybe_unused]] static const auto exactEnds = SDL_SetHint(SDL_HINT_WAVE_FACT_CHUNK, "truncate");

static Reading readTune(const std::string& file) try {
    return {std::make_shared<Recording>(readMusic(file, device != 0)), ""};
} catch (const std::exception& problem) { return {nullptr, file + ": " + problem.what()}; }

// Runs on a background thread for giveSoon(), so it stays away from known(), whose map has no
// lock; failures go back as text for note() to log.
static Reading read(const std::string& file) {
    if (file.ends_with(".ogg")) return readTune(file);
    SDL_AudioSpec spec;
    Uint8* bytes = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV(file.c_str(), &spec, &bytes, &size)) return {nullptr, SDL_GetError()};
    std::unique_ptr<Uint8, void (*)(Uint8*)> owned(bytes, SDL_FreeWAV);
    if (spec.format != AUDIO_S16SYS || spec.channels > 2)
        return {nullptr, file + " does not have 16 bits and at most two channels"};
    auto* samples = reinterpret_cast<const int16_t*>(bytes);
    // The size is in bytes: 96000 of them are 48000 samples. They are copied here, before owned
    // frees the buffer.
    return {std::make_shared<Recording>(Recording{spec.channels, spec.freq, {samples, samples + size / 2}}), ""};
}

static Known& known(std::string_view clip) {
    static std::map<std::string, Known, std::less<>> all;
    return all[std::string(clip)];
}

// The effects that were heard last stay in memory: those of a kitchen and the map, but not of all kitchens. Music,
// which takes megabytes, stays only while it plays.
static void keepAtHand(const std::shared_ptr<const Recording>& recording) {
    constexpr size_t mostSamples = 4'000'000;
    static std::vector<std::shared_ptr<const Recording>> effects;  // the latest first
    if (recording->seconds() >= 20) return;
    std::erase(effects, recording);
    effects.insert(effects.begin(), recording);
    size_t samples = 0;
    for (auto& effect : effects) samples += effect->samples.size();
    // The oldest go first: five effects of 1,000,000 samples each lose the last one, and the
    // remaining 4,000,000 may stay.
    for (; samples > mostSamples; effects.pop_back()) samples -= effects.back()->samples.size();
}

static std::shared_ptr<const Recording> note(std::string_view clip, const Reading& reading) {
    if (!reading.recording) logError("no sound '" + std::string(clip) + "': " + reading.problem);
    Known& it = known(clip);
    it.missing = !reading.recording;
    it.recording = reading.recording;
    if (reading.recording) keepAtHand(reading.recording);
    return reading.recording;
}

static std::shared_ptr<const Recording> find(std::string_view clip) {
    auto recording = known(clip).recording.lock();
    if (!recording) return known(clip).missing ? nullptr : note(clip, read(fileOf(clip)));
    keepAtHand(recording);
    return recording;
}

// What is long is packed, and would hold the game up while it is unpacked.
static bool takesLong(std::string_view clip) {
    // A clip known to be missing counts as quick, so that play() gets its null from find() and
    // gives up.
    return fileOf(clip).ends_with(".ogg") && !known(clip).missing && known(clip).recording.expired();
}

static Task<> giveSoon(int voice, std::string clip) {
    Reading reading = co_await arrival(std::async(std::launch::async, read, fileOf(clip)).share());
    // If the source was stopped meanwhile, the voice is no longer found and give() does nothing; a
    // failed read gives null, which ends the voice.
    mixer.give(voice, note(clip, reading));
}

// --- Sources

void AudioSource::play(float fromSecond) {
    // Comes first, so the previous clip ends even when the new one is missing or the source is not
    // running.
    stop();
    if (!running()) return;
    bool later = takesLong(clip);
    auto recording = later ? nullptr : find(clip);
    if (!recording && !later) return;
    voice_ = mixer.start(std::move(recording), volume_, pitch_, loop, fromSecond);
    if (later) giveSoon(voice_, clip);
    if (begunClips.size() < 10000) begunClips.push_back(clip);  // outside tests nobody takes them
}

// Before the first play() voice_ is 0, a number the mixer never hands out, so these calls find
// nothing.
void AudioSource::stop(float seconds) { mixer.stop(voice_, seconds); }
void AudioSource::pause(bool paused) { mixer.pause(voice_, paused); }
bool AudioSource::playing() const { return mixer.playing(voice_); }
bool AudioSource::idle() const { return mixer.idle(voice_); }
float AudioSource::second() const { return mixer.second(voice_); }
void AudioSource::onDisable() { stop(); }

void AudioSource::fadeTo(float volume, float seconds) {
    volume_ = std::clamp(volume, 0.f, 1.f);
    mixer.fade(voice_, volume_, seconds);
}

void AudioSource::setPitch(float pitch) {
    pitch_ = std::max(pitch, 0.01f);
    mixer.setPitch(voice_, pitch_);
}

// --- Everything

void Audio::open() {
    if (device) return;
    SDL_AudioSpec wanted{}, got;
    wanted.freq = 48000;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;  // a tap is heard within about 20 ms
    wanted.callback = [](void*, Uint8* bytes, int size) {
        mixer.mix({reinterpret_cast<float*>(bytes), size_t(size) / sizeof(float)}, deviceRate);
    };
    // Only the rate may differ from what was wanted, since mix() writes stereo floats.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        device = SDL_OpenAudioDevice(nullptr, 0, &wanted, &got, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE);
    if (!device) return logWarning(std::string("there will be no sound: ") + SDL_GetError());
    // Set while the device is still paused, as it is after opening, because mix() divides by this
    // rate.
    deviceRate = got.freq;
    SDL_PauseAudioDevice(device, 0);
}

void Audio::close() {
    if (!device) return;
    SDL_CloseAudioDevice(device.exchange(0));
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Audio::step() {
    if (!device) mixer.skip(frameSeconds);
}

float Audio::length(std::string_view clip) {
    // Reads the whole clip on the spot if it is not in memory, packed music included.
    auto recording = find(clip);
    return recording ? recording->seconds() : 0;
}

void Audio::setVolume(float volume) { mixer.setVolume(std::clamp(volume, 0.f, 1.f)); }
void Audio::pauseAll(bool paused) { mixer.pauseAll(paused); }
std::vector<std::string> Audio::begun() { return std::exchange(begunClips, {}); }

}  // namespace engine
