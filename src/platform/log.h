// Lines for the developer, and the guard that keeps one failing feature from stopping the game.
#pragma once
#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { info, warning, error };

void log(LogLevel level, std::string_view text);
inline void logInfo(std::string_view text) { log(LogLevel::info, text); }
inline void logWarning(std::string_view text) { log(LogLevel::warning, text); }
inline void logError(std::string_view text) { log(LogLevel::error, text); }
int errorsLogged();  // since the start

// Where lines go besides the standard error stream (a crash reporter, a test). A line logged by the hook itself does
// not come back to it.
void setLogHook(std::function<void(LogLevel, std::string_view)> hook);

// Runs `step`; a failure is logged with `where`, reported and survived. False when it failed.
bool guarded(std::string_view where, const std::function<void()>& step);

// For a caught failure: logs it and hands it to the report hook.
void reportFailure(std::string_view where, const std::exception& failure);
void setFailureHook(std::function<void(std::string_view where, const std::exception& failure)> hook);

}  // namespace engine
