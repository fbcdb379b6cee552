// All that a player has, as their devices tell it to each other and to the cloud. Every value has an entry that tells
// who changed it last and when, and everybody notes up to which moment they have heard of whom. So when two of them
// meet, it is known what is new:
//
//   - of two entries the newer one is that of the side which has heard of the other's;
//   - what one side lacks, though it has heard of it, is gone there;
//   - only where neither has heard of the other's does the value's row decide (saved_keys.h).
//
// An amount is what all have added to it: each device has an entry for its own changes, and each claim has one, so that
// it counts once whoever makes it. They may meet in any order and as often as they like. An answer that is lost, a
// backup or a copied save does no harm.
//
// Where an account has a game of its own, who signs in to it brings gifts, never bills: what their game has earned or
// bought beyond what every newcomer has, and what counts as the greatest. All else is as the account has it.
#pragma once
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
    std::map<std::string, int64_t> met;                 // how far the cloud was when they last met it, by device

    // --- Of this device alone
    std::string me, place;                    // its name here, and the device that has given it
    std::string began;                        // the cloud's save
    std::map<std::string, std::string> open;  // whose values the save holds, by cycle: "DishHarvest/739682/"
    int64_t told = 0;                         // the cloud has heard of this device until then

    // The save's, with all that has changed there until now, by this device or by a claim.
    static constexpr const char* key = "Ledger";
    static Ledger inSave(const std::string& claim = {});
    static const Ledger& kept();  // as it was last kept: enough to tell the runs
    void keep() const;
    std::string text() const;

    static Ledger of(const engine::Json& document);  // the cloud's; none where it is damaged
    engine::Json document() const;

    int64_t heardByAll() const;  // but for a device that has been away for long
    int64_t heardOf(const std::string& who) const { return heard.contains(who) ? heard.at(who) : 0; }
    bool hasMet() const { return met.contains(LedgerName::atHome(me)); }
    bool hasHeard(const Entry& it) const;
    void note(const SavedValues& values, const std::string& whose);  // null: is gone. What isn't named stays
    std::string mine() const { return LedgerName::addedBy(me); }
    void join(const Ledger& other);
    SavedValues values() const;

    // In the cloud, after a join. A claim that all devices have heard of needs no entry any more.
    void settle(const Ledger& before);

  private:
    int64_t next() const;
    bool isStrangeTo(const Ledger& account) const;
    void keepGifts(const Ledger& account);  // at the first meeting
};
