/*
 * Turns saved values into JSON and back, and decides what one value becomes when two devices have
 * changed it. The row's type chooses how a value is stored, and its kind how united() settles two
 * of them. Records are kept as JSON text, so they are parsed by recordOf, changed, and written
 * back as text. Numbers, flags, dates and records are all compared through orderOf, which brings
 * each of them down to one number.
 */
#include "accounts/saved_keys.h"

#include <algorithm>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/time/named_timers.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"
#include "team_cloud/documents/texts.h"

// An absent key gives null, which is not the same as a stored 0 or empty text; save() turns null
// back into an absent key.
Json SavedKey::saved() const {
    if (!SPrefs::HasKey(key)) return {};
    if (isText()) return SPrefs::GetString(key);
    if (type == flag) return SPrefs::GetBool(key);
    return SPrefs::GetInt(key);
}

void SavedKey::save(const Json& value) const {
    if (value.is_null())
        SPrefs::DeleteKey(key);
    else if (isText())
        SPrefs::SetString(key, value.get<std::string>());
    else if (type == flag)
        SPrefs::SetBool(key, value);
    else
        MyDB::SETDATA(key, value.get<int>());
}

Json SavedKey::none() const { return type == flag ? Json(false) : isText() ? Json("") : Json(0); }

// Each type takes only its own JSON, save that a number may also come as text: "12" gives 12, and
// what readNumber refuses gives null.
Json SavedKey::readable(const Json& value) const {
    int read = 0;
    if ((isText() && value.is_string()) || (type == flag && value.is_boolean())) return value;
    if (isText() || type == flag || value.is_null()) return {};
    return readNumber(value.is_string() ? value.get<std::string>() : jsonText(value), read) ? Json(read) : Json();
}

// The answer refers into the map or to one shared null, so the map has to outlive it.
const Json& valueIn(const SavedValues& values, std::string_view name) {
    static const Json none;
    const auto found = values.find(name);
    return found == values.end() ? none : found->second;
}

// ------------------------------------------------------------------ Two values

Json SavedKey::recordOf(const Json& text) { return text.is_string() ? jsonOrNull(text.get<std::string>()) : Json(); }

// A number, or the moment that a text names: a date, "TZSP#04/01/2026 00:00:00#", ticks, or when a record began.
static int64_t orderOf(const Json& value) {
    if (value.is_boolean()) return value.get<bool>();
    if (!value.is_string()) return value.is_number() ? value.get<int64_t>() : 0;
    std::string text = value;
    if (text.starts_with('{')) {
        const Json record = SavedKey::recordOf(value);
        // The first of these names that the record has decides. A record with none of them counts
        // as 0.
        for (const char* start : {"StartDate", "StartTime", "frozenQuestStartTime", "lastHarvestEndDate"})
            if (record.contains(start)) return orderOf(record[start]);
        return 0;
    }
    // Without a '#', or with only one, both searches give the same place and the text stays whole.
    if (const size_t open = text.find('#'), close = text.rfind('#'); open != close)
        text = text.substr(open + 1, close - open - 1);
    try {
        return DateTime::parse(text).ticks;
    } catch (const std::invalid_argument&) {
        char* end = nullptr;
        const int64_t number = std::strtoll(text.c_str(), &end, 10);
        // The whole text must be a number: "12a" counts as 0.
        return *end ? 0 : number;
    }
}

// "a$b" and "b$c" give "a$b$c": ours keep their order, and what is new follows.
static std::string joined(std::string all, const std::string& others) {
    const auto ours = filledPiecesOf(all, "$");
    for (const std::string& entry : filledPiecesOf(others, "$"))
        if (!std::ranges::count(ours, entry)) all += (all.empty() ? "" : "$") + entry;
    return all;
}

// The greater number, a mark that either has set, the longer list.
static Json greaterOfEach(const Json& earlier, const Json& later) {
    if (earlier.is_object() && later.is_object()) {
        Json both = earlier;
        for (auto& [name, value] : later.items())
            both[name] = both.contains(name) ? greaterOfEach(both[name], value) : value;
        return both;
    }
    // Arrays of equal length are compared place by place: [1,5] and [3,2] give [3,5].
    if (earlier.is_array() && later.is_array() && earlier.size() == later.size()) {
        Json both = later;
        for (size_t i = 0; i < both.size(); ++i) both[i] = greaterOfEach(earlier[i], later[i]);
        return both;
    }
    const bool isLonger = earlier.is_array() && earlier.size() > later.size();
    return isLonger || orderOf(earlier) > orderOf(later) ? earlier : later;
}

Json SavedKey::united(const Json& earlier, const Json& later) const {
    if (kind == list) return joined(earlier, later);
    if (const Json one = recordOf(earlier), other = recordOf(later);
        kind == record && !one.is_null() && !other.is_null()) {
        auto beginning = [this](const Json& text) { return endOf ? endOf(text) : orderOf(text); };
        const bool begins = endOf || (tellsDay() && sum.empty());  // what adds up has no beginning
        const int64_t before = begins ? beginning(later) - beginning(earlier) : 0;
        // `before` is above 0 if `later` began after `earlier`. Without a cycle that picks
        // `later`; within one the test turns round and picks the one that began first.
        if (before != 0) return (before > 0) == cycle.empty() ? later : earlier;
        return jsonText(greaterOfEach(one, other));
    }
    auto order = [this](const Json& value) {  // a countdown wasn't begun by a clock that was ahead
        const int64_t moment = orderOf(value);
        return key.ends_with(GlobalTimerScript::_StartTime) && GlobalTimerScript::isAhead({moment}) ? 0 : moment;
    };
    const int64_t before = order(later) - order(earlier);
    // On a tie a row with a cycle keeps `earlier`, any other row `later`.
    return before < 0 || (before == 0 && !cycle.empty()) ? earlier : later;
}

// With claims "finished restaurant ", the claim "finished restaurant 7" is marked by a value of 7
// or more.
bool SavedKey::marks(const std::string& claim, const Json& value) const {
    return !claims.empty() && claim.starts_with(claims) &&
           (value.is_string() || value >= std::atoi(claim.c_str() + claims.size()));
}

int64_t SavedKey::momentIn(const Json& value) const {
    int64_t ticks = orderOf(value);
    // 20260302 is taken apart into month 3, day 2 and year 2026, and read again as "3/2/2026".
    if (type == date)
        ticks = orderOf(std::to_string(ticks / 100 % 100) + "/" + std::to_string(ticks % 100) + "/" +
                        std::to_string(ticks / 10000));
    static const int64_t first = DateTime::of(2000, 1, 1).ticks, last = DateTime::of(9999, 12, 31).ticks;
    // An end loses one tick, so that it lies within its run. Anything outside the years 2000 to
    // 9999 is no moment.
    return ticks > first && ticks < last ? ticks - (type == end) : 0;
}

// ------------------------------------------------------------------ Records with sums

Json SavedKey::withoutSums(const Json& text, const Told& tell) const {
    Json record = sum.empty() ? Json() : recordOf(text);
    if (!record.is_object()) return text;
    // With the sum "a b", {"a":5,"c":2} tells a as 5 and leaves {"a":0,"c":2}.
    for (auto& [entry, number] : record.items())
        if (number.is_number() && (sum == everyEntry || std::ranges::count(filledPiecesOf(sum, " "), entry)))
            tell(entry, std::exchange(number, 0));
    return jsonText(record);
}

Json SavedKey::with(const Json& text, const std::string& entry, int number) {
    Json record = recordOf(text);
    // A 0 adds no entry that wasn't there, and a damaged record is returned untouched.
    if (!record.is_object() || (number == 0 && !record.contains(entry))) return text;
    record[entry] = number;
    return jsonText(record);
}
