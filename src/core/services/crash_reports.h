// Failures that were survived, and what helps to understand them, told to the crash-report service.
#pragma once
#include <string_view>

struct CrashlyticsInitializer {
    enum class CustomKey { Unidentified, TruckSpec, HintSpec };
    static void ReportCustomKeyException(CustomKey, std::string_view) {}
};
