// Failures that were survived, and what helps to understand them, told to the crash-report service. Nothing is told
// from testers' devices, while offline, or before the cloud is there.
#pragma once
#include <exception>
#include <string_view>

#include "core/engine.h"

class CrashlyticsInitializer : public Component {
  public:
    enum class CustomKey { Unidentified, TruckSpec, HintSpec };

    // For a failure that was caught; the engine's guarded steps come here by themselves.
    static void ReportCaughtException(const std::exception& failure, std::string_view where = {});
    static void ReportCustomKeyException(CustomKey key, std::string_view error);

    void HandleLog(LogLevel level, std::string_view text);
    void InitlizedCrashlitcs();

    void onWake() override;
    void onStart() override;
    void onDisable() override;

  private:
    static void AddRemaingKeys();  // where the player is
    Subscriptions listening_;
};
