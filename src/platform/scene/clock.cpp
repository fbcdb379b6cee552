/*
 * A frame counter drives these clocks: each advanceClocks call raises it, real time is that count
 * over 60, and game time grows by one frame's length times the scale, which counts as zero while
 * any holder is listed. World time is read from the machine until somebody steers it, and from
 * then on follows the frame count. The device's clock is world time plus an offset, so setting its
 * date leaves world time alone.
 */
#include "platform/scene/clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <optional>
#include <vector>

namespace engine {

static int frames = 0;
static double game = 0;
static float scale = 1, lastGameDelta = 0;
static std::vector<std::string> holders;
static std::optional<int64_t> steered;  // the world's clocks at frame 0
static int64_t ahead = 0;               // of them, as somebody has set the device's

double gameTime() { return game; }
double realTime() { return frames / 60.; }
float gameDelta() { return lastGameDelta; }
int frameCount() { return frames; }

void holdTime(std::string_view who) {
    if (std::ranges::find(holders, who) == holders.end()) holders.emplace_back(who);
}
void releaseTime(std::string_view who) { std::erase(holders, who); }
void releaseTimeFromAll() { holders.clear(); }
bool timeHeld() { return !holders.empty(); }
float timeScale() { return timeHeld() ? 0 : scale; }
void setTimeScale(float newScale) { scale = std::max(0.f, newScale); }

void advanceClocks() {
    ++frames;
    lastGameDelta = frameSeconds * timeScale();
    game += lastGameDelta;
}

std::mt19937& randomSource() {
    static std::mt19937 source{std::random_device{}()};
    return source;
}
void seedRandom(uint32_t seed) { randomSource().seed(seed); }
// Not the library's distributions: their draws differ between machines.
int randomInt(int low, int end) {
    // Scales a 32-bit draw to the range: with low 3 and end 7, a draw of 2^31 gives 3 + 2 = 5. An
    // empty range returns low and takes no draw.
    return end <= low ? low : low + int(uint64_t(randomSource()()) * uint64_t(end - low) >> 32);
}
float randomFloat(float low, float high) { return low + (high - low) * float(randomSource()() / 4294967295.); }

int64_t worldMicroseconds() {
    if (steered) return *steered + int64_t(frames) * 1'000'000 / 60;
    using namespace std::chrono;
    return duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
}
int64_t passedMicroseconds() {
    if (steered) return worldMicroseconds();
    std::timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return int64_t(time.tv_sec) * 1'000'000 + time.tv_nsec / 1000;
}
int64_t deviceMicroseconds() { return worldMicroseconds() + ahead; }
// Takes off the frames already counted, so the device reads exactly this value now: at frame 120
// that is 2'000'000.
void steerDeviceClock(int64_t microseconds) { steered = microseconds - ahead - int64_t(frames) * 1'000'000 / 60; }
void setDeviceDate(int64_t microseconds) { ahead += microseconds - deviceMicroseconds(); }

}  // namespace engine
