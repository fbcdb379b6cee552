// Values of the save that belong to the player's account rather than to this device: the cloud's save carries them to
// the next one, their record in the cloud shows them to others, or they end with the account or with the team. Each
// feature adds its own from its own file, an event in its EventParts; accounts/save_merge.cpp and
// users/reconciliation.cpp follow these rules.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "accounts/saved_keys.h"

struct AccountValue {
    // When a value of the save that differs goes into the record.
    enum class Copy {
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
    enum class EndsWith { nothing, account, team };  // a team ends for the player with the account, too

    std::string key;
    SavedKey::Type type = SavedKey::number;
    Copy copy = Copy::never;
    EndsWith endsWith = EndsWith::nothing;
    std::string field{};  // in the record, where it isn't named as the key
    // How the cloud's save merges it, and during what run; none: it stays on this device.
    std::optional<SavedKey::Kind> kind{};
    std::string run{};
    std::string sum{};  // see SavedKey

    // The usual ones: a number that only grows during its run, and a text that replaces an older one.
    static AccountValue counter(std::string key, EndsWith end = EndsWith::nothing) {
        return {std::move(key), SavedKey::number, Copy::always, end};
    }
    // Those that only the player's other devices need to know.
    static AccountValue own(std::string key, SavedKey::Type type, SavedKey::Kind kind, std::string run = {}) {
        return {.key = std::move(key), .type = type, .kind = kind, .run = std::move(run)};
    }
    static AccountValue raceRecord(std::string key) {  // against made-up players
        return {.key = std::move(key), .type = SavedKey::text, .endsWith = EndsWith::account, .kind = SavedKey::record};
    }
    static AccountValue record(std::string key, std::string field = {}) {
        return {std::move(key), SavedKey::text, Copy::ifSaved, EndsWith::nothing, std::move(field)};
    }

    AccountValue merging(SavedKey::Kind its, std::string during = {}) && {
        kind = its;
        run = std::move(during);
        return std::move(*this);
    }

    AccountValue adding(std::string entry) && {
        sum = std::move(entry);
        return std::move(*this);
    }

    bool isInRecord() const { return copy != Copy::never || !field.empty(); }
    const std::string& fieldName() const { return field.empty() ? key : field; }

    static const std::vector<AccountValue>& all();
    static void deleteThoseOf(EndsWith end);  // the records of events' runs among them
};

// While the program starts: static const AccountValues treasure{{AccountValue::counter("TreasureCards")}};
struct AccountValues {
    AccountValues(const std::vector<AccountValue>& values);
    AccountValues(std::function<std::vector<AccountValue>()> inAssets);  // asked once the program has started
};

// The records that an event keeps for its present run (core/time/event_schedule.h) end, too.
struct AccountRun {
    AccountRun(std::string event, AccountValue::EndsWith end);
};
