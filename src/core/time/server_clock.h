// The game's own clock. It starts from the device's clock where that can be trusted, else from the cloud's time, and
// then counts seconds by itself: whoever changes the device's clock doesn't move it. After a time in the background it
// is set anew in the same way. Features read it as GameUtilities::Now.
#pragma once
#include <functional>
#include <optional>

#include "core/engine.h"
#include "core/time/date_time.h"

class ServerTimeCheckController : public First<ServerTimeCheckController> {
  public:
    static inline DateTime serverTime;
    bool IsServerTimeFetchSuccess = false;
    bool IsTimerActive = false;
    bool IsDeviceTimer = false;  // testers: follow the device's clock
    bool IsTester = false;
    bool isStop = false;
    bool hasFallenBehind = false;        // in the background: the next time from the cloud is taken
    static inline Signal<> timeIsKnown;  // from the cloud, or after a time in the background: an absence is counted now
    double NextCheck = 0;                // game time of the next fetch at the earliest

    DateTime GetServerDateTime() const;
    void StartTimer(bool isAutoSet);
    void FetchServerTime();
    bool CheckTimeMisMatched() const;  // the device's clock is 7 or more whole hours off
    bool IsCheckedServerTime() const { return IsServerTimeFetchSuccess; }
    bool GetIsDeviceTimer() const { return IsTester && IsDeviceTimer; }

    void onWake() override;
    void onStart() override;
    void onPause(bool paused) override;
    void onQuit() override;

  private:
    Routine fetch();
    Routine catchUp();
    RoutineHandle fetching_;
    TimeSpan behindDevice_;  // when the app was suspended
};

// The cloud's time, from a probe document that is written and read back; none when the cloud can't be reached.
Task<std::optional<DateTime>> readServerTime();
