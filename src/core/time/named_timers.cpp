#include "core/time/named_timers.h"

#include <charconv>
#include <stdexcept>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/services/utilities.h"
#include "core/time/stored_countdown.h"

void GlobalTimerScript::SetStartTime(std::string_view key) { MyDB::SetStartTime(key); }
bool GlobalTimerScript::HasStartTime(std::string_view key) { return MyDB::HasStartTime(key); }
DateTime GlobalTimerScript::GetStartTime(std::string_view key) { return MyDB::GetStartTime(key); }

static void write(std::string_view key, DateTime end) {
    MyDB::SETDATA(key, std::to_string(end.ticks), GetTypeClass::StringType);
    MyDB::SetStartTime(key);
}
void GlobalTimerScript::SetTimer(std::string_view key, DateTime end) {
    if (GameUtilities::IsTimeMisMatched()) return;
    DebugClass::DebugNormalMessage("SetTimer: " + std::string(key) + "==>" + end.text());
    write(key, end);
}
void GlobalTimerScript::SetTimer(std::string_view key, int minutes) {
    DebugClass::DebugNormalMessage("SetTimer: " + std::string(key) + "==>" + std::to_string(minutes));
    write(key, GameUtilities::Now() + TimeSpan::minutes(minutes));
}

static void forget(std::string_view key) {
    SPrefs::DeleteKey(key);
    SPrefs::DeleteKey(std::string(key) + EventButtonTimer::_StartTime);
}

static DateTime fromTicks(std::string_view text) {
    DateTime time;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), time.ticks);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::invalid_argument("it is no number of ticks");
    return time;
}

// None when there is no timer; one that can't be read is deleted.
static std::optional<TimeSpan> remaining(std::string_view key) {
    std::string end = SPrefs::GetString(key);
    if (end.empty()) return {};
    try {
        return fromTicks(end) - GameUtilities::Now();
    } catch (const std::exception& failure) {
        DebugClass::DebugErrorMessage("Wrong Key format-" + std::string(key) + ":" + end + " " + failure.what());
        forget(key);
        return {};
    }
}

TimeSpan GlobalTimerScript::GetRemainningTime(std::string_view key) {
    auto left = remaining(key);
    return left && !MyDB::WasClockMovedBack(key) ? *left : TimeSpan();
}

GlobalTimerScript::State GlobalTimerScript::GetTimer(std::string_view key) {
    auto left = remaining(key);
    if (!left) return {};
    if (MyDB::WasClockMovedBack(key)) {
        forget(key);
        return {};
    }
    char text[24];
    std::snprintf(text, sizeof text, "%.2d:%.2d ", left->minutePart(), left->secondPart());
    return {text,
            !GameUtilities::IsTimeMisMatched() && left->ticks <= 0,
            {left->dayPart(), left->hourPart(), left->minutePart(), left->secondPart()}};
}
