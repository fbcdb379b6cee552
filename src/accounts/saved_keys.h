// Every saved value has a row that tells its fate: where it goes, what becomes of it when this device and another have
// changed it, and what others see of it in the player's record. The row stands with the feature that owns the value (an
// event's in its EventParts), and else in saved_table.cpp.
//
//     static const SavedKeys saved{{{WatchADTab::progressKey, SavedKey::balance},
//                                   {FreeCoinTab::timerKey, SavedKey::latest, SavedKey::moment}}};
#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/json_fwd.h"

// By full names, which tell the run, too: "GameTotalCoins", "DishHarvest/739682/HarvestCurrentProgress".
using SavedValues = std::map<std::string, engine::Json, std::less<>>;
const engine::Json& valueIn(const SavedValues& values, std::string_view name);  // null: none

struct SavedKey {
    enum Kind {
        device,  // not for the cloud; stays when another account signs in
        player,  // not for the cloud; goes with the player. Nothing that was bought, won or claimed

        latest,   // changed on one side: that side's; on both: the greater or later; a number without a memory: the
                  // cloud's
        seen,     // the same: a hint, a notice or a question that comes once. An open map doesn't change by it
        most,     // progress, records, unlocked things, marks of payment: never less than either side has
        balance,  // the changes of both sides count. What begins it anew is a claim (shell/rewards/claim.h)
        lives,    // the same, but what time gives back on both counts once
        time,     // the end of a countdown: what both sides have added to it counts
        list,     // "a$b": all that either side has
        record,   // JSON: each of its entries by itself. Of two that began at different times the newer one, but in a
                  // run the older: the other device would have found it. Closed stays closed, but for what was earned
        claims,   // what has been claimed lately (claims.h)
    };
    // A date is 20260302. An end is the first moment after its run. All others that name a moment lie within theirs.
    enum Type { number, text, flag, moment, date, end };
    // When a value that differs goes into the player's record.
    enum class Shown { never, always, ifGreater, ifSaved, ifFilled, onlyOnce, ifSocial, ifReadable, unlessHeld };
    enum EndsWith { nothing, account, team };  // a team ends for the player with the account, too

    std::string key;
    Kind kind = latest;
    Type type = number;
    std::string toldBy{};  // the key that counts its rounds, or names its team: part of its full name (runs.h)
    bool always = false;   // sent also while it is absent here, by older games, too
    std::string sum{};     // the entry of a record to which both sides add, or `everyEntry`
    std::string field{};   // in the player's record
    Shown inRecord = Shown::never;
    EndsWith endsWith = nothing;
    std::string cycle{};     // an event, or a day's gift: begins afresh with each of its runs (runs.h)
    bool isOwnGame = false;  // whose runs the player begins, and no calendar
    int64_t (*endOf)(const std::string& record) = nullptr;  // of two that were bought the one that lasts longer stays

    SavedKey adding(std::string entry) &&;
    SavedKey ending(EndsWith with) &&;
    SavedKey lastingTo(int64_t (*endOf)(const std::string& record)) &&;
    // In a field of the same name, unless another is given: a number always, a text once there is one.
    SavedKey shown(std::string as = {}) &&;
    SavedKey shown(Shown when, std::string as = {}) &&;

    static constexpr const char* everyEntry = "*";

    static const std::vector<SavedKey>& rows();
    static const std::vector<SavedKey>& all();  // that the cloud keeps
    static const SavedKey* find(std::string_view key);
    static bool hasRow(std::string key);
    static std::vector<std::string> ofDevice();

    // When a countdown was written: whoever has it sees by this that a clock was ahead.
    static SavedKey startOf(const std::string& countdown);
    // The first one tells the run.
    static std::vector<SavedKey> inCycle(const std::string& cycle, std::vector<SavedKey> values,
                                         bool isOwnGame = false);

    bool isText() const { return type == text || type == moment || type == end; }
    bool tellsDay() const { return type == moment || type == date || type == end; }
    engine::Json saved() const;  // null: none
    void save(const engine::Json& value) const;
    engine::Json readable(const engine::Json& value) const;  // null for another type's
    int64_t momentIn(const engine::Json& value) const;       // ticks; 0: none
    // What stands in the cloud for a value that has been deleted: for a number it isn't 0, which may be one. One that
    // is absent there says nothing: older games drop what they don't know.
    engine::Json deleted() const;

    using Amounts = std::map<std::string, int64_t>;  // by the places of all numbers to which devices add
    Amounts sums(const std::string& name, const engine::Json& value) const;

    // What this device and the cloud make together. `known` is what the cloud last knew of this device; where it says
    // nothing, the greater balance counts, less what is pending, the later moment, and the cloud's number. What both
    // have claimed since then is paid once.
    static SavedValues merged(const SavedValues& known, const SavedValues& here, const SavedValues& cloud);
};

// While the program starts.
struct SavedKeys {
    SavedKeys(const std::vector<SavedKey>& rows);
    SavedKeys(std::function<std::vector<SavedKey>()> inAssets);  // asked once the program has started
};
