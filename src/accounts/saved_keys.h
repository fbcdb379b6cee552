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
    // What becomes of a value that two devices have changed before they heard of each other.
    enum Kind {
        device,  // not for the cloud; stays when another account signs in
        player,  // not for the cloud; goes with the player. Nothing that was bought, won or claimed

        latest,   // the greater or later; a guest who signs in gets the account's
        seen,     // the same: a hint, a notice or a question that comes once. An open map doesn't change by it
        most,     // progress, records, unlocked things, marks of payment: the greater
        balance,  // what both have added or taken counts. What begins it anew is a claim (shell/rewards/claim.h)
        time,     // the end of a countdown: what both have added counts
        list,     // "a$b": all that either has
        record,   // JSON: the greater of each of its entries. Of two that began at different times the newer one, but
                  // in a run the older: the other device would have found it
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
    bool always = false;   // older games want it also while it is absent
    std::string sum{};     // the entries of a record to which both sides add, or `everyEntry`
    std::string field{};   // in the player's record
    Shown inRecord = Shown::never;
    EndsWith endsWith = nothing;
    std::string cycle{};     // an event, or a day's gift: begins afresh with each of its runs (runs.h)
    bool isOwnGame = false;  // whose runs the player begins, and no calendar
    bool isStake = false;    // a level takes it back until it is won: others hear of it only once that is decided
    int64_t (*endOf)(const std::string& record) = nullptr;  // of two that were bought the one that lasts longer stays
    std::string claims{};  // "finished restaurant ": those have been had up to this number; all by a text

    SavedKey adding(std::string entry) &&;
    SavedKey ending(EndsWith with) &&;
    SavedKey atStake() &&;
    SavedKey lastingTo(int64_t (*endOf)(const std::string& record)) &&;
    SavedKey marking(std::string claims) &&;
    // In a field of the same name, unless another is given: a number always, a text once there is one.
    SavedKey shown(std::string as = {}) &&;
    SavedKey shown(Shown when, std::string as = {}) &&;

    static constexpr const char *everyEntry = "*", *ofRun = "_Run";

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
    bool isSum() const { return kind == balance || kind == time; }
    bool isGreatest() const { return kind == most || kind == list || (kind == record && !tellsDay()); }
    engine::Json none() const;  // in a player's record

    bool marks(const std::string& claim, const engine::Json& value) const;

    // Of two values of which neither device had heard the other's.
    engine::Json united(const engine::Json& earlier, const engine::Json& later) const;

    // The numbers in a record that are sums: each is told, and is 0 in the answer.
    using Told = std::function<void(const std::string& entry, const engine::Json& number)>;
    engine::Json withoutSums(const engine::Json& text, const Told& tell) const;
    static engine::Json with(const engine::Json& text, const std::string& entry, int number);
    static engine::Json recordOf(const engine::Json& text);  // null for a damaged one
};

// While the program starts.
struct SavedKeys {
    SavedKeys(const std::vector<SavedKey>& rows);
    SavedKeys(std::function<std::vector<SavedKey>()> inAssets);  // asked once the program has started
};
