/*
 * Carries the numbers of an old plain save over into the present one, in two steps. On waking, the
 * old values are copied under a prefix of their own; later, when the objects that the conversion
 * needs exist, the save is reset, balances and levels are entered anew, and the renamed values are
 * written. The copies go last, and while the one of the highest level isn't zero a conversion is
 * still due.
 */
#include "accounts/old_progress.h"

#include "core/save/level_keys.h"
#include "core/save/progress_records.h"
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/debug_log.h"
#include "core/state/progress.h"
#include "platform/doors/preferences.h"

// An old save at level 5 is left alone, one at level 6 is converted.
static constexpr int lowestWorthConverting = 6;

// The old key stands on the left, the key it is saved under now on the right. The values are read
// as whole numbers.
static const std::pair<const char*, const char*> renamed[] = {
    {"CandyBooster", DBKeys::CandyBoosterStorage},
    {"LastAchivedPos", "LastAchivedPos"},
    {"NoBurnBoosters", DBKeys::NoBurnBoosterStorage},
    {"TwoXBoosters", DBKeys::TwoXBoosterStorage},
    {"InstaCookBooster", DBKeys::InstaCookBoosterStorage},
    {"InstaServeBooster", DBKeys::InstaServeBoosterStorage},
    {"MagicBooster", DBKeys::MagicBoosterStorage},
    {"ChancesOutOfCustomer", DBKeys::ChancesOutOfCustomer},
    {"ChancesOutOfTime", DBKeys::ChancesOutOfTime},
    {"ChancesSpecialConstraint", DBKeys::ChancesSpecialConstraint},
    {"PurchaseCounter", DBKeys::PurchaseCounter}};

// Emptying the save spares what the device itself remembers.
static std::string copyOf(const char* key) { return std::string("device/old/") + key; }
// A missing copy and one that is no number both read as 0.
static int oldValue(const char* key) { return std::atoi(Preferences::get(copyOf(key)).value_or("").c_str()); }

// Copying and removing both use this list, so a row added to the table above is also cleared away
// afterwards.
static std::vector<const char*> oldKeys() {
    std::vector keys{DBKeys::LastHighestLevelUnlocked, DBKeys::GameTotalCoins, DBKeys::GameTotalDiamonds};
    for (auto& it : renamed) keys.push_back(it.first);
    return keys;
}

void SetupOldUserProgress::onWake() {
    if (std::atoi(Preferences::get(DBKeys::LastHighestLevelUnlocked).value_or("").c_str()) < lowestWorthConverting)
        return;
    for (const char* key : oldKeys()) Preferences::set(copyOf(key), Preferences::get(key).value_or("0"));
}

Routine SetupOldUserProgress::convertWhenPossible() {
    // Nothing was copied, or the conversion has been done.
    if (oldValue(DBKeys::LastHighestLevelUnlocked) == 0) co_return;
    co_await until(
        [] { return TrucksLevelMaintain::instance && GameDataSave::instance && AlwaysAliveScript::instance; });
    // The old game may have counted further than there are levels now: 500 with a last level of
    // 400 becomes 400.
    ToLevel = std::min(oldValue(DBKeys::LastHighestLevelUnlocked), numbering().LastLevel());
    convert();
    for (const char* key : oldKeys()) Preferences::remove(copyOf(key));
}

void SetupOldUserProgress::GetOldData() {
    dataDict.clear();
    for (auto [oldKey, newKey] : renamed) dataDict.emplace_back(newKey, oldValue(oldKey));
}

void SetupOldUserProgress::SetData() const {
    for (auto& [key, value] : dataDict) SPrefs::SetInt(key, value);
}

void SetupOldUserProgress::convert() {
    const std::pair<const char*, int> money[] = {{DBKeys::GameTotalCoins, oldValue(DBKeys::GameTotalCoins)},
                                                 {DBKeys::GameTotalDiamonds, oldValue(DBKeys::GameTotalDiamonds)}};
    GetOldData();
    MyDB::ResetDatabase();  // with it the player has lives, sound and a language
    GameDataSave::instance->LoadData();
    KeysOfActiveTruck::ResetKeysDB();
    for (auto [key, amount] : money) {
        // The balance starts from zero, so the amount paid in next is the whole of it. Zero or
        // less pays nothing.
        SPrefs::SetInt(key, 0);
        if (amount > 0) MyDB::ChangeBalance(key, amount);
    }
    SaveToLevels();
    // Comes after the levels, so the old values stand whatever winning those did to the same keys.
    SetData();
}

static void winUpToKey(int level, int keyAt) {
    int restaurant = numbering().GetCurrentTruckByTruckLevel(level);
    if (!KeysOfActiveTruck::IsKeyAvailableOnLevel(restaurant, level)) return;
    for (int won = 0; won < KeyPlaces::wonUpTo(keyAt); ++won) GameDataSave::instance->SaveLevel(level);
    if (keyAt == KeyPlaces::noKey) return;
    KeysOfActiveTruck::CollectActiveKey(restaurant, numbering().GetCalculatedLevelUnder40(level));
    // Counts only while the counter is behind the level, so it can't run ahead of the levels won.
    if (SPrefs::GetInt(DBKeys::BoxKeyCounter) < level) MyDB::Count(DBKeys::BoxKeyCounter);
    if (KeysOfActiveTruck::IsKeyStorageFull(restaurant, level)) KeysOfActiveTruck::ResetKeysDB();
}

void SetupOldUserProgress::SaveToLevels() const {
    const std::vector<int> keyPositions = KeyPlaces::readList();
    // The list begins with level 1 at index 0. With ToLevel 8, levels 1 to 7 are won and the
    // player goes on at 8.
    for (int level = 1; level < ToLevel; ++level) winUpToKey(level, keyPositions.at(level - 1));
    goOnAt(ToLevel);
    DebugClass::DebugMessageWithColor("SavetoLevelComplete", "red");
}

static const TemplateDefinition oldProgress{"Services/OldProgress",
                                            [](Node& node) { node.attach<SetupOldUserProgress>(); }};
