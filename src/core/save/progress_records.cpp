/*
 * Keeps the restaurants' records in two maps and in the save, and makes those that are missing.
 * The lookups read a record from the save when it is first asked for, so they work before the
 * loading routine has come to it. A change is made in memory first, then the whole record is
 * stored as JSON through SetLocalSavedData, which marks the restaurant for the cloud. Loading
 * first mends the player's place, since the newest restaurant decides how far it goes.
 */
#include "core/save/progress_records.h"

#include <algorithm>
#include <numeric>
#include <ranges>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "platform/json.h"
#include "platform/resources.h"

static constexpr int subLevels = 3;

// ------------------------------------------------------------------ TruckData

void TruckData::CreateNewLevels(int restaurant) {
    if (restaurant < 1) return;
    auto& numbering = *TrucksLevelMaintain::instance;
    // CurrentTruckStart is the last level before the restaurant: with a start of 40 and an end of
    // 80, levels 41 to 80 join. try_emplace leaves known levels as they are, so this may run on a
    // filled record.
    for (int level = numbering.CurrentTruckStart(restaurant) + 1; level <= numbering.CurrentTruckLevelsEnd(restaurant);
         ++level)
        levelsInfo.try_emplace(level, 0);
}

// Counts one more completed sub-level, in memory only; the caller stores the record. A level at 2
// goes to 3 and from then on stays there. An unknown level is logged and not added.
void TruckData::SaveLevel(int level) {
    auto found = levelsInfo.find(level);
    std::string number = std::to_string(level);
    if (found == levelsInfo.end()) return DebugClass::DebugNormalMessage("ID Not Found " + number);
    if (found->second >= subLevels) return DebugClass::DebugNormalMessage("Can't save this level is at max " + number);
    ++found->second;
    DebugClass::DebugMessageWithColor("SaveLevelSuccess", "blue");
}

int TruckData::GetLevelStatus(int level) {
    if (levelsInfo.empty()) {
        DebugClass::DebugNormalMessage("Id Not Found " + std::to_string(level));
        return -1;
    }
    // A level that came with an update joins the record; what was reached in the others stays.
    if (!levelsInfo.contains(level)) {
        DebugClass::DebugMessageWithColor("LevelInfo Not Proper " + std::to_string(level) + " Generating New Levels",
                                          "red");
        // The record doesn't hold its restaurant's number, so that is found from its lowest level;
        // the test for an empty record above makes begin() valid. The new levels are not stored
        // here.
        CreateNewLevels(TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(levelsInfo.begin()->first));
    }
    auto found = levelsInfo.find(level);
    return found == levelsInfo.end() ? 0 : found->second;
}

int TruckData::GetTotalSubLevelsCompleted() const {
    auto completed = levelsInfo | std::views::values;
    return std::accumulate(completed.begin(), completed.end(), 0);
}
bool TruckData::AreAllLevelCompleted() const {
    return std::ranges::all_of(levelsInfo | std::views::values, [](int completed) { return completed >= subLevels; });
}

// ------------------------------------------------------------------ UpgradeData

int UpgradeData::GetUpgradeStatus(std::string_view item) const {
    auto found = upgradesInfo.find(item);
    if (found != upgradesInfo.end()) return found->second;
    DebugClass::DebugNormalMessage("Item id not found " + std::string(item));
    return -1;
}
void UpgradeData::UpgradeItem(std::string_view item) {
    auto found = upgradesInfo.find(item);
    if (found == upgradesInfo.end()) return DebugClass::DebugNormalMessage("Item ID not found " + std::string(item));
    ++found->second;
}
void UpgradeData::AddNewItem(std::string item, int level) { upgradesInfo.try_emplace(std::move(item), level); }
bool UpgradeData::IsUpgradeUnlocked(std::string_view item) const {
    return std::ranges::find(unlockedUpgrades, item) != unlockedUpgrades.end();
}
void UpgradeData::AddUpgradeInUnlocked(std::string item) {
    if (!IsUpgradeUnlocked(item)) unlockedUpgrades.push_back(std::move(item));
}

// ------------------------------------------------------------------ Their stored form

// Levels are members by their number, not the list of pairs that the library would make of the map.
static void to_json(Json& json, const TruckData& data) {
    Json levels = Json::object();
    for (auto [level, completed] : data.levelsInfo) levels[std::to_string(level)] = completed;
    json = {{"levelsInfo", levels}};
}
static void from_json(const Json& json, TruckData& data) {
    // A missing member, or a name that isn't a number, throws, and readInto then treats the whole
    // text as damaged. A number out of range is only clamped: 7 becomes 3.
    for (auto& [level, completed] : json.at("levelsInfo").items())
        data.levelsInfo[std::stoi(level)] = std::clamp(completed.get<int>(), 0, subLevels);
}
JSON_FIELDS(UpgradeData, upgradesInfo, unlockedUpgrades)

// ------------------------------------------------------------------ GameDataSave

static std::string keyOf(DataType type, int restaurant) {
    return (type == DataType::Level ? GameDataSave::LevelKey : GameDataSave::UpgradeKey) + std::to_string(restaurant);
}

// Both kinds of record are stored through here, so that storing one always marks its restaurant.
// The set holds a restaurant once, however often it is written.
void GameDataSave::SetLocalSavedData(DataType type, int restaurant, const std::string& json) {
    MyDB::SETDATA(keyOf(type, restaurant), json, GetTypeClass::StringType);
    changed.insert(restaurant);
}
std::string GameDataSave::GetLocalSavedData(DataType type, int restaurant) const {
    return SPrefs::GetString(keyOf(type, restaurant));
}

// Only what is in neither memory nor the save is begun anew. A text that can't be read is kept aside, so that nothing
// the player has reached is lost for good.
template <class Data>
static bool readInto(std::map<int, Data>& records, DataType type, int restaurant) {
    // A record in memory wins; a text that was put into the save since is read only after LoadData
    // has cleared the maps.
    if (records.contains(restaurant)) return true;
    std::string key = keyOf(type, restaurant), text = SPrefs::GetString(key);
    if (text.empty()) return false;
    try {
        records[restaurant] = parseJson(text).get<Data>();
        return true;
    } catch (const std::exception& failure) {
        logError(key + " can't be read and begins anew: " + failure.what());
        // CreateUpgrades would take an entry left behind for a real record and do nothing.
        records.erase(restaurant);
        // Kept as TruckLevels_2_damaged, for instance; the next damaged text of the same record
        // replaces it.
        SPrefs::SetString(key + "_damaged", text);
        return false;
    }
}

// Also false while there is no numbering, so whoever gets past this may use its instance.
static bool isDefined(int restaurant) {
    return TrucksLevelMaintain::instance && restaurant <= int(TrucksLevelMaintain::instance->TruckNames.size());
}
static bool checkDefined(int restaurant) {
    if (isDefined(restaurant)) return true;
    DebugClass::DebugNormalMessage("Truck not defined in TrucksLevelMaintain " + std::to_string(restaurant));
    return false;
}

void GameDataSave::onWake() {
    if (instance != this) return;
    Scenes::keep(node());
}
void GameDataSave::onStart() {
    listening_.add(GameDelegates::deleteUserDataInvoke, [this] { ResetDatas(); });
    LoadData();
}

// A damaged level would send the player back to the first, a damaged number of keys open restaurants too early, and a
// damaged number of restaurants close them all. Nobody has won more than the level they are at, or many more keys than
// that: of the three numbers, two tell where the player is.
static void mendPlace() {
    if (!TrucksLevelMaintain::instance) return;
    const TrucksLevelMaintain& numbering = *TrucksLevelMaintain::instance;
    auto sound = [](const char* key) {
        // A number out of range counts as 0, that is, as unknown.
        const int number = SPrefs::GetInt(key);
        return number < 0 || number > 100'000 ? 0 : number;  // a later game may have more levels, but not so many
    };
    const int won = sound(DBKeys::LastHighestLevelCompleted), keys = sound(DBKeys::BoxKeyCounter);
    int level = sound(DBKeys::LastHighestLevelUnlocked);
    // The level is doubted only when it is 0 or below both other numbers. With 40 won, 38 keys and
    // level 1 it becomes 41, the one after the last won; with 0 keys it stays at 1, as two numbers
    // then agree.
    if (level == 0 || level < std::min(won, keys)) {
        level = std::min(std::max(won, keys) + 1, numbering.LastLevel());
        MyDB::SETDATA(DBKeys::LastHighestLevelUnlocked, level);
    }
    constexpr int fromElsewhere = 5;  // not won in a level
    // Reads the stored number again, because sound() has turned a huge one into 0. With 40 won and
    // level 41, up to 46 keys are believed; 5000 would be set to 40.
    if (SPrefs::GetInt(DBKeys::BoxKeyCounter) > std::max(won, level) + fromElsewhere)
        MyDB::SETDATA(DBKeys::BoxKeyCounter, std::max(won, level - 1));
    // Comes last, as it needs the mended level.
    if (newestRestaurant() < 1) MyDB::SETDATA(DBKeys::LastTruckUnlocked, numbering.GetCurrentTruckByTruckLevel(level));
}

// The old routine is stopped first, or it would go on filling the cleared maps and report them as
// loaded. Pointers from GetTruckData and GetUpgradeData are invalid after this.
void GameDataSave::LoadData() {
    loading_.stop();
    mendPlace();
    IsAllDataLoaded = false;
    GameTrucksData.clear();
    GameUpgradesData.clear();
    loading_ = run(load());
}

Routine GameDataSave::load() {
    // The limit is asked for again each round, so a restaurant opened meanwhile is loaded too. The
    // waits spread the reading over two frames a restaurant.
    for (int restaurant = 1; restaurant <= newestRestaurant(); ++restaurant) {
        for (DataType type : {DataType::Level, DataType::Upgrade})
            DebugClass::DebugMessageWithColor(GetLocalSavedData(type, restaurant), "black");
        CheckDictonaryContainsTruck(restaurant);
        co_await nextFrame();
        CheckDictonaryContainsUpgrades(restaurant);
        co_await nextFrame();
    }
    IsAllDataLoaded = true;
}

void GameDataSave::ResetDatas() {
    for (int restaurant = 1; isDefined(restaurant); ++restaurant) {
        SPrefs::DeleteKey(keyOf(DataType::Level, restaurant));
        SPrefs::DeleteKey(keyOf(DataType::Upgrade, restaurant));
    }
    // Has to precede LoadData, which loads up to the newest restaurant.
    MyDB::SETDATA(DBKeys::LastTruckUnlocked, 1);
    LoadData();
}

// ------------------------------------------------------------------ Levels

bool GameDataSave::CheckDictonaryContainsTruck(int restaurant) {
    if (!isDefined(restaurant)) {
        DebugClass::DebugNormalMessage("Truck Not Defined");
        return false;
    }
    if (!readInto(GameTrucksData, DataType::Level, restaurant)) {
        GameTrucksData[restaurant].CreateNewLevels(restaurant);
        SaveTruckData(restaurant, GameTrucksData[restaurant]);
    }
    return true;
}

// Null for an undefined restaurant. A std::map doesn't move its entries, so the pointer stays good
// while others join.
TruckData* GameDataSave::GetTruckData(int restaurant) {
    return CheckDictonaryContainsTruck(restaurant) ? &GameTrucksData[restaurant] : nullptr;
}

void GameDataSave::SaveLevel(int level) {
    SaveLevel(TrucksLevelMaintain::instance->GetCurrentTruckByTruckLevel(level), level);
}
void GameDataSave::SaveLevel(int restaurant, int level) {
    if (!checkDefined(restaurant)) return;
    // Can't be null: checkDefined has just passed the test that GetTruckData makes.
    TruckData& data = *GetTruckData(restaurant);
    data.CreateNewLevels(restaurant);  // an update may have brought this one
    data.SaveLevel(level);
    SaveTruckData(restaurant, data);
}
void GameDataSave::SaveTruckData(int restaurant, const TruckData& data) {
    SetLocalSavedData(DataType::Level, restaurant, jsonText(data));
}

// ------------------------------------------------------------------ Kitchen upgrades

static std::vector<std::string> shippedItems(int restaurant) {
    std::vector<std::string> ids;
    Resources::use("ScriptableItemsData/Truck" + std::to_string(restaurant), [&](const Json& items) {
        for (const Json& item : items) ids.push_back(item.at("ItemID"));
    });
    return ids;
}

// True says that the restaurant is defined, not that its record exists: for one that doesn't ship
// with the app, the event only reports the gap, and the items may come later through
// CreateUpgrades.
bool GameDataSave::CheckDictonaryContainsUpgrades(int restaurant) {
    if (!isDefined(restaurant)) {
        DebugClass::DebugNormalMessage("Truck Not Defined");
        return false;
    }
    if (readInto(GameUpgradesData, DataType::Upgrade, restaurant)) return true;
    if (restaurant <= TrucksLevelMaintain::TrucksAvailableInLocal())
        CreateUpgrades(restaurant, shippedItems(restaurant));
    else
        GameDelegates::onUpgradeRecordMissing(restaurant);
    return true;
}

void GameDataSave::CreateUpgrades(int restaurant, const std::vector<std::string>& items) {
    // An empty list must not make a record, as an empty one would count as present and keep the
    // real items out.
    if (items.empty() || GameUpgradesData.contains(restaurant)) return;
    for (const std::string& item : items) GameUpgradesData[restaurant].AddNewItem(item);
    SaveUpgradeData(restaurant, GameUpgradesData[restaurant]);
}

UpgradeData* GameDataSave::GetUpgradeData(int restaurant) {
    if (!CheckDictonaryContainsUpgrades(restaurant)) return nullptr;
    // Looked up with find, since operator[] would add an empty record that then counts as present.
    auto found = GameUpgradesData.find(restaurant);
    return found == GameUpgradesData.end() ? nullptr : &found->second;
}
int GameDataSave::GetItemStatus(int restaurant, std::string_view item) {
    UpgradeData* data = GetUpgradeData(restaurant);
    return data ? data->GetUpgradeStatus(item) : -1;
}
void GameDataSave::SaveItemUpgrade(int restaurant, std::string_view item) {
    UpgradeData* data = checkDefined(restaurant) ? GetUpgradeData(restaurant) : nullptr;
    if (!data) return;
    data->UpgradeItem(item);
    SaveUpgradeData(restaurant, *data);
}
void GameDataSave::SaveUpgradeData(int restaurant, const UpgradeData& data) {
    SetLocalSavedData(DataType::Upgrade, restaurant, jsonText(data));
}
bool GameDataSave::IsUpgradeUnlocked(int restaurant, std::string_view item) {
    UpgradeData* data = GetUpgradeData(restaurant);
    return data && data->IsUpgradeUnlocked(item);
}
