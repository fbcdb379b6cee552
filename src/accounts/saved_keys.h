// Every saved value that the cloud keeps, and what becomes of it when this device and another have changed it. The
// table is in saved_keys.cpp: a new key that holds goods, a mark of payment or progress needs a row there.
#pragma once
#include <string>
#include <vector>

#include "platform/json_fwd.h"

struct SavedKey {
    enum Kind {
        latest,   // changed on one side: that side's; on both: the greater or later
        most,     // progress, records, unlocked things, marks of payment: never less than either side has
        balance,  // the changes of both sides count
        lives,    // the same, but what time gives back on both counts once
        list,     // "a$b": all that either side has
        further,  // of the side whose progress is further
        days,     // of the daily calendar, whose runs are joined
    };
    enum Type { number, text, flag };

    std::string key;
    Kind kind = latest;
    Type type = number;
    std::string run{};    // the key that names its season, week or day: a newer one replaces an older as a whole
    bool always = false;  // sent also while it is absent here

    static const std::vector<SavedKey>& all();
    static const SavedKey* find(const std::string& key);

    engine::Json saved() const;  // null: none
    void save(const engine::Json& value) const;

    // What this device and the cloud make together. `known` is what the cloud last knew of this device; where it says
    // nothing, the greater balance counts, less what is pending, and of what is `latest` the cloud's.
    static engine::Json merged(const engine::Json& known, const engine::Json& here, const engine::Json& cloud);
};
