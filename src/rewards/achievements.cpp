/*
 * Counts achievements by name, with the date of each change, and remembers which restaurants are
 * fully upgraded. Three maps in memory mirror three JSON texts in SPrefs; they are read at the
 * first use through isReady, and changes reach the store only with SaveProgress. Until the player
 * has passed the level in UnlockedAt, amounts read as 0, and loading or saving deletes whatever is
 * stored. Reload drops the loaded mark so that the texts are read again.
 */
#include "rewards/achievements.h"

#include <map>

#include "core/enum_names.h"
#include "core/save/secure_store.h"
#include "core/services/crash_reports.h"
#include "core/services/utilities.h"
#include "core/state/game_events.h"
#include "core/state/progress.h"
#include "platform/json.h"
#include "shell/rewards/claim.h"
#include "team_cloud/users/user_manager.h"

using Store = AchievementStaticClass;

namespace {

// All by name, as they are stored.
std::map<std::string, int> ProgressDict;
std::map<std::string, std::string> ProgressDateDict;
std::map<std::string, bool> UpgardeDict;
// While this is false the maps may be out of date; LoadDict sets it, Reload and DeleteAllData
// clear it.
bool IsLoaded = false;

template <class Map>
void load(const char* key, Map& map) {
    // Emptied first, so a missing or damaged text leaves an empty map and not the old values.
    map.clear();
    Store::readStored(key, [&](const Json& stored) { map = stored.get<Map>(); });
}
template <class Map>
void save(const char* key, const Map& map) {
    SPrefs::SetString(key, jsonText(Json(map)));
}

bool isReady() {
    if (!Store::IsUnlocked()) return false;
    Store::LoadDict();
    return true;
}

}  // namespace

bool Store::readStored(const char* key, const std::function<void(const Json&)>& take) {
    const std::string text = SPrefs::GetString(key);
    // Nothing stored counts as success; false is returned only for damaged text.
    if (text.empty() || text == "null") return true;
    try {
        take(parseJson(text));
        return true;
    } catch (const std::exception& failure) {
        logWarning(std::string(key) + " is damaged and begins anew: " + failure.what());
        CrashlyticsInitializer::ReportCaughtException(failure, "Achievement_OldData");
        // The damaged text is copied under its own key before the original goes, so the next read
        // finds nothing and succeeds.
        SPrefs::SetString(std::string(key) + "_Damaged", text);
        SPrefs::DeleteKey(key);
        return false;
    }
}

// ------------------------------------------------------------------ The counters

bool Store::IsUnlocked() { return highestLevel() > UnlockedAt; }

void Store::AddAmount(Achievements type, int amount, bool wantSave) {
    // Added in 64 bits and then capped: 2147483600 plus 100 would overflow an int, but here gives
    // 2147483647.
    SetAmount(type, int(std::min<int64_t>(int64_t(GetAmount(type)) + amount, INT32_MAX)), wantSave);
}

void Store::SetAmount(Achievements type, int amount, bool wantSave) {
    if (!isReady()) return;
    const std::string name(nameOf(type));
    // A name not seen before is created with 0 here, so its first positive amount is not taken for
    // a drop.
    if (amount < ProgressDict[name]) {  // a row has ended: on two devices it does so once
        SaveProgress();
        countOnce(forThreeWeeks("end of " + name), {}, [&] {
            ProgressDict[name] = 0;
            SaveProgress();
        });
    }
    // Set whatever countOnce decided: a row that falls from 5 to 1 ends up at 1.
    ProgressDict[name] = amount;
    ProgressDateDict[name] = GameUtilities::Now().text();
    if (wantSave) SaveProgress();
}

void Store::TakeOff(Achievements type, int amount) {
    // Goes past SetAmount, so the drop does not count as the end of a row. Neither the date nor
    // the store changes until something else saves.
    if (amount != 0 && isReady()) ProgressDict[std::string(nameOf(type))] -= amount;
}

int Store::GetAmount(Achievements type) {
    if (!isReady()) return 0;
    auto found = ProgressDict.find(std::string(nameOf(type)));
    return found == ProgressDict.end() ? 0 : found->second;
}

DateTime Store::GetAchievemetScoreDate(Achievements type) {
    const std::string name(nameOf(type));
    try {
        if (isReady() && ProgressDateDict.contains(name)) return DateTime::parse(ProgressDateDict[name]);
    } catch (const std::invalid_argument&) { ProgressDateDict.erase(name); }
    return GameUtilities::Now();
}

bool Store::IsTruckUpgarded(int truckNo) {
    auto found = UpgardeDict.find(std::to_string(truckNo));
    return found != UpgardeDict.end() && found->second;
}

void Store::AddUpgradeTruck(int truckNo, bool status) {
    // Does not load by itself: before the first load an upgrade is passed over here.
    if (!status || !IsLoaded || IsTruckUpgarded(truckNo)) return;
    SaveProgress();
    const std::string restaurant = std::to_string(truckNo);
    // The mark is the restaurant's own entry in the stored map, "/42" for number 42, so each
    // restaurant adds to the achievement once.
    countOnce(
        markedIn(TotalTrucksUpgardedKey, "/" + restaurant), [&] { UpgardeDict[restaurant] = true; },
        [] { AddAmount(Achievements::CompleteAllUpgradesForRestaurant, 1, true); });
    UserManager::UpdatedUserIfRequire();
}

void Store::ResetGamePlayKeys() {
    IsUseDustbin = IsFoodBurn = false;
    UsedMagicBoosterCounter = UsedInstaServeCounter = 0;
}

// ------------------------------------------------------------------ The save

void Store::LoadDict() {
    // Registered once, at the first call, and ahead of the level check so that a locked game
    // listens too.
    [[maybe_unused]] static const Listening erasing = GameDelegates::deleteUserDataInvoke.add(DeleteAllData);
    if (!IsUnlocked()) return DeleteAllData();
    if (std::exchange(IsLoaded, true)) return;
    load(ProgressDictKey, ProgressDict);
    load(ProgressDateDictKey, ProgressDateDict);
    load(TotalTrucksUpgardedKey, UpgardeDict);
}

void Store::Reload() {
    // If nothing was loaded there is nothing to refresh.
    if (!std::exchange(IsLoaded, false)) return;  // they are read when somebody asks
    isReady();
    onPanelUpdate();
}

void Store::SaveProgress() {
    // isReady also loads, so a save before the first read cannot overwrite the stored texts with
    // empty maps.
    if (!isReady()) return DeleteAllData();
    save(ProgressDictKey, ProgressDict);
    save(ProgressDateDictKey, ProgressDateDict);
    save(TotalTrucksUpgardedKey, UpgardeDict);
}

void Store::DeleteAllData() {
    IsLoaded = false;
    for (const char* key : {ProgressDictKey, ProgressDateDictKey, TotalTrucksUpgardedKey}) SPrefs::DeleteKey(key);
    ProgressDict.clear();
    ProgressDateDict.clear();
    UpgardeDict.clear();
    ResetGamePlayKeys();
}

void Store::ClearKeys() {
    DeleteAllData();
    if (!IsUnlocked()) return;
    SaveProgress();  // empty texts take the place of the cloud's
    UserManager::UpdatedUserIfRequire();
}

static const Listening spent = GameDelegates::onDiamondsSpent.add(
    [](int diamonds) { Store::AddAmount(Achievements::SpendDiamonds, diamonds, true); });
