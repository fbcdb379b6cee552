// What the collectors of telemetry share among themselves.
#pragma once
#include "core/engine.h"
#include "core/save/secure_store.h"
#include "core/state/restaurant_numbering.h"
#include "core/state/reward.h"
#include "core/telemetry/writer.h"
#include "platform/doors/device.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"

namespace collecting {

inline constexpr size_t MaxDocCount = 100;  // of entries in a list, and of lists that wait; more are dropped

struct Boosters {
    int NoBurn = 0, TwoX = 0, InstaCook = 0, AutoServe = 0, Candy = 0, Magic = 0, InstaServe = 0, Time = 0,
        Customer = 0, ExtraChance = 0;

    int* countOf(RewardType booster) {
        switch (booster) {
            case RewardType::NoBurn: return &NoBurn;
            case RewardType::TwoXCoin: return &TwoX;
            case RewardType::InstaCook: return &InstaCook;
            case RewardType::AutoServeBooster: return &AutoServe;
            case RewardType::CandyBooster: return &Candy;
            case RewardType::MagicBooster: return &Magic;
            case RewardType::InstaServe: return &InstaServe;
            case RewardType::ExtraChanceTime: return &Time;
            case RewardType::ExtraChanceCustomer: return &Customer;
            case RewardType::ExtraChanceThreeConstraint: return &ExtraChance;
            default: return nullptr;
        }
    }
};
JSON_FIELDS(Boosters, NoBurn, TwoX, InstaCook, AutoServe, Candy, Magic, InstaServe, Time, Customer, ExtraChance)

// What is absent or damaged begins anew: telemetry never stands in a player's way.
template <class Record>
Record recordIn(const std::string& text) try {
    return text.empty() ? Record{} : parseJson(text).get<Record>();
} catch (const std::exception&) { return {}; }

template <class Record>
Record stored(std::string_view key) {
    return recordIn<Record>(SPrefs::GetString(key));
}

// The records that a collector keeps for each restaurant.
inline TelemetryRecords storedOfRestaurants(std::string (*keyOf)(int restaurant)) {
    TelemetryRecords all;
    for (int restaurant = 1; restaurant <= TrucksLevelMaintain::instance->TruckLength(); ++restaurant)
        if (std::string key = keyOf(restaurant); SPrefs::HasKey(key)) all.emplace_back(key, SPrefs::GetString(key));
    return all;
}

// True once after each update: what an earlier version gathered is not to be sent under this one's name.
inline bool isNewVersion(const char* marker) {
    if (Preferences::get(marker) == Device::appVersion()) return false;
    Preferences::set(marker, Device::appVersion());
    return true;
}

}  // namespace collecting
