// What players do, told to the analytics service.
#pragma once
#include <string_view>

#include "core/engine.h"

class AnalyticsEvents : public Component {
  public:
    static inline Ref<AnalyticsEvents> Instance;
    void LogEvent_User_Played_Min(int) {}
    void LogEvent_Screen(std::string_view) {}
};
