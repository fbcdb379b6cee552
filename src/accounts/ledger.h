// All that a player has, as their devices tell it to each other and to the cloud. Every value has an entry that tells
// who changed it last and when, and everybody notes up to which moment they have heard of whom. So they may meet in any
// order and as often as they like. docs/two_devices.md shows it with an example.
//
// Where an account has a game of its own, who signs in to it brings gifts, never bills: what their game has earned or
// bought beyond what every newcomer has, and what counts as the greatest. All else is as the account has it.
#pragma once
#include <functional>
#include <map>
#include <string>

#include "accounts/ledger_names.h"
#include "platform/json.h"

struct Ledger {
    struct Entry {
        std::string by;
        int64_t at = 0;  // seconds, and later than all that `by` had heard of
        engine::Json is;
        bool operator==(const Entry&) const = default;
    };
    std::map<std::string, Entry, std::less<>> entries;  // by what ledger_names.h tells
    std::map<std::string, int64_t> heard;               // up to when, by device

    // --- Of this device alone
    std::string me, place;                    // its name here, and the device that has given it
    std::string was;                          // its name when it last met the cloud
    std::string began;                        // the cloud's save
    std::map<std::string, std::string> open;  // as older games noted which run the save holds (runs.cpp)
    int64_t told = 0;                         // the cloud has heard of this device until then
    bool operator==(const Ledger&) const;

    // The save's: notes all that has changed there until now, by this device or by a claim.
    static constexpr const char *key = "Ledger", *knownKey = "LedgerKnows";
    static const Ledger& update(const std::string& whose = {});
    static const Ledger& kept();             // as it was last noted: enough to tell the runs
    static const SavedValues& valuesKept();  // its values
    void keep() const;                       // the save has them
    std::string text() const;

    static Ledger of(const engine::Json& document);  // the cloud's; none where it is damaged
    engine::Json document() const;

    int64_t heardOf(const std::string& who) const { return heard.contains(who) ? heard.at(who) : 0; }
    bool hasMet() const { return std::ranges::any_of(heard, LedgerName::isInCloud); }
    bool hasHeard(const Entry& it) const { return heardOf(it.by) >= it.at; }
    void note(const SavedValues& values, const std::string& whose);  // null: is gone. What isn't named stays
    void unite(SavedValues values, const std::string& whose);        // nobody knows what they were before
    std::string mine() const { return LedgerName::addedBy(me); }
    void join(const Ledger& other);
    SavedValues values() const;

    void addUpClaims(const std::string& name);   // of which nobody needs to be asked any more
    void forgiveDebts(const std::string& name);  // two devices may have spent the same last coin

    // If the cloud has heard more of the name that this device had when its save was opened than the device itself, the
    // save has come out of a backup and keeps its new one.
    void recognise(const engine::Json& cloud);

  private:
    int64_t next() const;
    void begin();
    void rename();
    SavedValues keepGifts(const Ledger& account);  // at the first meeting. Tells what goods there are then
    void settle(const std::string& name, const SavedValues& sums);  // it comes to these
    void addUp(const std::string& name, const std::function<bool(const LedgerName&, const Entry&)>& isPart);
};
