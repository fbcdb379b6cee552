// Listens to every recording as the game will hear it, and tells what is wrong: check-sounds ASSETS FOLDER [PICTURES].
// With a third argument it leaves a picture of each sound there: its tones from 50 Hz to 14 kHz, low to high, over
// time.
#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <iostream>

#include "loudness.h"
#include "platform/audio/internal/music_file.h"
#include "score.h"
#include "spectrum.h"
#include "studio.h"

namespace {

constexpr uintmax_t mostBytes = 60'000'000;     // of all files
constexpr size_t mostMusicMemory = 14'000'000;  // bytes, of one tune while it plays

// Samples run from -1 to 1. A recording with one channel has the same wave on both sides.
struct Heard {
    int rate = 0;
    Stereo sound;
    size_t size() const { return sound.size(); }
};

Heard listenToPacked(const std::filesystem::path& file) {
    const engine::Recording tune = engine::readMusic(file);
    Heard heard{.rate = tune.rate, .sound = {}};
    heard.sound.resize(size_t(tune.frames()));
    for (size_t i = 0; i < heard.size(); ++i) {
        heard.sound.left[i] = float(tune.samples[i * tune.channels]) / 32768;
        // The last channel of the frame: in stereo, frame 3 is samples 6 and 7, and with one
        // channel both sides read sample 3.
        heard.sound.right[i] = float(tune.samples[(i + 1) * tune.channels - 1]) / 32768;
    }
    return heard;
}

Heard listen(const std::filesystem::path& file) {
    if (file.extension() == ".ogg") return listenToPacked(file);
    SDL_AudioSpec spec;
    Uint8* bytes = nullptr;
    Uint32 size = 0;
    // Cuts the wave to the length its header names, when it names one. A compressed WAV may fill
    // up its last block, and that padding would be heard as silence at the end.
    SDL_SetHint(SDL_HINT_WAVE_FACT_CHUNK, "truncate");
    if (!SDL_LoadWAV(file.c_str(), &spec, &bytes, &size)) throw std::runtime_error(SDL_GetError());
    // The bytes are taken for 16 bit samples without a look at spec.format, so the recordings must
    // come as such.
    auto* samples = reinterpret_cast<const int16_t*>(bytes);
    Heard heard{.rate = spec.freq, .sound = {}};
    heard.sound.resize(size / 2 / spec.channels);
    for (size_t i = 0; i < heard.size(); ++i) {
        heard.sound.left[i] = float(samples[i * spec.channels]) / 32768;
        heard.sound.right[i] = float(samples[i * spec.channels + spec.channels - 1]) / 32768;
    }
    SDL_FreeWAV(bytes);
    return heard;
}

// How far a wave jumps away from where it was heading, at each sample; `i` counts round the end.
float jump(const std::vector<float>& wave, size_t i) {
    // A straight line gives 0: after .1 and .2 a sample of .3 is no jump, one of .5 is a jump of
    // .2. Adding n before subtracting keeps the unsigned index from falling below 0.
    const size_t n = wave.size();
    return std::abs(wave[i % n] - 2 * wave[(i + n - 1) % n] + wave[(i + n - 2) % n]);
}

// A loop clicks when its seam jumps more than the music around it does.
bool seamClicks(const std::vector<float>& wave, int rate) {
    // The usual jump is the largest within a tenth of a second on either side of the seam. It
    // starts at 2, because jumps 0 and 1 are those that reach across the seam. The small allowance
    // keeps very quiet music from being blamed.
    float usual = 0;
    for (size_t i = 2; i < size_t(rate) / 10; ++i)
        usual = std::max({usual, jump(wave, i), jump(wave, wave.size() - i)});
    return std::max(jump(wave, 0), jump(wave, 1)) > usual + 0.002f;
}

// The longest stretch that nobody would hear, and where the first sound comes.
struct Silence {
    float longest = 0, before = 0;
};
Silence silenceIn(const std::vector<float>& wave, int rate) {
    Silence silence;
    size_t start = 0;
    bool any = false;
    // Runs one step past the end, which counts as a sound and so closes the last stretch. With
    // 1000 samples a second and sounds at 100 and 600 only, `before` is .1 and the longest stretch
    // .499 if the wave ends soon after. In a silent wave both are its whole length.
    for (size_t i = 0; i <= wave.size(); ++i) {
        if (i < wave.size() && std::abs(wave[i]) < 0.002f) continue;
        const float seconds = float(i - start) / float(rate);
        if (!any) silence.before = seconds;
        any = true;
        silence.longest = std::max(silence.longest, seconds);
        start = i + 1;
    }
    return silence;
}

float decibels(float ratio) { return 20 * std::log10(ratio); }

// What a dish sounds like must be heard until it is ready.
bool fallsSilent(const Clip& clip, const Heard& heard) {
    float loudest = 0, quietest = 1;
    // Compares the strength of whole seconds, on the left side only, and a last part of a second
    // is not looked at. Samples beyond the end add nothing, so a recording much shorter than the
    // clip should last is found here too.
    for (int second = 0; second < int(clip.lasts); ++second) {
        double power = 0;
        for (size_t i = size_t(second) * heard.rate; i < size_t(second + 1) * heard.rate; ++i)
            if (i < heard.size()) power += heard.sound.left[i] * heard.sound.left[i] / float(heard.rate);
        loudest = std::max(loudest, float(std::sqrt(power)));
        quietest = std::min(quietest, float(std::sqrt(power)));
    }
    // A twelfth is about 22 dB below the loudest second.
    return quietest < loudest / 12;
}

// How much of a tune lies where the ear is quickest to tire, in dB.
float shrillness(const Heard& heard) {
    float shrill = 0, all = 0;
    // One window in eight is enough for an average and saves most of the work.
    for (size_t at = 0; at < heard.size(); at += 8 * spectrumWindow) {
        const auto tones = spectrum(heard.sound.left, at);
        shrill += power(tones, heard.rate, 2000, 5000);
        all += power(tones, heard.rate, 0, float(heard.rate) / 2);
    }
    return 10 * std::log10(shrill / all);
}

// What keeps a tune from being one that is left on.
std::vector<std::string> shortcomings(const Clip& clip, const Heard& heard) {
    // Begins with the doubts that came along with the clip and adds those that can be measured.
    std::vector<std::string> all = clip.doubtful;
    auto tell = [&](const std::string& what, float figure, const std::string& wanted) {
        all.push_back(what + " " + std::to_string(figure).substr(0, 5) + ", and not " + wanted);
    };
    if (clip.newSeconds < 40) tell("seconds in which its melody says something new:", float(clip.newSeconds), "40");
    if (clip.leadSpread < 1.5f) tell("dB by which the lead's notes differ:", clip.leadSpread, "1.5");
    const float shrill = shrillness(heard);
    // Between a hundredth and a tenth of the whole power, in other words.
    if (shrill < -20 || shrill > -10) tell("dB of it between 2 and 5 kHz:", shrill, "-20 to -10");
    return all;
}

// How evenly a clap's echoes fill the room after a tenth of a second: 1 is like noise, and below .8 one hears a
// flutter.
float echoDensity() {
    const Instrument clap{.layers = {parseLayer("noise decay .001")}};
    // The note keeps only a pointer to the instrument, so `clap` has to live until the recording
    // is made.
    const Clip clip{.name = "clap",
                    .kind = "room",
                    .loopSeconds = 3,
                    .roomLevel = 1,
                    .roomSeconds = 1,
                    .notes = {{.instrument = &clap, .seconds = .001f}}};
    const Recorded heard = record(clip);
    // 40 ms of the room's answer, starting a tenth of a second in, when the clap itself is long
    // over.
    const std::span echoes = std::span(heard.sound.left).subspan(size_t(heard.rate) / 10, size_t(heard.rate) / 25);
    float power = 0;
    for (float x : echoes) power += x * x / float(echoes.size());
    // In even noise about 31.7 % of the samples lie beyond the root of the mean power. Single
    // echoes with gaps between them put their power into few samples, so fewer lie beyond it and
    // the result falls below 1.
    const auto beyond = std::ranges::count_if(echoes, [&](float x) { return x * x > power; });
    return float(beyond) / float(echoes.size()) / 0.317f;  // the share that noise has
}

std::vector<std::string> faultsOf(const Clip& clip, const Heard& heard) {
    const bool music = clip.loopSeconds > 0;
    std::vector<std::string> faults;
    // Two channels of two bytes make 4 bytes a frame, so the limit is 3.5 million frames, about 79
    // seconds at 44,100 Hz.
    if (music && heard.size() * 4 > mostMusicMemory) faults.push_back("it takes more than 14 MB while it plays");
    if (clip.lasts > 0 && fallsSilent(clip, heard)) faults.push_back("it falls silent while the dish still cooks");
    for (const auto* wave : {&heard.sound.left, &heard.sound.right}) {
        float peak = 0, sum = 0;
        for (float x : *wave) peak = std::max(peak, std::abs(x)), sum += x;
        // -9 dB is a peak of about .35. A silent wave gives minus infinity and passes here.
        if (clip.kind == "taps" && decibels(peak) > -9) faults.push_back("it is too loud for what is heard so often");
        if (peak > 0.98f) faults.push_back("it is cut off at the loudest places");
        if (std::abs(sum) / float(wave->size()) > 0.002f) faults.push_back("its wave is not centred");
        // A sound played once must start and end near zero. A tune that loops may do neither, and
        // has its seam examined instead.
        if (!music && std::abs(wave->front()) > 0.01f) faults.push_back("it begins with a click");
        if (!music && std::abs(wave->back()) > 0.01f) faults.push_back("it ends with a click");
        if (music && seamClicks(*wave, heard.rate)) faults.push_back("it clicks where it starts again");
        const Silence silence = silenceIn(*wave, heard.rate);
        if (silence.before > 0.03f && !music) faults.push_back("it comes late");
        // Silence at the start and the end counts as well, for tunes too.
        if (silence.longest > 0.4f) faults.push_back("it has a hole");
    }
    const float loud = loudness(heard.sound.left, heard.sound.right, heard.rate, music);
    if (std::abs(loud - clip.loudness) > 2)
        faults.push_back("it has " + std::to_string(int(std::lround(loud))) + " LUFS, unlike its kind");
    // Both sides of a recording can have the same fault. unique() only drops equal neighbours, so
    // the list has to be sorted first.
    std::ranges::sort(faults);
    faults.erase(std::ranges::unique(faults).begin(), faults.end());
    return faults;
}

// --- Pictures

void paint(const Heard& heard, const std::filesystem::path& file) {
    // 150 pixels a second, so 4 seconds are 600 wide. Anything over about 10.7 seconds is squeezed
    // into 1600.
    const int width = std::clamp(int(float(heard.size()) / float(heard.rate) * 150), 200, 1600), height = 300;
    const size_t window = 4096;
    std::vector<float> both(heard.size());
    for (size_t i = 0; i < both.size(); ++i) both[i] = heard.sound.left[i] + heard.sound.right[i];
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
    for (int x = 0; x < width; ++x) {
        const auto tones = spectrum(both, heard.size() * size_t(x) / size_t(width), window);
        for (int y = 0; y < height; ++y) {
            // Each row down lowers the tone by the same interval: the top is 14 kHz, and the
            // middle, row 150, is about 837 Hz.
            const float hz = 14000 * std::pow(50 / 14000.f, float(y) / float(height));
            // The index is the tone's place in the spectrum: at 44,100 Hz, 837 Hz falls into 77.
            // The rate must be above 28 kHz for the top rows to exist. The tiny addend keeps the
            // logarithm finite in silence.
            const float level = 10 * std::log10(tones[size_t(hz * window / float(heard.rate))] + 1e-14f);
            // -100 dB and less is black, -20 dB and more is full light.
            const float light = std::clamp((level + 100) / 80, 0.f, 1.f);
            // Rows are stepped by pitch and not by width * 3, as a surface may pad them.
            Uint8* pixel = static_cast<Uint8*>(picture->pixels) + y * picture->pitch + x * 3;
            // Blue is strongest at half light and gone at both ends, so colours go from black
            // through purple to yellow.
            pixel[0] = Uint8(255 * light), pixel[1] = Uint8(255 * light * light),
            pixel[2] = Uint8(120 * (1 - light) * light * 4);
        }
    }
    IMG_SavePNG(picture, file.c_str());
    SDL_FreeSurface(picture);
}

}  // namespace

int main(int count, char** arguments) try {
    if (count < 3) throw std::runtime_error("usage: check-sounds ASSETS FOLDER [PICTURES]");
    const std::filesystem::path folder = arguments[2];
    bool good = true;
    // This depends on the room alone and not on any recording, so it is tested once.
    if (const float density = echoDensity(); density < 0.8f) {
        std::cerr << "the room flutters: its echo density is " << density << '\n';
        good = false;
    }
    uintmax_t bytes = 0;
    const std::filesystem::path assets = arguments[1];
    std::vector<std::filesystem::path> scores;
    for (const std::filesystem::path& file : std::filesystem::recursive_directory_iterator(assets)) {
        // This `folder` is the one the file lies in and hides the outer one, which holds the
        // recordings.
        const auto name = file.filename(), folder = file.parent_path();
        if (name == "tune.txt" || name == "sounds.txt" || folder == assets / "scores/effects" ||
            folder == assets / "scores/music")
            scores.push_back(file);
    }
    for (const Clip& clip : readScores(assets / "scores", scores).clips) {
        const auto packed = folder / (clip.name + ".ogg");
        // The packed file wins where both exist, and only the chosen one counts towards the total
        // size.
        const auto file = exists(packed) ? packed : folder / (clip.name + ".wav");
        const Heard heard = listen(file);
        std::vector<std::string> faults = faultsOf(clip, heard);
        if (clip.loopSeconds > 0) {
            const auto more = shortcomings(clip, heard);
            faults.insert(faults.end(), more.begin(), more.end());
        }
        // Faults are told and remembered but stop nothing, so one run lists those of all clips. An
        // exception, such as for a missing recording, ends the run at once.
        for (const std::string& fault : faults) {
            std::cerr << clip.name << ": " << fault << '\n';
            good = false;
        }
        bytes += file_size(file);
        if (count > 3) {
            std::filesystem::create_directories(arguments[3]);
            paint(heard, std::filesystem::path(arguments[3]) / (clip.name + ".png"));
        }
    }
    if (bytes > mostBytes) {
        std::cerr << "all sounds together take " << bytes / 1'000'000 << " MB, and not " << mostBytes / 1'000'000
                  << '\n';
        good = false;
    }
    return good ? 0 : 1;
} catch (const std::exception& problem) {
    std::cerr << problem.what() << '\n';
    return 1;
}
