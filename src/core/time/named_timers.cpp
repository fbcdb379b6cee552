/*
 * Stores a countdown as two entries, its end under the key and the moment of writing under
 * startKey, and reads the end back through savedMoment. write puts down both together, because
 * wasClockSetBack judges the end by the moment beside it. GetRemainningTime only reads, while
 * GetTimer also deletes a countdown it can't use.
 */
#include "core/time/named_timers.h"

#include "core/save/secure_store.h"
#include "core/services/utilities.h"
#include "core/time/saved_moment.h"

static std::string startKey(std::string_view key) { return std::string(key) + GlobalTimerScript::_StartTime; }

void GlobalTimerScript::write(std::string_view key, const std::string& end) {
    SPrefs::SetString(key, end);
    SPrefs::SetString(startKey(key), GameUtilities::Now().text());
}
void GlobalTimerScript::SetTimer(std::string_view key, DateTime end) {
    if (!GameUtilities::IsTimeMisMatched()) write(key, std::to_string(end.ticks));
}
void GlobalTimerScript::SetTimer(std::string_view key, int minutes) {
    write(key, std::to_string((GameUtilities::Now() + TimeSpan::minutes(minutes)).ticks));
}

std::optional<DateTime> GlobalTimerScript::writtenAt(std::string_view key) { return savedMoment(startKey(key)); }
// Written on 10 May at 00:30 and read on 9 May at 23:40, the added hour gives 10 May, so it isn't
// ahead; read at 22:00 it is.
bool GlobalTimerScript::isAhead(DateTime written) {
    return written.date() > (GameUtilities::Now() + betweenDevices).date();
}
bool GlobalTimerScript::wasClockSetBack(std::string_view key) { return isAhead(writtenAt(key).value_or(DateTime{})); }
void GlobalTimerScript::outlastsClock(std::string_view key) {
    // The end stays the same, but its start moment is renewed, so the next check passes.
    if (savedMoment(key) && wasClockSetBack(key)) write(key, SPrefs::GetString(key));
}

TimeSpan GlobalTimerScript::GetRemainningTime(std::string_view key) {
    const auto end = savedMoment(key);
    return end && !wasClockSetBack(key) ? *end - GameUtilities::Now() : TimeSpan();
}

GlobalTimerScript::State GlobalTimerScript::GetTimer(std::string_view key) {
    const bool isTrusted = !GameUtilities::IsTimeMisMatched();
    const auto end = savedMoment(key);
    if (!end || (isTrusted && wasClockSetBack(key))) {
        SPrefs::DeleteKey(key);
        SPrefs::DeleteKey(startKey(key));
        return {};
    }
    const TimeSpan left = *end - GameUtilities::Now();
    return {isTrusted && left.ticks <= 0, left};
}
