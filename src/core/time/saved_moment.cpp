/*
 * Turns saved text into a moment in two stages. anyMomentIn reads ticks or a date and takes what
 * lies from 2000 to 9999; momentIn also refuses what isFarAhead rejects, and savedMoment applies
 * that to an entry of the save.
 */
#include "core/time/saved_moment.h"

#include <charconv>
#include <stdexcept>

#include "core/save/secure_store.h"
#include "core/services/utilities.h"

static DateTime read(std::string_view text) {
    DateTime moment;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), moment.ticks);
    // Ticks must fill the whole text: of 2026-03-02 from_chars takes just 2026 and stops at the
    // dash, so the text goes to DateTime::parse.
    return error == std::errc() && end == text.data() + text.size() ? moment : DateTime::parse(text);
}

// By a clock that can't be trusted even the right moments may seem to be so.
bool isFarAhead(DateTime moment) {
    constexpr TimeSpan longestRun = TimeSpan::days(31);
    return moment - GameUtilities::Now() > longestRun && !GameUtilities::IsTimeMisMatched();
}

static std::optional<DateTime> anyMomentIn(std::string_view text) {
    static const DateTime first = DateTime::of(2000, 1, 1), last = DateTime::of(9999, 12, 31);
    try {
        const DateTime moment = read(text);
        if (moment >= first && moment <= last) return moment;
    } catch (const std::invalid_argument&) {}  // the same as a moment that can't be
    return {};
}

std::optional<DateTime> momentIn(std::string_view text) {
    const auto moment = anyMomentIn(text);
    return moment && !isFarAhead(*moment) ? moment : std::nullopt;
}

std::optional<DateTime> savedMoment(std::string_view key) { return momentIn(SPrefs::GetString(key)); }
int64_t savedTicks(std::string_view key) { return savedMoment(key).value_or(DateTime{}).ticks; }
// Asks anyMomentIn, so a readable moment that is merely too far ahead doesn't count as damaged.
bool isDamagedMoment(std::string_view key) { return SPrefs::HasKey(key) && !anyMomentIn(SPrefs::GetString(key)); }
