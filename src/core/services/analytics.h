// What players do, told to the analytics service.
#pragma once
#include <string_view>

#include "core/engine.h"

class AnalyticsEvents : public Component {
  public:
    static inline Ref<AnalyticsEvents> Instance;
    void LogEvent_User_Played_Min(int) {}
    void LogEvent_Screen(std::string_view) {}
    // Restaurant, level within it, sub-level.
    void LogEvent_LevelEntry(int, int, int) {}
    void LogEvent_LevelWin(int, int, int) {}
    void LogEvent_LevelFailed(int, int, int) {}
    void LogEvent_EventPanelOpen(std::string_view) {}
    void LogEvent_EventPanelClose(std::string_view) {}
    void LogEvent_EventPanelTimeBucket(std::string_view, int) {}
    void LogEvent_EventPanelRewardClaim(std::string_view, std::string_view) {}
};

// A newcomer's way into the game, step by step; each is told once.
struct FirebaseAnalyticsStepCalls {
    static void DoFirebaseEntryForStep(int) {}
};
