// Every saved value that the cloud keeps, and what becomes of it when this device and another have changed it. What
// belongs to a feature stands as an AccountValue in its own file, the rest in saved_keys.cpp. A new key needs a row in
// one of these, or in stays_here.cpp.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "platform/json_fwd.h"

struct SavedKey {
    enum Kind {
        latest,   // changed on one side: that side's; on both: the greater or later
        seen,     // the same: a hint, a notice or a question that comes once. An open map doesn't change by it
        most,     // progress, records, unlocked things, marks of payment: never less than either side has
        balance,  // the changes of both sides count
        lives,    // the same, but what time gives back on both counts once
        list,     // "a$b": all that either side has
        record,   // JSON: each of its entries by itself, and of two that began at different times the newer one
        further,  // of the side whose progress is further; of two that are as far, as a record
        claims,   // JSON: what has been claimed lately, and what that has paid
        days,     // of the daily calendar, whose runs are joined
    };
    enum Type { number, text, flag };

    std::string key;
    Kind kind = latest;
    Type type = number;
    std::string run{};    // the key that names its season, week or day: a newer one replaces an older as a whole
    bool always = false;  // sent also while it is absent here
    std::string sum{};    // the entry of a record to which both sides add, or `everyEntry`

    static constexpr const char *claimsKey = "LatestClaims", *everyEntry = "*";

    static const std::vector<SavedKey>& all();
    static const SavedKey* find(const std::string& key);
    static const std::vector<std::string>& ofDevice();  // stay here even when another account signs in
    static bool hasRow(const std::string& key);         // in any of the tables

    engine::Json saved() const;  // null: none
    int least() const;           // of a number
    void save(const engine::Json& value) const;
    // What stands in the cloud for a value that has been deleted. One that is absent there says nothing: older games
    // drop what they don't know.
    engine::Json deleted() const;

    // A claim as any device finds it: what it marks as had, with its day or its run; and all numbers to which devices
    // add, by their places, of which it changes some.
    std::vector<std::string> marks(const engine::Json& unclaimed, const engine::Json& claimed, int64_t today) const;
    std::map<std::string, int64_t> sums(const engine::Json& value) const;

    // What this device and the cloud make together. `known` is what the cloud last knew of this device; where it says
    // nothing, the greater balance counts, less what is pending, the later moment, and the cloud's number. What both
    // have claimed since then is paid once.
    static engine::Json merged(const engine::Json& known, const engine::Json& here, const engine::Json& cloud);
};
