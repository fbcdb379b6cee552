// Lines for testers: written only on their devices.
#pragma once
#include <string_view>

struct DebugClass {
    static bool IsDebuggablePlatform();
    static void DebugNormalMessage(std::string_view text);
    static void DebugErrorMessage(std::string_view text);
    static void DebugMessageWithColor(std::string_view text, std::string_view colour);
};
