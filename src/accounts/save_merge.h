// The save and its documents in the cloud. A device remembers, beside the values themselves, what the cloud last knew
// of them; so a merge can tell what has been changed here from what another device has changed (saved_keys.h).
#pragma once
#include <string>

#include "accounts/saved_keys.h"
#include "core/engine.h"
#include "platform/json_fwd.h"

struct SaveMerge {
    static constexpr const char* memoryKey = "KnownInCloud";
    static inline Signal<> tookOver;  // the save has other values now: who keeps copies reads them again

    static engine::Json AddDataIntoGlobalDataDict();  // the owner's values, as they are here

    // From any save document into the save; a damaged field is skipped. Tells whether more than the purse has changed.
    static bool merge(const engine::Json& fields);

    // The restaurants' records (restaurant_merge.cpp), by their keys in the save.
    static engine::Json restaurantFields(int restaurant);
    static bool mergeRestaurant(const std::string& key, const engine::Json& text);  // tells whether it has changed

    // What older games kept only in the player's record; a value that the cloud's save has goes first.
    static void mergeRecord(const engine::Json& values);
    static void add(const SavedValues& values);  // of which nobody knows what they were before

    // The whole documents as both sides make them, to be written; the save stays as it is. The answer to a write may be
    // lost, so the balances carry a mark by which this device knows it again: "" if there is nothing to write.
    static engine::Json restaurantWith(int restaurant, const engine::Json& cloud);
    static std::string putBalancesInto(engine::Json& document);
    static void noteHeld(const std::string& mark);
    static std::string newMark();

    // A save in the cloud begins with a mark. Who deletes their data and plays on has another one.
    static bool isOfOtherLife(const std::string& beginning);  // than what this device knows
    static void noteLife(const std::string& beginning);
    static std::string life();  // the mark that it knows, else a new one
    static void forgetCloud();
    static void noteSignOut();  // what is spent from now on may be somebody else's

    // After signing in, with a game that hasn't been played yet: what a new player starts with adds nothing to what the
    // account has.
    static void noteNewPlayer();

    // At the start. A damaged amount is what the cloud last knew of it, or none: less than that would lock what it
    // buys.
    static void mendAmounts();

    static bool isNews();  // the cloud doesn't know the present values

    // Names the claim of what is counted under `key`, and takes so many: if they were there when the player's devices
    // last met, all have the same; else they were won or bought here.
    static std::string claimName(const std::string& key, int many);
};
