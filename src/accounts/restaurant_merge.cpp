// The restaurants' records, which have documents of their own in the cloud: what is won or built stays.
#include "accounts/save_merge.h"
#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "platform/json.h"

static std::array<std::string, 2> keysOf(int restaurant) {
    const std::string number = std::to_string(restaurant);
    return {GameDataSave::LevelKey + number, GameDataSave::UpgradeKey + number};
}

Json SaveMerge::restaurantFields(int restaurant) {
    Json fields = Json::object();
    for (const std::string& key : keysOf(restaurant))
        if (std::string record = SPrefs::GetString(key); !record.empty()) fields[key] = record;
    return fields;
}

// A level that the player is past was won at least up to its key.
static int wonAtLeast(int level) {
    return level < highestLevel() ? KeyPlaces::wonUpTo(KeyPlaces::readList().at(level - 1)) : 0;
}

// What is here, or else the cloud's, with the greater number in each of its entries, and all that is unlocked in
// either.
static Json recordWith(const std::string& key, const Json& cloud) {
    const std::string stored = SPrefs::GetString(key);
    Json record = stored.empty() ? cloud : parseJson(stored);
    const bool isOfLevels = key.starts_with(GameDataSave::LevelKey);
    const char* table = isOfLevels ? "levelsInfo" : "upgradesInfo";
    for (auto& entry : record.at(table).items()) {
        int number = entry.value();
        number = std::max(number, cloud.at(table).value(entry.key(), number));
        entry.value() = number == 0 && isOfLevels ? wonAtLeast(std::stoi(entry.key())) : number;
    }
    for (const Json& item : cloud.value("unlockedUpgrades", Json::array()))
        if (!std::ranges::count(record["unlockedUpgrades"], item))
            record["unlockedUpgrades"].push_back(item.get<std::string>());
    return record;
}

// Two devices may each have won a key: their number follows from the levels.
static void countKeys(const Json& levels) {
    const std::vector<int> places = KeyPlaces::readList();
    int keys = TrucksLevelMaintain::instance->CurrentTruckStart(newestRestaurant());
    for (auto& [level, won] : levels.items()) keys += won > places.at(std::stoul(level) - 1);
    MyDB::SETDATA(DBKeys::BoxKeyCounter, std::max(keys, SPrefs::GetInt(DBKeys::BoxKeyCounter)));
}

static bool merge(const std::string& key, const std::string& cloud) {
    const std::string stored = SPrefs::GetString(key);
    const Json record = recordWith(key, parseJson(cloud));
    const std::string both = jsonText(record);
    SPrefs::SetString(key, both);
    if (key == GameDataSave::LevelKey + std::to_string(newestRestaurant())) countKeys(record.at("levelsInfo"));
    return both != stored;
}

bool SaveMerge::mergeRestaurants(const Json& fields) {
    bool changed = false;
    for (int restaurant = 1; restaurant <= TrucksLevelMaintain::instance->TruckLength(); ++restaurant)
        for (const std::string& key : keysOf(restaurant))
            if (const Json text = fields.value(key, Json()); text.is_string() && text != "")
                guarded("merging " + key, [&] { changed |= merge(key, text); });
    return changed;
}

// Entries that only the cloud has stay there: another device's game may be newer.
Json SaveMerge::restaurantWith(int restaurant, const Json& cloud) {
    Json document = cloud;
    for (const Json here = restaurantFields(restaurant); const auto& [key, ours] : here.items())
        guarded("merging " + key, [&] {
            const std::string theirs = cloud.value(key, "");
            Json record = parseJson(theirs.empty() ? ours.get<std::string>() : theirs);
            record.update(recordWith(key, record), true);
            document[key] = jsonText(record);
        });
    return document;
}
