/*
 * Keeps the state of each level's key for one restaurant at a time, in a single list that is
 * shared by all callers. The list is loaded when the play state is ready, saved whole after each
 * change and started anew when the play state is cleared. The restaurant's number only serves to
 * turn a game level into a place that counts from 1; the list itself doesn't record whose keys it
 * holds.
 */
#include "core/save/level_keys.h"

#include <algorithm>

#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/game_events.h"
#include "core/state/restaurant_numbering.h"
#include "platform/json.h"
#include "platform/resources.h"

JSON_FIELDS(KeysOfActiveTruck::Key, Item1, Item2)

using Key = KeysOfActiveTruck::Key;

std::vector<int> KeyPlaces::readList() {
    std::vector<int> list;
    Resources::use("restaurants", [&](const Json& file) { file.at("AllGameKeysList").get_to(list); });
    return list;
}

// The other methods find a key by its place, so a list of another length is as useless as one with
// an unknown state.
static bool isWhole(const std::vector<Key>& keys) {
    return keys.size() == KeysOfActiveTruck::most && std::ranges::all_of(keys, [](const Key& key) {
               return key.Item2 >= KeysOfActiveTruck::NotCollected && key.Item2 <= KeysOfActiveTruck::Collected;
           });
}

// What is missing or damaged begins anew.
void KeysOfActiveTruck::LoadKeysData() {
    std::string saved = SPrefs::GetString(DBKeys::KeysOfLevels);
    DebugClass::DebugNormalMessage("<color=yellow>Keys => " + saved + "</color>");
    try {
        MyKeys = parseJson(saved).get<std::vector<Key>>();
    } catch (const std::exception&) { MyKeys.clear(); }
    // An empty list isn't whole, so a failed parse ends here too. The reset also saves, which
    // replaces the damaged text.
    if (!isWhole(MyKeys)) ResetKeysDB();
}

void KeysOfActiveTruck::SaveKeysData() {
    MyDB::SETDATA(DBKeys::KeysOfLevels, jsonText(MyKeys), GetTypeClass::StringType);
}

void KeysOfActiveTruck::ResetKeysDB() {
    MyKeys.clear();
    for (int level = 1; level <= most; ++level) MyKeys.push_back({level, NotCollected});
    SaveKeysData();
}

// Loads the list if nobody has done so yet, since an empty one has no place to write to. A level
// outside 1 to most is logged and changes nothing. The former state isn't looked at.
static void mark(int levelInRestaurant, KeysOfActiveTruck::KeyState state) {
    if (KeysOfActiveTruck::MyKeys.empty()) KeysOfActiveTruck::LoadKeysData();
    if (levelInRestaurant < 1 || levelInRestaurant > KeysOfActiveTruck::most)
        return logError("there is no key for the restaurant's level " + std::to_string(levelInRestaurant));
    KeysOfActiveTruck::MyKeys[size_t(levelInRestaurant - 1)] = {levelInRestaurant, state};
    KeysOfActiveTruck::SaveKeysData();
}

void KeysOfActiveTruck::ActivateLevelKeyOnLevelComplete(int restaurant, int level) {
    // If the restaurant's start is 40, level 43 is its third and has index 2 in the list.
    mark(level - TrucksLevelMaintain::instance->CurrentTruckStart(restaurant), Active);
}
void KeysOfActiveTruck::CollectActiveKey(int /*restaurant*/, int levelInRestaurant) {
    mark(levelInRestaurant, Collected);
}

// Gives the lowest level whose key is active, counted from 1, or false and 0. It doesn't load the
// list, so before loading it finds none.
std::pair<bool, int> KeysOfActiveTruck::IsAnyKeyActiveThenGet() {
    auto active = std::ranges::find(MyKeys, int(Active), &Key::Item2);
    if (active == MyKeys.end()) return {false, 0};
    return {true, int(active - MyKeys.begin()) + 1};
}

// True for a key that is active as well as for one not yet earned. Levels of other restaurants
// fall outside the range and give false, as does a list that isn't loaded.
bool KeysOfActiveTruck::IsKeyAvailableOnLevel(int restaurant, int level) {
    int place = level - TrucksLevelMaintain::instance->CurrentTruckStart(restaurant);
    return place >= 1 && place <= int(MyKeys.size()) && MyKeys[size_t(place - 1)].Item2 != Collected;
}

bool KeysOfActiveTruck::IsKeyStorageFull(int restaurant, int keyCounter) {
    return keyCounter == TrucksLevelMaintain::instance->CurrentTruckLevelsEnd(restaurant);
}

static const Listening loading = GameDelegates::onPlayStateReady.add(KeysOfActiveTruck::LoadKeysData);
// Clearing also writes the fresh list to the save, so old keys don't return with the next load.
static const Listening clearing = GameDelegates::onPlayStateCleared.add(KeysOfActiveTruck::ResetKeysDB);
