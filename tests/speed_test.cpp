// What players would notice after hours, or on a slow phone: a game that grows, slows down, or keeps them waiting. The
// limits leave room for a busy machine; build/brisolo-bench measures.
#include <gtest/gtest.h>
#include <malloc.h>

#include <chrono>
#include <fstream>

#include "devtools/busy_level.h"
#include "platform/app.h"
#include "platform/clock.h"
#include "platform/preferences.h"

using namespace engine;

#ifdef __SANITIZE_ADDRESS__
constexpr double patience = 10;  // the sanitizers take their time and memory
#else
constexpr double patience = 1;
#endif

static double megabytesInUse() { return double(mallinfo2().uordblks) / 1e6; }

// What the whole process takes.
static double megabytesResident() {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return double(resident) * 4096 / 1e6;
}

template <class Work>
static double milliseconds(Work work) {
    auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}

TEST(Speed, ALongLevelStaysFastAndSmall) {
    openBusyGame(App::step);
    openBusyLevel(2, App::step);
    constexpr int minute = 60 * 60;
    std::vector<double> frameTimes, memory;  // of each minute
    double sum = 0;
    int frames = 0;
    playBusyLevel(600, [&] {
        sum += milliseconds(App::step);
        if (++frames % minute != 0) return;
        frameTimes.push_back(std::exchange(sum, 0) / minute);
        memory.push_back(megabytesInUse());
    });
    ASSERT_GE(frameTimes.size(), 10u);
    std::ranges::nth_element(frameTimes, frameTimes.begin() + 5);
    EXPECT_LT(frameTimes[5], .5 * patience);
    EXPECT_LT(memory[9] - memory[1], 1);
}

TEST(Speed, TwentyLevelsLeaveNothingBehind) {
    openBusyGame(App::step);
    std::vector<double> memory;
    for (int i = 0; i < 20; ++i) {
        openBusyLevel(i % 5 + 1, App::step);
        playBusyLevel(5, App::step);
        memory.push_back(megabytesInUse());
    }
    EXPECT_LT(memory[19] - memory[9], 1);  // by then all figures and kitchens have been seen
}

TEST(Speed, PicturesOfAllRestaurantsFitIntoASmallPhone) {
    openBusyGame(App::step);
    auto playAndLook = [] {
        App::step();
        if (frameCount() % 10 == 0) Drawing::draw();
    };
    for (int restaurant = 1; restaurant <= 5; ++restaurant) {
        openBusyLevel(restaurant, playAndLook);
        playBusyLevel(5, playAndLook);
        EXPECT_LT(megabytesResident(), 150 * patience);
    }
}

TEST(Speed, TheDemonstrationRunsAHundredTimesFasterThanLife) {
    Preferences::open(":memory:");
    Scenes::load("Demonstration");
    auto playAMinute = [] {
        for (int frame = 0; frame < 60 * 60; ++frame) App::step();
    };
    EXPECT_LT(milliseconds(playAMinute), 600 * patience);
}
