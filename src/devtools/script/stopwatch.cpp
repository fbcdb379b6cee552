// The word for measuring what a player waits for. While the stopwatch runs the game goes as it does in a window: sixty
// steps a second, drawn when there is time for it, and never waiting for its threads.
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <thread>

#include "devtools/script/player.h"
#include "platform/background.h"

namespace script {
namespace {

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

// A busy machine doesn't show in it. Of the main thread alone, unless another is named.
double secondsOfWork(clockid_t whose = CLOCK_THREAD_CPUTIME_ID) {
    timespec time{};
    clock_gettime(whose, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

double megabytesInUse() {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return double(resident * sysconf(_SC_PAGESIZE)) / 1e6;
}

struct Stopwatch {
    std::function<void(int)> played;  // the player's own
    Clock::time_point began = Clock::now();
    double stepBegan = secondsOfWork(), longestStep = 0;
    double workBefore = secondsOfWork(CLOCK_PROCESS_CPUTIME_ID);
    int frames = 0;

    void afterStep() {
        longestStep = std::max(longestStep, secondsOfWork() - stepBegan);
        const auto due = began + Seconds(++frames / 60.0);
        if (Clock::now() < due || frames % 6 == 0) Drawing::draw();
        std::this_thread::sleep_until(due);
        played(1);
        stepBegan = secondsOfWork();
    }
};
std::optional<Stopwatch> running;

void start(Player& player) {
    running = Stopwatch{std::exchange(player.played, [](int) { running->afterStep(); })};
    waitForBackground = false;
}

void stop(Player& player, const std::string& name) {
    Drawing::draw();  // asks for the pictures
    running->stepBegan = secondsOfWork();
    while (!Drawing::picturesReady()) player.step();
    std::printf("%-28s %5.2f s, %5.2f s of work, longest step %5.1f ms, %4.0f MB\n", name.c_str(),
                Seconds(Clock::now() - running->began).count(),
                secondsOfWork(CLOCK_PROCESS_CPUTIME_ID) - running->workBefore, running->longestStep * 1000,
                megabytesInUse());
    player.played = std::exchange(running, {})->played;
    waitForBackground = true;
}

void press(Player& player, const Line& line) {
    if (running.has_value() != (line.words.size() > 1)) throw Failure("start it without a name, and stop it with one");
    running ? stop(player, line.rest(1)) : start(player);
}
const Word stopwatch{"stopwatch", press};

}  // namespace
}  // namespace script
