// The game's own clock. It is the device's where that can be trusted, and until the cloud has told the time; from then
// on it counts what passes, and nobody can set it. Features read it as GameUtilities::Now.
//
// A pause, a lid, a stopped process and a suspended machine have one thing in common: between two frames this clock has
// gone far. So it has when a wrong date is set right.
#pragma once
#include <optional>

#include "core/engine.h"
#include "core/time/date_time.h"

class ServerTimeCheckController : public First<ServerTimeCheckController> {
  public:
    static inline DateTime serverTime;  // of this frame
    bool IsServerTimeFetchSuccess = false;
    bool IsDeviceTimer = false;  // testers: follow the device's clock
    bool IsTester = false;
    // The game has slept, a day has ended while nobody touched it, or a wrong date was set right: an absence is
    // counted. But for a nap all begins anew that begins with a start.
    enum Absence { nap, night, wrongDate };
    static inline Signal<Absence> wakes;

    DateTime GetServerDateTime() const { return IsDeviceTimer ? DateTime::device() : serverTime; }
    void FetchServerTime();
    bool CheckTimeMisMatched() const;  // the device's clock is 7 or more whole hours off
    bool IsCheckedServerTime() const { return IsServerTimeFetchSuccess; }
    bool GetIsDeviceTimer() const { return IsTester && IsDeviceTimer; }

    void onWake() override;
    void onStart() override;
    void onFrame() override;
    void onPause(bool) override { onFrame(); }  // whoever hears of a return asks what time it is
    void onFocus(bool) override { onFrame(); }

  private:
    Routine fetch();
    RoutineHandle fetching_;
    DateTime cloudsZero_;  // the cloud's time when nothing had passed (passedMicroseconds)
    DateTime day_;
    double touched_ = 0;  // real time
    bool isTrusted_ = true;
};

// The cloud's time, from a probe document that is written and read back; none when the cloud can't be reached.
Task<std::optional<DateTime>> readServerTime();
