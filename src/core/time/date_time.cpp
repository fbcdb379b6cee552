/*
 * Converts between ticks and calendar dates by way of Unix time, leaving month lengths and leap
 * years to std::chrono. Building a date goes through of() and fromUnix(), and reading one goes
 * back through unixSeconds() and the local calendar(). Only parse() checks its numbers; of() takes
 * them as they are, so its callers must pass a real date.
 */
#include "core/time/date_time.h"

#include <charconv>
#include <chrono>
#include <cstdio>
#include <stdexcept>

#include "platform/scene/clock.h"

static constexpr int64_t unixEpoch = 621'355'968'000'000'000;  // 1970 in ticks

static std::chrono::year_month_day calendar(DateTime time) {
    // floor rounds down also before 1970: a second before the epoch is 31 December 1969, where
    // truncation would give 1 January 1970.
    return std::chrono::floor<std::chrono::days>(std::chrono::sys_seconds(std::chrono::seconds(time.unixSeconds())));
}

DateTime DateTime::of(int year, int month, int day, int hour, int minute, int second) {
    const std::chrono::sys_days date = std::chrono::year(year) / month / day;
    return fromUnix(std::chrono::microseconds(date.time_since_epoch()).count()) +
           TimeSpan::seconds(hour * 3600 + minute * 60 + second);
}
DateTime DateTime::device() { return fromUnix(engine::deviceMicroseconds()); }
DateTime DateTime::fromUnix(int64_t microseconds) { return {unixEpoch + microseconds * 10}; }
// Dividing each part first keeps rounding downwards before 1970 too, since ticks from year 1 on
// aren't negative.
int64_t DateTime::unixSeconds() const { return ticks / TimeSpan::perSecond - unixEpoch / TimeSpan::perSecond; }

int DateTime::year() const { return int(calendar(*this).year()); }
int DateTime::month() const { return int(unsigned(calendar(*this).month())); }
int DateTime::day() const { return int(unsigned(calendar(*this).day())); }
int DateTime::dayOfYear() const { return int((date() - of(year(), 1, 1)).inDays()) + 1; }

std::string DateTime::text() const {
    char text[40];
    std::snprintf(text, sizeof text, "%02d/%02d/%04d %02d:%02d:%02d", month(), day(), year(), hour(), minute(),
                  second());
    return text;
}

// Month, day and year, then hours, minutes and seconds unless it is midnight; also with single digits.
DateTime DateTime::parse(std::string_view text) {
    int parts[6] = {};
    // marks[i] must follow part i. The text may end only after part 2 or part 5, so "3/2/2026"
    // leaves the time at zero.
    std::string_view rest = text, marks = "// ::";
    auto fail = [&] { return std::invalid_argument("'" + std::string(text) + "' is no date"); };
    for (int i = 0;; ++i) {
        auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), parts[i]);
        if (error != std::errc() || parts[i] < 0) throw fail();
        rest.remove_prefix(end - rest.data());
        if (rest.empty() && (i == 2 || i == 5)) break;
        // The test for i == 5 comes first, as there is no sixth mark to read.
        if (i == 5 || rest.empty() || rest[0] != marks[i]) throw fail();
        rest.remove_prefix(1);
    }
    auto [month, day, year, hour, minute, second] = parts;
    auto date = std::chrono::year(year) / month / day;
    // ok() refuses days such as 30 February, which of() would not.
    if (!date.ok() || year < 1 || year > 9999 || hour > 23 || minute > 59 || second > 59) throw fail();
    return of(year, month, day, hour, minute, second);
}
