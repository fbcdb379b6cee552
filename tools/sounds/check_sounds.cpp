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

namespace {

constexpr uintmax_t mostMusicBytes = 5 << 19;  // of one tune

struct Heard {
    int rate = 0;
    Stereo sound;
    size_t size() const { return sound.size(); }
};

Heard listenToTune(const std::filesystem::path& file) {
    const engine::Recording tune = engine::readMusic(file);
    Heard heard{.rate = tune.rate, .sound = {}};
    heard.sound.resize(size_t(tune.frames()));
    for (size_t i = 0; i < heard.size(); ++i) {
        heard.sound.left[i] = float(tune.samples[2 * i]) / 32768;
        heard.sound.right[i] = float(tune.samples[2 * i + 1]) / 32768;
    }
    return heard;
}

Heard listen(const std::filesystem::path& file) {
    if (file.extension() == ".ogg") return listenToTune(file);
    SDL_AudioSpec spec;
    Uint8* bytes = nullptr;
    Uint32 size = 0;
    SDL_SetHint(SDL_HINT_WAVE_FACT_CHUNK, "truncate");
    if (!SDL_LoadWAV(file.c_str(), &spec, &bytes, &size)) throw std::runtime_error(SDL_GetError());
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
    const size_t n = wave.size();
    return std::abs(wave[i % n] - 2 * wave[(i + n - 1) % n] + wave[(i + n - 2) % n]);
}

// A loop clicks when its seam jumps more than the music around it does.
bool seamClicks(const std::vector<float>& wave, int rate) {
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

std::vector<std::string> faultsOf(const Clip& clip, const Heard& heard) {
    const bool music = clip.loopSeconds > 0;
    std::vector<std::string> faults = clip.doubtful;
    if (music && clip.newSeconds < 40)
        faults.push_back("its melody says something new for only " + std::to_string(int(clip.newSeconds)) + " s");
    for (const auto* wave : {&heard.sound.left, &heard.sound.right}) {
        float peak = 0, sum = 0;
        for (float x : *wave) peak = std::max(peak, std::abs(x)), sum += x;
        if (peak > 0.98f) faults.push_back("it is cut off at the loudest places");
        if (std::abs(sum) / float(wave->size()) > 0.002f) faults.push_back("its wave is not centred");
        if (!music && std::abs(wave->front()) > 0.01f) faults.push_back("it begins with a click");
        if (!music && std::abs(wave->back()) > 0.01f) faults.push_back("it ends with a click");
        if (music && seamClicks(*wave, heard.rate)) faults.push_back("it clicks where it starts again");
        const Silence silence = silenceIn(*wave, heard.rate);
        if (silence.before > 0.03f && !music) faults.push_back("it comes late");
        if (silence.longest > 0.4f) faults.push_back("it has a hole");
    }
    const float loud = loudness(heard.sound.left, heard.sound.right, heard.rate, music);
    if (std::abs(loud - clip.loudness) > 2)
        faults.push_back("it has " + std::to_string(int(std::lround(loud))) + " LUFS, unlike its kind");
    std::ranges::sort(faults);
    faults.erase(std::ranges::unique(faults).begin(), faults.end());
    return faults;
}

// --- Pictures

void paint(const Heard& heard, const std::filesystem::path& file) {
    const int width = std::clamp(int(float(heard.size()) / float(heard.rate) * 150), 200, 1600), height = 300;
    const size_t window = 4096;
    std::vector<float> both(heard.size());
    for (size_t i = 0; i < both.size(); ++i) both[i] = heard.sound.left[i] + heard.sound.right[i];
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
    for (int x = 0; x < width; ++x) {
        const auto tones = spectrum(both, heard.size() * size_t(x) / size_t(width), window);
        for (int y = 0; y < height; ++y) {
            const float hz = 14000 * std::pow(50 / 14000.f, float(y) / float(height));
            const float level =
                10 * std::log10(tones[size_t(hz * window / float(heard.rate))] + 1e-14f);
            const float light = std::clamp((level + 100) / 80, 0.f, 1.f);
            Uint8* pixel = static_cast<Uint8*>(picture->pixels) + y * picture->pitch + x * 3;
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
    const std::filesystem::path assets = arguments[1];
    std::vector<std::filesystem::path> scores;
    for (const std::filesystem::path& file : std::filesystem::recursive_directory_iterator(assets)) {
        const auto name = file.filename(), folder = file.parent_path();
        if (name == "tune.txt" || name == "sounds.txt" || folder == assets / "scores/effects" ||
            folder == assets / "scores/music")
            scores.push_back(file);
    }
    for (const Clip& clip : readScores(assets / "scores", scores).clips) {
        const auto file = folder / (clip.name + (clip.loopSeconds > 0 ? ".ogg" : ".wav"));
        const Heard heard = listen(file);
        for (const std::string& fault : faultsOf(clip, heard)) {
            std::cerr << clip.name << ": " << fault << '\n';
            good = false;
        }
        if (file_size(file) > mostMusicBytes) {
            std::cerr << clip.name << ": takes more than " << mostMusicBytes / 1024 << " kB\n";
            good = false;
        }
        if (count > 3) {
            std::filesystem::create_directories(arguments[3]);
            paint(heard, std::filesystem::path(arguments[3]) / (clip.name + ".png"));
        }
    }
    return good ? 0 : 1;
} catch (const std::exception& problem) {
    std::cerr << problem.what() << '\n';
    return 1;
}
