// Plays the scores and keeps the recordings: make-sounds SCORES FOLDER FILE..., with the instruments under SCORES.
// The build runs it for each score that has changed.
#include <algorithm>
#include <atomic>
#include <iostream>
#include <mutex>
#include <thread>

#include "ogg.h"
#include "studio.h"

static void recordAll(const Scores& scores, const std::filesystem::path& folder) {
    std::atomic<size_t> next = 0;
    std::mutex mutex;
    std::string problem;
    auto work = [&] {
        for (size_t i; (i = next++) < scores.clips.size();) try {
                const Clip& clip = scores.clips[i];
                if (clip.loopSeconds > 0)
                    writeOgg(folder / (clip.name + ".ogg"), record(clip));
                else
                    writeWav(folder / (clip.name + ".wav"), record(clip));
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
    balance(scores.instruments);
    // The long ones first, so that none is left over at the end.
    std::ranges::sort(scores.clips, std::greater{}, [](const Clip& clip) { return clip.notes.size(); });
    std::filesystem::create_directories(arguments[2]);
    recordAll(scores, arguments[2]);
} catch (const std::exception& problem) {
    std::cerr << problem.what() << '\n';
    return 1;
}
