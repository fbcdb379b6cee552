// The game's own clock. It is the device's where that can be trusted; elsewhere it runs beside it, as far off as the
// cloud says. Features read it as GameUtilities::Now.
//
// A pause, a lid, a stopped process and a suspended machine have one thing in common: between two frames the device's
// clock has gone far. So it has when somebody sets it by hand. Each time the game finds out anew what time it is, as at
// a start.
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
    // It has jumped, or can be trusted again: an absence is counted now.
    static inline Signal<> timeIsKnown;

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
    void set(DateTime now);
    Routine fetch();
    RoutineHandle fetching_;
    DateTime device_;  // its clock in the last frame
    TimeSpan ahead_;   // of that
    bool isTrusted_ = true;
};

// The cloud's time, from a probe document that is written and read back; none when the cloud can't be reached.
Task<std::optional<DateTime>> readServerTime();
