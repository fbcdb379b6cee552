// How long the player actually plays. A tap counts as a minute of playing. The shortest and the longest time spent in a
// level are kept for good: the bots of team competitions score at that pace.
#pragma once
#include "core/engine.h"

class GameTimeRecord : public First<GameTimeRecord> {
  public:
    static inline int TimeSinceStart = 0;   // seconds of playing since launch
    static inline int LastSessionTime = 0;  // minutes: what the run before has recorded
    static constexpr const char* MinPlayTimeKey = "MinPlayTimeKey";
    static constexpr const char* MaxPlayTimeKey = "MaxPlayTimeKey";
    static inline int MinPlayTimeValue = 0, MaxPlayTimeValue = 0;  // seconds
    bool isClick = false;
    float IdleMaxTimeDuration = 60, IdleTimer = 0;

    int TimeInMin() const { return TimeSinceStart / 60; }
    static int GetUserMinLevelPlayedTime();
    static int GetUserMaxLevelPlayedTime();
    static void SetUserMinLevelPlayedTime(int seconds);
    static void SetUserMaxLevelPlayedTime(int seconds);
    static void ResetGame();

    void onWake() override;
    void onStart() override;
    void onFrame() override;
    void onQuit() override;

  private:
    void wakeUp();
    Routine count();
    Subscriptions listening_;
};
