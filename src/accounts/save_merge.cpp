#include "accounts/save_merge.h"

#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/state/progress.h"
#include "core/state/restaurant_numbering.h"
#include "map/levels/level_keys.h"
#include "map/restaurants/keys.h"
#include "platform/doors/stand_in.h"
#include "platform/json.h"

namespace {

enum Trait {
    text = 1,       // else an int
    ifPresent = 2,  // else always sent
    asIs = 4,       // the cloud's int replaces the local one; a text always does
    balance = 8,
    watched = 16,  // a panel that changes it causes a write
    localOnly = 32
};
struct SavedKey {
    std::string key;
    int traits = 0;
};

const std::vector<SavedKey>& savedKeys() {
    static const std::vector<SavedKey> keys = {
        {DBKeys::LifeStorage},
        {DBKeys::LastTruckUnlocked},
        {DBKeys::TotalKeysToCollect},
        {DBKeys::BoxKeyCounter},
        {DBKeys::LastPlayedLevel},
        {DBKeys::LastHighestLevelPlayed},
        {DBKeys::LastHighestLevelUnlocked},
        {DBKeys::LastHighestLevelCompleted},
        {DBKeys::NoBurnBoosterStorage, balance | watched},
        {DBKeys::TwoXBoosterStorage, balance | watched},
        {DBKeys::InstaCookBoosterStorage, balance | watched},
        {DBKeys::InstaServeBoosterStorage, balance | watched},
        {DBKeys::CandyBoosterStorage, balance | watched},
        {DBKeys::MagicBoosterStorage, balance | watched},
        {DBKeys::CandyStorageLastPosValue},
        {DBKeys::CandyStorageLastAchivedPos},
        {DBKeys::CandyLastUpgradeCost},
        {DBKeys::GameTotalCoins, balance | watched},
        {DBKeys::GameTotalDiamonds, balance | watched},
        {DBKeys::ChancesOutOfTime, balance | watched},
        {DBKeys::ChancesOutOfCustomer, balance | watched},
        {DBKeys::ChancesSpecialConstraint, balance | watched},
        {DBKeys::TimeGapForIntersitalAd},
        {DBKeys::PurchaseCounter},
        {DBKeys::Achievement},
        {DBKeys::GameLevelFailCount},
        {DBKeys::KeysOfLevels, text},
        {DBKeys::NoAds_PurchasedKey, watched},
        {DBKeys::FirstTimeFreeSpin, asIs | watched},
        {DBKeys::SpinnerTimer, text | ifPresent | asIs | watched},
        {DBKeys::SpinnerTimerLastClaimDate, ifPresent | asIs},
        {DBKeys::MaxContiniousDayPlayed, watched},
        {DBKeys::DailyRewardIndexKey, asIs | watched},
        {DBKeys::DailyRewardClaimedKey, asIs | watched},
        {DBKeys::DailyRewardStreak, asIs | watched},
        {DBKeys::DailyRewardClaimedDay, text | ifPresent | asIs | watched},
        {DBKeys::DailyRewardCurrentDateKey, text | ifPresent | asIs | watched},
        {DBKeys::DailyRewardNextDateKey, text | ifPresent | asIs | watched},
        {DBKeys::DailyFirst6DaySaved, ifPresent},
        {DBKeys::lastWelcomeBackRewardDay, ifPresent | watched},
        {DBKeys::lastWelcomeBackRewardDate, text | ifPresent | asIs | watched},
        {DBKeys::lastWelcomeBackRewardDate_StartTime, text | ifPresent | asIs | watched},
        {DBKeys::TodaysRewardID, ifPresent | asIs | watched},
        {DBKeys::DailyBoosterRewardGenerated, ifPresent | asIs | watched},
        {DBKeys::DayStringBoosterReward, text | ifPresent | asIs | watched},
        {DBKeys::AutoServeBoosterStorage, localOnly | watched},
        {DBKeys::CandyBoosterStorageLimit, localOnly | watched},
    };
    return keys;
}

bool is(Trait trait, const std::string& key) {
    auto found = std::ranges::find(savedKeys(), key, &SavedKey::key);
    return found != savedKeys().end() && (found->traits & trait);
}

Json valueOf(const SavedKey& it) {
    if (it.traits & text) return SPrefs::GetString(it.key);
    return SPrefs::GetInt(it.key, it.key == DBKeys::DailyFirst6DaySaved ? -1 : 0);
}

std::string pendingKey(const std::string& key) { return key + DBKeys::OfflinePrefix; }

std::map<std::string, int> inCloud;  // the balances that this run has read or written

}  // namespace

// ------------------------------------------------------------------ To the cloud

Json SaveMerge::AddDataIntoGlobalDataDict() {
    Json fields = Json::object();
    for (const SavedKey& it : savedKeys())
        if (!(it.traits & localOnly) && (!(it.traits & ifPresent) || SPrefs::HasKey(it.key)))
            fields[it.key] = valueOf(it);
    return fields;
}

Json SaveMerge::restaurantFields(int restaurant) {
    Json fields = Json::object();
    for (const char* prefix : {GameDataSave::LevelKey, GameDataSave::UpgradeKey}) {
        std::string key = prefix + std::to_string(restaurant);
        if (std::string record = SPrefs::GetString(key); !record.empty()) fields[key] = record;
    }
    return fields;
}

std::string SaveMerge::panelSnapshot() {
    Json values = Json::array();
    for (const SavedKey& it : savedKeys())
        if (it.traits & watched) values.push_back(valueOf(it));
    return jsonText(values);
}

std::vector<SaveMerge::Balance> SaveMerge::balancesNow() {
    std::vector<Balance> all;
    for (const SavedKey& it : savedKeys())
        if (it.traits & balance) all.push_back({it.key, SPrefs::GetInt(it.key), SPrefs::GetInt(pendingKey(it.key))});
    return all;
}

void SaveMerge::balancesSent(const std::vector<Balance>& balances, bool written) {
    for (const Balance& it : balances) {
        int pending = SPrefs::GetInt(pendingKey(it.key));
        if (written) {
            inCloud[it.key] = it.amount;
            if (pending == it.pending && pending != 0) SPrefs::SetInt(pendingKey(it.key), 0);
        } else if (inCloud.contains(it.key) && inCloud[it.key] - it.amount > std::max(0, pending)) {
            SPrefs::SetInt(pendingKey(it.key), inCloud[it.key] - it.amount);
        }
    }
}

// ------------------------------------------------------------------ Numbers from the cloud

bool SaveMerge::CheckNoGreateValuesSet(const std::string& key) { return is(asIs, key); }

int SaveMerge::FilterDeductedOfflineData(const std::string& key, int cloudValue) {
    inCloud[key] = cloudValue;
    int64_t settled = int64_t(cloudValue) - SPrefs::GetInt(pendingKey(key));
    SPrefs::SetInt(pendingKey(key), 0);
    return int(std::clamp<int64_t>(settled, SPrefs::GetInt(key), INT_MAX));
}

void SaveMerge::SetGreaterValueFromPair(const std::string& key, int cloudValue) {
    if (is(balance, key)) cloudValue = FilterDeductedOfflineData(key, cloudValue);
    if (SPrefs::GetInt(key) <= cloudValue || !SPrefs::HasKey(key)) MyDB::SETDATA(key, cloudValue);
}

// ------------------------------------------------------------------ Restaurants from the cloud

static bool namesRestaurant(const std::string& key, std::string_view prefix) {
    int restaurant = 0;
    return key.starts_with(prefix) && readNumber(std::string_view(key).substr(prefix.size()), restaurant) &&
           restaurant >= 1 && restaurant <= TrucksLevelMaintain::instance->TruckLength();
}

// The local record, or the cloud's where there is none, with the greater number in each of its entries.
static Json greaterOf(const std::string& key, const Json& cloud, const char* table) {
    std::string stored = SPrefs::GetString(key);
    Json record = stored.empty() ? cloud : parseJson(stored);
    for (auto& entry : record.at(table).items()) {
        int local = entry.value();
        entry.value() = std::max(local, cloud.at(table).value(entry.key(), local));
    }
    return record;
}

void SaveMerge::FilterTruckLevelKeysFromPair(const std::string& key, const std::string& record) {
    if (record.empty() || !namesRestaurant(key, GameDataSave::LevelKey)) return;
    constexpr int subLevels = 3;
    Json merged = greaterOf(key, parseJson(record), "levelsInfo");
    const std::vector<int> keyPositions = GameKeys::readList();
    // A level that the player is past was won at least up to its key.
    for (auto& entry : merged["levelsInfo"].items())
        if (int level = std::stoi(entry.key()); entry.value() == 0 && level < highestLevel())
            entry.value() = std::min(subLevels, keyPositions.at(level - 1) + 1);
    SPrefs::SetString(key, jsonText(merged));
}

void SaveMerge::FilterTruckUpgradeKeysFromPair(const std::string& key, const std::string& record) {
    if (record.empty() || !namesRestaurant(key, GameDataSave::UpgradeKey)) return;
    Json cloud = parseJson(record), merged = greaterOf(key, cloud, "upgradesInfo");
    auto unlockedIn = [](const Json& it) { return it.value("unlockedUpgrades", std::vector<std::string>()); };
    std::vector<std::string> unlocked = unlockedIn(merged);
    for (const std::string& item : unlockedIn(cloud))
        if (std::ranges::count(unlocked, item) == 0) unlocked.push_back(item);
    merged["unlockedUpgrades"] = unlocked;
    SPrefs::SetString(key, jsonText(merged));
}

// ------------------------------------------------------------------ A document from the cloud

// The keys of the newest restaurant are one text: it comes from the side that has come further.
static bool isFurther(const Json& cloud) {
    for (const char* key : {DBKeys::LastTruckUnlocked, DBKeys::BoxKeyCounter, DBKeys::LastHighestLevelUnlocked})
        if (cloud.contains(key) && cloud[key].is_number_integer() && cloud[key] != SPrefs::GetInt(key))
            return cloud[key] > SPrefs::GetInt(key);
    return false;
}

static void mergeField(const std::string& key, const Json& value) {
    std::string words = value.is_number_integer() ? jsonText(value) : value.get<std::string>();
    int number = 0;
    if (key.starts_with(GameDataSave::LevelKey))
        SaveMerge::FilterTruckLevelKeysFromPair(key, words);
    else if (key.starts_with(GameDataSave::UpgradeKey))
        SaveMerge::FilterTruckUpgradeKeysFromPair(key, words);
    else if (is(text, key) || !readNumber(words, number))
        MyDB::SETDATA(key, words, GetTypeClass::StringType);
    else if (SaveMerge::CheckNoGreateValuesSet(key))
        MyDB::SETDATA(key, number);
    else
        SaveMerge::SetGreaterValueFromPair(key, number);
}

void SaveMerge::merge(const Json& fields) {
    bool takesKeys = isFurther(fields);
    for (const auto& field : fields.items())
        if (takesKeys || field.key() != DBKeys::KeysOfLevels)
            guarded("merging " + field.key(), [&] { mergeField(field.key(), field.value()); });
    if (takesKeys) KeysOfActiveTruck::LoadKeysData();
}
