// What players do, told to the analytics service.
#pragma once
#include "core/engine.h"

class AnalyticsEvents : public Component {
  public:
    static inline Ref<AnalyticsEvents> Instance;
    void LogEvent_User_Played_Min(int) {}
};
