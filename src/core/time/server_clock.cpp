#include "core/time/server_clock.h"

#include <cmath>

#include "core/services/cloud_start.h"
#include "core/services/debug_log.h"
#include "core/services/network.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "platform/scene/lost_time.h"

void ServerTimeCheckController::onWake() {
    if (instance != this) return;
    serverTime = DateTime::device();
    Scenes::keep(node());
}

void ServerTimeCheckController::onStart() {
    if (instance != this) return;  // two copies would count each second twice
    IsTester = CheckQOR_STORE::IsTester();
    if (!IsTester) IsDeviceTimer = false;
    if (GameUtilities::IsAutoTimeSet_Android()) StartTimer(true);
}

// Else no life would come back, and no day begin, while the game rests in the background.
void ServerTimeCheckController::onPause(bool paused) {
    const TimeSpan behind = DateTime::device() - serverTime;
    if (paused) behindDevice_ = behind;
    if (paused || instance != this) return;
    if (IsTimerActive && std::abs((behind - behindDevice_).inSeconds()) >= 2) {
        if (!GameUtilities::IsAutoTimeSet_Android()) return void(run(catchUp()));
        serverTime = DateTime::device();
    }
    timeIsKnown();
}

// The network may be back later than the player.
Routine ServerTimeCheckController::catchUp() {
    constexpr float pause = 5;  // seconds
    hasFallenBehind = true;
    IsServerTimeFetchSuccess = false;
    for (; hasFallenBehind; co_await realSeconds(pause)) FetchServerTime();
}

void ServerTimeCheckController::onQuit() {
    isStop = true;
    stopRoutines();
}

DateTime ServerTimeCheckController::GetServerDateTime() const {
    return IsTimerActive && !IsDeviceTimer ? serverTime : DateTime::device();
}

// ------------------------------------------------------------------ Counting

// The waits follow the frames, so the clock stands still while the app is suspended. They aim at full seconds from the
// start: being a frame late each time must not add up, nor what a busy machine has lost.
static Task<> countSeconds(Ref<ServerTimeCheckController> clock) {
    double lost = lostTime;
    for (double next = realTime() + 1; clock && !clock->isStop; next += 1) {
        co_await delay(int(std::lround((next - realTime()) * 1000)));
        ServerTimeCheckController::serverTime += TimeSpan::seconds(1 + lostTime - lost);
        lost = lostTime;
    }
}

void ServerTimeCheckController::StartTimer(bool isAutoSet) {
    if (IsTimerActive || (!isAutoSet && !IsServerTimeFetchSuccess)) return;
    if (isAutoSet) serverTime = DateTime::device();
    IsTimerActive = true;
    countSeconds(this);
}

// ------------------------------------------------------------------ The cloud's time

Task<std::optional<DateTime>> readServerTime() {
    Json probe = {{"myTimestamp", Cloud::serverTime()}};
    bool written = co_await Cloud::set("TestTime/TimeStore", probe);
    if (!written) co_return std::nullopt;
    CloudRead stored = co_await Cloud::get("TestTime/TimeStore");
    if (stored.outcome != CloudRead::found) co_return std::nullopt;
    co_return DateTime::fromUnix(stored.document.number("myTimestamp"));
}

static Task<> takeServerTime(Ref<ServerTimeCheckController> clock) {
    auto time = co_await readServerTime();
    if (!clock) co_return;
    clock->IsServerTimeFetchSuccess = time.has_value();
    if (!time) co_return;
    const bool isNews = std::exchange(clock->hasFallenBehind, false) || !clock->IsTimerActive;
    if (isNews) ServerTimeCheckController::serverTime = *time;
    DebugClass::DebugNormalMessage("RealTime: " + ServerTimeCheckController::serverTime.text());
    clock->StartTimer(false);
    if (isNews) ServerTimeCheckController::timeIsKnown();
}

void ServerTimeCheckController::FetchServerTime() {
    if (NextCheck >= gameTime()) return;
    fetching_.stop();
    fetching_ = run(fetch());
}

Routine ServerTimeCheckController::fetch() {
    if (isOffline() || IsServerTimeFetchSuccess) co_return;
    NextCheck = gameTime() + 1;
    if (GetIsDeviceTimer()) {
        serverTime = DateTime::device();
        IsServerTimeFetchSuccess = true;
        StartTimer(false);
        co_return;
    }
    IsDeviceTimer = false;
    if (!FirebaseCommonInitilizer::IsFirebaseInitialized) {
        co_await realSeconds(0.3f);
        co_await FirebaseDataSave::InitializeFirebase();
        co_await until([] { return FirebaseCommonInitilizer::IsFirebaseInitialized; });
    }
    takeServerTime(this);
}

bool ServerTimeCheckController::CheckTimeMisMatched() const {
    if (IsDeviceTimer || !IsServerTimeFetchSuccess) return false;
    return std::abs(int((serverTime - DateTime::device()).inHours())) > 6;
}
