// Plays the scores and keeps the recordings: make-sounds SCORES FOLDER FILE..., with the instruments under SCORES.
// The build runs it for each score that has changed.
#include <algorithm>
#include <atomic>
#include <iostream>
#include <mutex>
#include <thread>

#include "ogg.h"
#include "platform/audio/internal/music_file.h"
#include "spectrum.h"
#include "studio.h"

// How often the noise of packing has more than half the music's power between 4 and 12 kHz, where the ear finds it
// first.
static float hiss(const Recorded& recorded, const engine::Recording& packed) {
    const std::vector<float>& wave = recorded.sound.left;
    std::vector<float> noise(spectrumWindow);
    int drowned = 0, moments = 0;
    for (size_t start = 0; start + spectrumWindow <= wave.size(); start += 4 * spectrumWindow, ++moments) {
        for (size_t i = 0; i < spectrumWindow; ++i)
            noise[i] = float(packed.samples[2 * (start + i)]) / 32767 - wave[start + i];
        auto loud = [&](std::span<const float> moment) {
            return power(spectrum(moment, spectrumWindow / 2), recorded.rate, 4000, 12000);
        };
        drowned += loud(noise) > std::max(loud(std::span(wave).subspan(start, spectrumWindow)) / 2, 1e-10f);
    }
    return float(drowned) / float(moments);
}

// As small as it may be: what rattles and jingles needs more room than a flute.
static void writeTune(const std::filesystem::path& file, const Recorded& recorded) {
    for (float quality : {.4f, .45f, .5f, .6f}) {
        writeOgg(file, recorded, true, quality);
        if (hiss(recorded, engine::readMusic(file)) <= 0.03f) return;
    }
    throw std::runtime_error(file.stem().string() + " hisses, however it is packed");
}

static void recordAll(const Scores& scores, const std::filesystem::path& folder) {
    std::atomic<size_t> next = 0;
    std::mutex mutex;
    std::string problem;
    auto work = [&] {
        for (size_t i; (i = next++) < scores.clips.size();) try {
                const Clip& clip = scores.clips[i];
                const auto ogg = folder / (clip.name + ".ogg"), wav = folder / (clip.name + ".wav");
                const Recorded recorded = record(clip);
                if (clip.loopSeconds > 0)
                    writeTune(ogg, recorded);
                else if (recorded.sound.size() > 4 * size_t(recorded.rate))  // a short one must be at hand at once
                    writeOgg(ogg, recorded, false, 0.1f);
                else
                    writeWav(wav, recorded);
            } catch (const std::exception& error) {
                std::lock_guard lock(mutex);
                problem = error.what();
            }
    };
    {
        std::vector<std::jthread> hands;
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) hands.emplace_back(work);
    }
    if (!problem.empty()) throw std::runtime_error(problem);
}

int main(int count, char** arguments) try {
    if (count < 4) throw std::runtime_error("usage: make-sounds SCORES FOLDER FILE...");
    Scores scores = readScores(arguments[1], {arguments + 3, arguments + count});
    balance(scores);
    // The long ones first, so that none is left over at the end.
    std::ranges::sort(scores.clips, std::greater{}, [](const Clip& clip) { return clip.notes.size(); });
    std::filesystem::create_directories(arguments[2]);
    recordAll(scores, arguments[2]);
} catch (const std::exception& problem) {
    std::cerr << problem.what() << '\n';
    return 1;
}
