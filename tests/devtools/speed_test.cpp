// What players would notice after hours, or on a slow phone: a game that grows, slows down, or keeps them waiting. The
// limits leave room for a busy machine; build/brisolo-bench measures.
#include <gtest/gtest.h>
#include <malloc.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>

#include "devtools/busy_level.h"
#include "platform/app.h"
#include "platform/doors/preferences.h"
#include "platform/scene/clock.h"
#include "temporary_folder.h"

using namespace engine;

#ifdef SANITIZED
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

// Of the processor, which count the same when other programs want it too.
template <class Work>
static double milliseconds(Work work) {
    std::clock_t begin = std::clock();
    work();
    return double(std::clock() - begin) * 1000 / CLOCKS_PER_SEC;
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
    for (int restaurant = 1; restaurant <= 12; ++restaurant) {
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
    ASSERT_TRUE(Scenes::find("bun_girl"));
    EXPECT_EQ(Scenes::find("bun_girl")->position().x, -330);  // she has walked to the counter
}

TEST(Speed, TheFirstScreenComesAtOnce) {
    auto start = [] {
        App::open({.saveFolder = ":memory:"});
        Scenes::load("MainScene");
        App::step();
        App::step();
        Drawing::draw();
        Drawing::waitForPictures();
        Drawing::draw();
    };
    EXPECT_LT(milliseconds(start), 2000 * patience);
}

TEST(Speed, PicturesComeFastFromTheCache) {
    TemporaryFolder cache;
    setenv("XDG_CACHE_HOME", cache.path.c_str(), true);
    std::vector<std::string> pictures;
    for (auto& entry : std::filesystem::recursive_directory_iterator("assets/art"))
        if (entry.path().extension() == ".svg" && pictures.size() < 500)
            pictures.push_back(entry.path().lexically_relative("assets").replace_extension().string());
    ASSERT_EQ(pictures.size(), 500u);
    auto takeAll = [&] {
        Drawing::openOffscreen({});
        Drawing::preload(pictures);
        EXPECT_FALSE(Drawing::picturesReady());
        Drawing::waitForPictures();
    };
    takeAll();
    Drawing::close();
    EXPECT_LT(milliseconds(takeAll), 3000 * patience);
    Drawing::close();  // nobody writes into the folder any more
}
