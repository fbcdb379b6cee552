/*
 * Passes lines to the engine's log only on a tester's device, so callers need not ask first. The
 * coloured form wraps its text in a colour tag before logging it.
 */
#include "core/services/debug_log.h"

#include <string>

#include "core/services/tester_mode.h"

bool DebugClass::IsDebuggablePlatform() { return CheckQOR_STORE::IsTester(); }

void DebugClass::DebugNormalMessage(std::string_view text) {
    if (IsDebuggablePlatform()) logInfo(text);
}
void DebugClass::DebugErrorMessage(std::string_view text) {
    if (IsDebuggablePlatform()) logError(text);
}
void DebugClass::DebugMessageWithColor(std::string_view text, std::string_view colour) {
    if (IsDebuggablePlatform()) logInfo("<color=" + std::string(colour) + ">" + std::string(text) + "</color>");
}
