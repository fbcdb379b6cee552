// Moments and spans of the game's clocks, in ticks of 100 ns: a moment counts from midnight of 1 January of year 1, in
// UTC. The save and the cloud hold moments as "03/02/2026 10:00:00" or as the decimal number of ticks.
#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

struct TimeSpan {
    static constexpr int64_t perSecond = 10'000'000;
    int64_t ticks = 0;

    static constexpr TimeSpan seconds(double n) { return {int64_t(n * perSecond)}; }
    static constexpr TimeSpan minutes(double n) { return seconds(n * 60); }
    static constexpr TimeSpan hours(double n) { return seconds(n * 3600); }
    static constexpr TimeSpan days(double n) { return seconds(n * 86400); }

    // The parts it is written in: 1 day, 2 hours, 3 minutes, 4 seconds. All are negative in a negative span.
    constexpr int dayPart() const { return int(ticks / perSecond / 86400); }
    constexpr int hourPart() const { return int(ticks / perSecond / 3600 % 24); }
    constexpr int minutePart() const { return int(ticks / perSecond / 60 % 60); }
    constexpr int secondPart() const { return int(ticks / perSecond % 60); }

    // Of which one that has begun counts.
    constexpr TimeSpan wholeSeconds() const { return {(ticks + perSecond - 1) / perSecond * perSecond}; }

    constexpr double inSeconds() const { return double(ticks) / perSecond; }
    constexpr double inMinutes() const { return inSeconds() / 60; }
    constexpr double inHours() const { return inSeconds() / 3600; }
    constexpr double inDays() const { return inSeconds() / 86400; }

    constexpr TimeSpan operator+(TimeSpan o) const { return {ticks + o.ticks}; }
    constexpr TimeSpan operator-(TimeSpan o) const { return {ticks - o.ticks}; }
    constexpr TimeSpan operator-() const { return {-ticks}; }
    constexpr TimeSpan& operator+=(TimeSpan o) { return *this = *this + o; }
    constexpr TimeSpan& operator-=(TimeSpan o) { return *this = *this - o; }
    auto operator<=>(const TimeSpan&) const = default;
};

struct DateTime {
    int64_t ticks = 0;

    static DateTime of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime device();  // the device's clock, which the player can set: use GameUtilities::Now
    static DateTime fromUnix(int64_t microseconds);
    static DateTime parse(std::string_view text);  // throws std::invalid_argument with a reason
    int64_t unixSeconds() const;

    std::string text() const;  // "03/02/2026 10:00:00"

    int year() const;
    int month() const;  // from 1
    int day() const;
    int dayOfYear() const;
    int dayOfWeek() const { return int((ticks / dayTicks + 1) % 7); }  // 0 is Sunday
    int hour() const { return int(ticks / (TimeSpan::perSecond * 3600) % 24); }
    int minute() const { return int(ticks / (TimeSpan::perSecond * 60) % 60); }
    int second() const { return int(ticks / TimeSpan::perSecond % 60); }
    DateTime date() const { return {ticks - ticks % dayTicks}; }  // its midnight

    DateTime operator+(TimeSpan span) const { return {ticks + span.ticks}; }
    DateTime operator-(TimeSpan span) const { return {ticks - span.ticks}; }
    TimeSpan operator-(DateTime other) const { return {ticks - other.ticks}; }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
    auto operator<=>(const DateTime&) const = default;

  private:
    static constexpr int64_t dayTicks = TimeSpan::perSecond * 86400;
};
