// The second analytics service, which the shop's side of the makers reads: levels, a newcomer's steps, advertisements.
// The latter are not told yet.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"

class GameanalyticsEvents : public Component {
  public:
    static inline Ref<GameanalyticsEvents> instance;
    static bool IsInitialized() { return bool(instance); }
    void OnLogEvent(std::string_view eventName, const std::vector<std::string>& fields);
    void onWake() override;
};

// "LS" with the fields "T_01" and "02": "LS_T_01_02". Blank fields are passed over, and nothing is added to a blank
// name.
std::string eventNameWith(std::string_view eventName, const std::vector<std::string>& fields);
