// The clocks. The game always advances in steps of 1/60 s; game time is what the time scale leaves of a step, and
// stands still while anybody holds it. Frames go on all the same.
#pragma once
#include <cstdint>
#include <random>
#include <string>
#include <string_view>

namespace engine {

inline constexpr float frameSeconds = 1.f / 60;
inline constexpr float timeSlack = 1e-5f;  // seconds: forgives the rounding of times that are sums of frames

enum class Clock { game, real };

double gameTime();  // seconds of game time since the start
double realTime();  // seconds since the start
float gameDelta();  // of this frame
inline float delta(Clock clock) { return clock == Clock::real ? frameSeconds : gameDelta(); }
int frameCount();

// Whoever stops game time says who it is and gives it back; two who stop it at once must both let go. Doing either
// twice is harmless.
void holdTime(std::string_view who);
void releaseTime(std::string_view who);
void releaseTimeFromAll();  // a new scene starts with running time
bool timeHeld();
float timeScale();  // 0 while held
void setTimeScale(float scale);

// The one source of chance.
std::mt19937& randomSource();
void seedRandom(uint32_t seed);
int randomInt(int low, int end);  // from low up to, but not, end
float randomFloat(float low, float high);

// The device's clock: microseconds since 1970 in UTC, steered by a test and otherwise the machine's.
int64_t deviceMicroseconds();
void steerDeviceClock(int64_t microseconds);  // so much time has passed; from now on it advances with the frames
void setDeviceDate(int64_t microseconds);     // somebody sets it by hand, and the world's clocks go on

int64_t worldMicroseconds();   // the same for what stands outside the device, as a test's cloud does
int64_t passedMicroseconds();  // since some moment, also while the machine sleeps; nobody can set it

void advanceClocks();  // for the app's loop

}  // namespace engine
