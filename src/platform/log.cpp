/*
 * Prints lines, counts errors and passes both on to hooks. A failure caught by guarded() goes
 * through reportFailure(), so the log hook hears of it as an error line before the failure hook
 * gets the exception itself.
 */
#include "platform/log.h"

#include <atomic>
#include <cstdio>

namespace engine {

static std::function<void(LogLevel, std::string_view)> logHook;
static std::function<void(std::string_view, const std::exception&)> failureHook;
static std::atomic<int> errors = 0;

void log(LogLevel level, std::string_view text) {
    // In the order of LogLevel, whose value is the index.
    static const char* const marks[] = {"", "warning: ", "error: "};
    // With its length, as a string_view needn't end in a zero.
    std::fprintf(stderr, "%s%.*s\n", marks[int(level)], int(text.size()), text.data());
    if (level == LogLevel::error) ++errors;
    // Unaligned, mold 1.10 may put it just before the first page of the data, and the program can't be loaded.
    alignas(64) static thread_local bool inHook = false;
    // The flag is per thread: while one is in the hook, lines from another still reach it.
    if (!logHook || inHook) return;
    inHook = true;
    logHook(level, text);
    inHook = false;
}

int errorsLogged() { return errors; }

void setLogHook(std::function<void(LogLevel, std::string_view)> hook) { logHook = std::move(hook); }
void setFailureHook(std::function<void(std::string_view, const std::exception&)> hook) {
    failureHook = std::move(hook);
}

void reportFailure(std::string_view where, const std::exception& failure) {
    logError(std::string(where) + ": " + failure.what());
    if (failureHook) failureHook(where, failure);
}

bool guarded(std::string_view where, const std::function<void()>& step) {
    // What isn't a std::exception passes through.
    try {
        step();
        return true;
    } catch (const std::exception& failure) {
        reportFailure(where, failure);
        return false;
    }
}

}  // namespace engine
