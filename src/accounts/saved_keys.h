// Every saved value has a row that tells its fate: where it goes, what becomes of it when this device and another have
// changed it, and what others see of it in the player's record. The row stands with the feature that owns the value (an
// event's in its EventParts), and else in saved_table.cpp. Names that differ only by a number share a row.
//
//     static const SavedKeys saved{{{PlateBasket::wonKey, SavedKey::latest},
//                                   {PlateBasket::key, SavedKey::latest, SavedKey::text, PlateBasket::wonKey}}};
#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "platform/json_fwd.h"

struct SavedKey {
    enum Kind {
        device,  // not for the cloud; stays when another account signs in
        player,  // not for the cloud; goes with the player. Nothing that was bought, won or claimed

        latest,   // changed on one side: that side's; on both: the greater or later
        seen,     // the same: a hint, a notice or a question that comes once. An open map doesn't change by it
        most,     // progress, records, unlocked things, marks of payment: never less than either side has
        balance,  // the changes of both sides count
        lives,    // the same, but what time gives back on both counts once
        time,     // the end of a countdown: what both sides have added to it counts
        list,     // "a$b": all that either side has
        record,   // JSON: each of its entries by itself, and of two that began at different times the newer one
        further,  // of the side whose progress is further; of two that are as far, as a record
        claims,   // JSON: the names of what has been claimed lately, each with what that has changed, and when
        days,     // of the daily calendar, whose runs are joined
    };
    // A moment (a text) and a date (20260302) go back with a clock that was wrong (past_days.cpp), and so do the values
    // of their run. What was bought, won or built, and who was here, stays: that is a text, whatever day it names.
    enum Type { number, text, flag, moment, date };
    // When a value that differs goes into the player's record.
    enum class Shown {
        never,
        always,
        ifGreater,
        ifSaved,
        ifFilled,
        onlyOnce,
        ifSocial,
        ifReadableElseDropped,
        unlessHeld
    };
    enum EndsWith { nothing, account, team };  // a team ends for the player with the account, too

    std::string key;
    Kind kind = latest;
    Type type = number;
    // The key that names its season, week or day, or counts its rounds: a newer one replaces an older as a whole.
    std::string run{};
    bool always = false;  // sent also while it is absent here, by older games, too
    std::string sum{};    // the entry of a record to which both sides add, or `everyEntry`
    std::string field{};  // in the player's record
    Shown inRecord = Shown::never;
    EndsWith endsWith = nothing;
    std::string event{};  // whose calendar tells to which run a moment belongs; else it begins one of its own
    int64_t (*endOf)(const std::string& record) = nullptr;  // of two that were bought the one that lasts longer stays

    SavedKey adding(std::string entry) &&;
    SavedKey ending(EndsWith with) &&;
    SavedKey lastingTo(int64_t (*endOf)(const std::string& record)) &&;
    // In a field of the same name, unless another is given: a number always, a text once there is one.
    SavedKey shown(std::string as = {}) &&;
    SavedKey shown(Shown when, std::string as = {}) &&;

    static constexpr const char *claimsKey = "LatestClaims", *claimedAt = "at", *everyEntry = "*";

    static const std::vector<SavedKey>& rows();
    static const std::vector<SavedKey>& all();  // that the cloud keeps
    static const SavedKey* find(const std::string& key);
    static bool hasRow(std::string key);
    static std::vector<std::string> ofDevice();

    bool isText() const { return type == text || type == moment; }
    bool tellsDay() const { return type == moment || type == date; }
    bool isOfDays() const;       // or of a run that is
    engine::Json saved() const;  // null: none
    int least() const;           // of a number
    void save(const engine::Json& value) const;
    // What stands in the cloud for a value that has been deleted. One that is absent there says nothing: older games
    // drop what they don't know.
    engine::Json deleted() const;

    using Amounts = std::map<std::string, int64_t>;  // by the places of all numbers to which devices add
    Amounts sums(const engine::Json& value) const;
    using Claims = std::map<std::string, Amounts>;  // by their names
    static Claims claimsIn(const engine::Json& text);

    // What this device and the cloud make together. `known` is what the cloud last knew of this device; where it says
    // nothing, the greater balance counts, less what is pending, the later moment, and the cloud's number. What both
    // have claimed since then is paid once.
    static engine::Json merged(const engine::Json& known, const engine::Json& here, const engine::Json& cloud);

    // The keys of events whose last run still has something here of which the cloud hasn't heard, though another device
    // has begun the next one. They stay until the event has paid what it owes and begins that one here, too.
    using Keys = std::set<std::string>;
    static Keys unpaid(const Keys& before, const engine::Json& known, const engine::Json& here,
                       const engine::Json& cloud);
};

// While the program starts.
struct SavedKeys {
    SavedKeys(const std::vector<SavedKey>& rows);
    SavedKeys(std::function<std::vector<SavedKey>()> inAssets);  // asked once the program has started
};
