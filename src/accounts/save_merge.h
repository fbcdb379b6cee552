// The save and its documents in the cloud: the ledger (ledger.h), the same values under plain keys for older games, and
// the restaurants' records.
#pragma once
#include <string>

#include "accounts/saved_keys.h"
#include "core/engine.h"
#include "platform/json_fwd.h"
#include "shell/rewards/claim.h"

struct SaveMerge {
    static inline Signal<> tookOver;  // the save has other values now: who keeps copies reads them again

    static engine::Json ownersValues();  // as they are here

    // Into the save. Tells whether more than the purse has changed. Where older games have written, there may be no
    // ledger, and `balances` have changed since.
    static bool hear(const engine::Json& ledger, const engine::Json& balances);
    // A restaurant's records (restaurant_merge.cpp); a damaged field is skipped.
    static bool mergeRestaurants(const engine::Json& fields);
    static engine::Json restaurantFields(int restaurant);

    // What older games kept only in the player's record, once; a value that the save has goes first.
    static constexpr const char* recordKey = "PlayersRecordRead";
    static void mergeRecord(const engine::Json& values);
    static void add(const SavedValues& values);  // of which nobody knows what they were before

    // The whole documents as both sides make them, to be written; the save stays as it is. False: they are so already.
    static bool putInto(engine::Json& ledger, engine::Json& balances);
    static engine::Json restaurantWith(int restaurant, const engine::Json& cloud);
    static void noteTold();  // the last write has held
    static bool noteNews();  // false: the cloud knows the present values

    // A save in the cloud begins with a mark. Who deletes their data and plays on has one that tells so, and no device
    // brings back what was there before.
    static constexpr const char* anew = "anew";
    static bool isOfOtherLife(const std::string& mark);  // than what this device knows
    static void noteLife(const std::string& beginning);
    static std::string life(const std::string& otherwise);  // the mark that it knows, if any

    // While the owner is signed out somebody else may have this device. What they earn comes into the owner's game, and
    // nothing else: all is as it was then.
    static constexpr const char* leftKey = "LedgerLeft";
    static void noteSignOut();
    static std::string ownersLedger();

    // Names the claim that takes something of `key` by who has brought it: two devices that have both had the same key
    // open the same box with it, and with a key of its own each opens one. What old claims have taken is told by what
    // is left, for their entries are added up.
    static ClaimName claimName(const std::string& key);

    static void mendAmounts();  // at the start. A damaged amount is what it last was
};
