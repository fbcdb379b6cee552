// The names in the ledger, put together and taken apart:
//     DishHarvest/739682/HarvestCurrentProgress@3    a value, with its run and round: what has begun afresh has another
//                                                    name. Of a record, or a sum, only that there is one
//     ChefFortune/739680/ChefFortuneData=            what the record says
//     ChefFortune/739680/ChefFortuneData#CapCounter  a number in it, to which all devices add
//     +1234, !free coins                             what a device has added, or a claim has brought, whoever made it
//     !free coins'                                   the same, come round again
//     !FoodRushData=/ChestCollected/0                a claim that sets this mark in a record
//     !order 4711, !phone 1767171600                 what was paid for with money, and a guest's price with its goods
//     +                                              what all had before, and what old claims have brought
#pragma once
#include <string>

#include "accounts/saved_keys.h"

struct LedgerName {
    const std::string_view text;

    // --- Of a value
    std::string_view run() const { return text.substr(0, text.substr(0, text.find_first_of("@=#")).rfind('/') + 1); }
    std::string_view cycle() const { return run().substr(0, run().find('/') + 1); }  // "DishHarvest/"
    std::string value() const { return std::string(text.substr(0, text.find_first_of("=#"))); }
    std::string number() const { return std::string(text.substr(text.find('#') + 1)); }
    const SavedKey* row() const {  // null for what this game doesn't know
        const std::string_view key = text.substr(run().size());
        return isAmounts() ? nullptr : SavedKey::find(key.substr(0, key.find_first_of("@=#")));
    }

    static std::string runsOf(const std::string& cycle) { return cycle + "/"; }
    static std::string run(const std::string& cycle, int64_t at) { return runsOf(cycle) + std::to_string(at) + "/"; }
    static std::string inRound(const std::string& value, const std::string& round) { return value + "@" + round; }
    static std::string contentOf(const std::string& value) { return value + "="; }
    static std::string numberIn(const std::string& value, const std::string& number) { return value + "#" + number; }

    // --- Of amounts
    bool isClaim() const { return text.starts_with('!'); }
    bool isOrder() const { return text.starts_with("!order "); }  // the store may deliver it again after months
    bool isAmounts() const { return isClaim() || text.starts_with('+'); }
    bool brings() const { return isOrder() || (isAmounts() && !isClaim() && text != before); }

    static constexpr const char* before = "+";
    static std::string addedBy(const std::string& device) { return "+" + device; }
    static std::string broughtBy(const std::string& claim) { return "!" + claim; }
    static std::string nextAfter(const std::string& claim) { return claim + "'"; }

    // --- Of a device, which writes into the cloud under another one: it has yet to hear what becomes of both there.
    static std::string inCloud(const std::string& device) { return device + "'"; }
    static bool isInCloud(const std::pair<const std::string, int64_t>& heard) { return heard.first.ends_with('\''); }
};
