// The restaurants' records, which have documents of their own in the cloud: what is won or built stays.
#include "accounts/save_merge.h"
#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/secure_store.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"

Json SaveMerge::restaurantFields(int restaurant) {
    Json fields = Json::object();
    for (const char* prefix : {GameDataSave::LevelKey, GameDataSave::UpgradeKey}) {
        std::string key = prefix + std::to_string(restaurant);
        if (std::string record = SPrefs::GetString(key); !record.empty()) fields[key] = record;
    }
    return fields;
}

static bool namesRestaurant(const std::string& key, std::string_view prefix) {
    int restaurant = 0;
    return key.starts_with(prefix) && readNumber(std::string_view(key).substr(prefix.size()), restaurant) &&
           restaurant >= 1 && restaurant <= TrucksLevelMaintain::instance->TruckLength();
}

// The first of two records of a restaurant, with the greater number in each of its entries, and all that is unlocked in
// either.
static Json greaterOf(const std::string& key, Json record, const Json& other) {
    const bool isOfLevels = key.starts_with(GameDataSave::LevelKey);
    const char* table = isOfLevels ? "levelsInfo" : "upgradesInfo";
    for (auto& entry : record.at(table).items()) {
        int number = entry.value();
        entry.value() = std::max(number, other.at(table).value(entry.key(), number));
    }
    if (isOfLevels) return record;
    auto unlockedIn = [](const Json& it) { return it.value("unlockedUpgrades", std::vector<std::string>()); };
    std::vector<std::string> unlocked = unlockedIn(record);
    for (const std::string& item : unlockedIn(other))
        if (std::ranges::count(unlocked, item) == 0) unlocked.push_back(item);
    record["unlockedUpgrades"] = unlocked;
    return record;
}

bool SaveMerge::mergeRestaurant(const std::string& key, const Json& text) {
    constexpr int subLevels = 3;
    const std::string stored = SPrefs::GetString(key);
    if ((!namesRestaurant(key, GameDataSave::LevelKey) && !namesRestaurant(key, GameDataSave::UpgradeKey)) ||
        !text.is_string() || text == "")
        return false;
    const Json cloud = parseJson(text.get<std::string>());
    Json merged = greaterOf(key, stored.empty() ? cloud : parseJson(stored), cloud);
    const std::vector<int> keyPositions = KeyPlaces::readList();
    // A level that the player is past was won at least up to its key.
    if (merged.contains("levelsInfo"))
        for (auto& entry : merged["levelsInfo"].items())
            if (int level = std::stoi(entry.key()); entry.value() == 0 && level < highestLevel())
                entry.value() = std::min(subLevels, keyPositions.at(level - 1) + 1);
    SPrefs::SetString(key, jsonText(merged));
    return jsonText(merged) != stored;
}

// Entries that only the cloud has stay there: another device's game may be newer.
Json SaveMerge::restaurantWith(int restaurant, const Json& cloud) {
    Json document = cloud, here = restaurantFields(restaurant);
    for (const auto& field : here.items())
        guarded("merging " + field.key(), [&] {
            if (cloud.value(field.key(), "").empty()) {
                document[field.key()] = field.value();
                return;
            }
            Json record = parseJson(cloud[field.key()].get<std::string>());
            record.update(greaterOf(field.key(), parseJson(field.value().get<std::string>()), record), true);
            document[field.key()] = jsonText(record);
        });
    return document;
}
