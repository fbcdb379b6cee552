#include "core/time/server_clock.h"

#include <cmath>

#include "core/services/cloud_start.h"
#include "core/services/network.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "platform/doors/cloud.h"
#include "platform/json.h"

void ServerTimeCheckController::onWake() {
    if (instance != this) return;
    serverTime = device_ = DateTime::device();
    Scenes::keep(node());
}

void ServerTimeCheckController::onStart() { IsTester = CheckQOR_STORE::IsTester(); }

// A busy machine's frames may be late, too, but not by so much.
static bool isLong(TimeSpan time) { return std::abs(time.inMinutes()) >= 1; }

void ServerTimeCheckController::onFrame() {
    if (instance != this) return;
    const DateTime device = DateTime::device();
    const TimeSpan passed = device - std::exchange(device_, device);
    if (!isLong(passed)) {
        serverTime = device + ahead_;
    } else if (GameUtilities::IsAutoTimeSet_Android()) {
        set(device);
    } else {
        ahead_ -= passed;
        IsServerTimeFetchSuccess = false;
        fetching_.stop();
        FetchServerTime();
    }
    const bool wasTrusted = std::exchange(isTrusted_, !GameUtilities::IsTimeMisMatched());
    if (isTrusted_ && !wasTrusted) timeIsKnown();
}

void ServerTimeCheckController::set(DateTime now) {
    const bool isNews = isLong(now - serverTime);
    ahead_ = now - DateTime::device();
    serverTime = now;
    if (isNews) timeIsKnown();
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

// The network may be back later than the player: until then the device's time will do.
Routine ServerTimeCheckController::fetch() {
    constexpr float pause = 5;  // seconds
    for (; !IsServerTimeFetchSuccess; co_await realSeconds(pause)) {
        if (isOffline()) set(DateTime::device());
        co_await until([] { return !isOffline(); });
        co_await FirebaseDataSave::InitializeFirebase();
        Task<std::optional<DateTime>> answer = readServerTime();
        co_await until([&answer] { return answer.done(); });
        const auto time = answer.result();
        IsServerTimeFetchSuccess = time.has_value();
        set(time && !GameUtilities::IsAutoTimeSet_Android() ? *time : DateTime::device());
    }
}

bool ServerTimeCheckController::CheckTimeMisMatched() const {
    return !IsDeviceTimer && IsServerTimeFetchSuccess && std::abs(int(ahead_.inHours())) > 6;
}
