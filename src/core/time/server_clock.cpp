/*
 * Keeps serverTime, which onFrame sets anew from the device's clock or from the cloud's time plus
 * what has passed since. FetchServerTime starts the routine that asks the cloud and sets
 * cloudsZero_, from which later frames count. onFrame compares the new time with the one before
 * and sends wakes after a jump, a day's end in quiet or a return of trust.
 */
#include "core/time/server_clock.h"

#include <cmath>

#include "core/services/cloud_start.h"
#include "core/services/network.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"
#include "platform/ui/input.h"

static constexpr TimeSpan aSleep = TimeSpan::minutes(1);  // a busy machine's frames are late by less
static constexpr double leftAlone = 600;                  // seconds without a finger

static TimeSpan passed() { return TimeSpan{passedMicroseconds() * 10}; }

void ServerTimeCheckController::onWake() {
    if (instance != this) return;
    serverTime = DateTime::device();
    day_ = serverTime.date();
    Scenes::keep(node());
}

void ServerTimeCheckController::onStart() { IsTester = CheckQOR_STORE::IsTester(); }

void ServerTimeCheckController::onFrame() {
    if (instance != this) return;
    const bool isDevices = !IsServerTimeFetchSuccess || GameUtilities::IsAutoTimeSet_Android();
    const DateTime last = std::exchange(serverTime, isDevices ? DateTime::device() : cloudsZero_ + passed());
    const bool wasTrusted = std::exchange(isTrusted_, !GameUtilities::IsTimeMisMatched());
    const bool hasSlept = std::max(serverTime - last, last - serverTime) >= aSleep;
    if (Input::down()) touched_ = realTime();
    const bool isNewDay = isTrusted_ && serverTime.date() != day_ && realTime() >= touched_ + leftAlone;
    if (hasSlept || isNewDay || (isTrusted_ && !wasTrusted)) {
        // Within onFrame day_ moves on only here, so a midnight during play stays pending until no
        // finger has come down for 600 seconds.
        const DateTime before = std::exchange(day_, serverTime.date());
        // From 5 to 6 May is a night if the clock was trusted before, else a wrongDate; from 6
        // back to 5 May is a wrongDate either way.
        wakes(day_ == before ? nap : day_ < before || !wasTrusted ? wrongDate : night);
    }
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

void ServerTimeCheckController::FetchServerTime() {
    if (!IsServerTimeFetchSuccess && !fetching_.running()) fetching_ = run(fetch());
}

// The network may be back later than the player. An answer over which the game has slept is as old as that.
Routine ServerTimeCheckController::fetch() {
    constexpr float pause = 5;  // seconds
    for (; !IsServerTimeFetchSuccess; co_await realSeconds(pause)) {
        co_await until([] { return !isOffline(); });
        co_await FirebaseDataSave::InitializeFirebase();
        const TimeSpan asked = passed();
        const Task<std::optional<DateTime>> answer = readServerTime();
        co_await until([&answer] { return answer.done(); });
        // continue still goes through the loop's pause, so after a failed or late answer the cloud
        // is asked again 5 seconds later.
        if (!answer.result() || passed() - asked >= aSleep) continue;
        // If the cloud says 12:00:00 when 40 seconds have passed, the zero is 11:59:20, and at 100
        // seconds the clock shows 12:01:00.
        cloudsZero_ = *answer.result() - passed();
        IsServerTimeFetchSuccess = true;
    }
}

bool ServerTimeCheckController::CheckTimeMisMatched() const {
    return !IsDeviceTimer && IsServerTimeFetchSuccess && std::abs(int((serverTime - DateTime::device()).inHours())) > 6;
}
