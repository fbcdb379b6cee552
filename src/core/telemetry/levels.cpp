/*
 * Keeps the open sub-level's record in memory, with its key in CurrentLevel, and stores one text
 * for each sub-level in Preferences. InitLevelStructureOf must open a record before the level
 * reports, and SaveCurrentLevelStructure makes the reports last. For sending, the writer lists all
 * stored records, which closes the open one, has them numbered, and after a successful write
 * deletes those of won levels. Two markers beside a record steer this: one says that the level is
 * won, the other holds the cloud field given to it while it wasn't.
 */
#include "core/telemetry/levels.h"

#include "core/save/save_store.h"
#include "core/services/tester_mode.h"
#include "core/services/utilities.h"
#include "core/state/progress.h"
#include "core/telemetry/records.h"
#include "core/telemetry/restaurants.h"

using Formats = FirebaseTestDocFormats;
using Entry = TestDocEntryLevelDoc;

JSON_FIELDS(Formats::TargetClass, Coin, Dish, Like)

namespace {

// The first two are endings to a record's key. "_Complete" counts by being there, while the value
// under "_Failed" is read: it is the record's field name in the cloud.
constexpr const char *_Complete = "_Complete", *_Failed = "_Failed",
                     *DeleteFirstTimeAllLevelsKeys = "DeleteFirstTimeAllLevelsKeys";
// Records are looked up by trying keys, so one with a higher sub-level would be neither sent nor
// deleted.
constexpr int subLevels = 3;

// The texts are JSON values: they stay null until they are first written.
struct UsedBefore {
    int Burn = 0, Twox = 0, Cook = 0, Auto = 0;
};
struct FreeBefore {
    Json Inf_Burn, Inf_Twox, Inf_Cook, Inf_Auto;
};
struct UsedInLevel {
    int Candy = 0, Magic = 0, InstaServe = 0;
};
struct SecondChances {
    int Customer = 0, Time = 0, ExtraChance = 0;
};
struct LevelStructure {
    Json Version, Date;
    bool IsTester = false;
    FreeBefore Inf_UPB;
    // Of the last play: gems spent, coins won, ads for second chances, boosters, what was over or short of the target.
    int USDGems = 0, T_Coin = 0, AdsSc = 0;
    UsedBefore UPB;
    UsedInLevel UIB;
    SecondChances Usc;
    Formats::TargetClass ETarget, PTarget;
    // Of all plays: orders, failures, quits, coins doubled by ads, lives held at wins.
    Json IAP_click, IAP_Buy, Inf_LifeTime;
    int FC = 0, QC = 0, AdsDC = 0, LifeCount = 0;
};
JSON_FIELDS(UsedBefore, Burn, Twox, Cook, Auto)
JSON_FIELDS(FreeBefore, Inf_Burn, Inf_Twox, Inf_Cook, Inf_Auto)
JSON_FIELDS(UsedInLevel, Candy, Magic, InstaServe)
JSON_FIELDS(SecondChances, Customer, Time, ExtraChance)
JSON_FIELDS(LevelStructure, Version, Date, USDGems, T_Coin, UPB, Inf_UPB, UIB, Usc, AdsSc, IAP_click, IAP_Buy, FC, QC,
            AdsDC, LifeCount, Inf_LifeTime, ETarget, PTarget, IsTester)

LevelStructure record;
std::string CurrentLevel;  // its key; "" between levels, when the record is never saved

void count(int& field, int more) {
    if (!Formats::IsCurrentLevelExtraShift) field += more;
}
// A null text counts as empty: "a," and then "b," give "a,b,".
void append(Json& field, const std::string& text) {
    if (!Formats::IsCurrentLevelExtraShift) field = (field.is_string() ? field.get<std::string>() : "") + text;
}

// Both ends are included: with 12 as the highest level this gives 13 * 3 = 39 keys, "LVLKey_0-1"
// to "LVLKey_12-3". Their order is also the order in which records are numbered.
std::vector<std::string> levelKeys() {
    std::vector<std::string> keys;
    for (int level = 0, highest = highestLevel(); level <= highest; ++level)
        for (int subLevel = 1; subLevel <= subLevels; ++subLevel)
            keys.push_back(Formats::GetLevelSaveStructure(level, subLevel));
    return keys;
}

// The markers go with the record. Otherwise a level played again would count as won from its first
// attempt.
void deleteRecord(const std::string& key) {
    for (const char* ending : {"", _Complete, _Failed}) Preferences::remove(key + ending);
}

}  // namespace

// ------------------------------------------------------------------ The records

std::string Formats::GetLevelSaveStructure(int level, int subLevel) {
    return "LVLKey_" + std::to_string(level) + "-" + std::to_string(subLevel);
}

// Replaces whatever record was open, so that one must have been saved before. Counts of the last
// play are set to zero, while failures, quits, orders and lives carry on from the stored text. The
// texts about free use stay too, until they are next reported. Date, version and tester always
// describe the latest play.
void Formats::InitLevelStructureOf(int level, int subLevel) {
    CurrentLevel = GetLevelSaveStructure(level, subLevel);
    record = collecting::recordIn<LevelStructure>(Preferences::get(CurrentLevel).value_or(""));
    record.USDGems = record.T_Coin = record.AdsSc = 0;
    record.UPB = {};
    record.UIB = {};
    record.Usc = {};
    record.ETarget = record.PTarget = {};
    record.Date = GameUtilities::GetDataEntryDateStringOnly();
    record.Version = Device::appVersion();
    record.IsTester = CheckQOR_STORE::IsTester();
}

void Formats::SaveCurrentLevelStructure() {
    if (!CurrentLevel.empty()) Preferences::set(CurrentLevel, jsonText(record));
}
void Formats::SetLevelCompleteKey(int level, int subLevel) {
    Preferences::set(GetLevelSaveStructure(level, subLevel) + _Complete, "1");
}

// Saving comes first because it needs the key that is cleared next. With the key empty, a late
// save can't bring back a record that has been sent and deleted. Reports that come before the next
// level opens are lost when it does.
TelemetryRecords Formats::GetDocDataToWriteOnFirebase() {
    SaveCurrentLevelStructure();
    CurrentLevel.clear();
    TelemetryRecords stored;
    for (const std::string& key : levelKeys())
        if (auto text = Preferences::get(key)) stored.emplace_back(key, *text);
    return stored;
}

// 42 becomes "0042", and 12345 stays as it is: the inner minimum keeps the subtraction from
// falling below zero.
std::string Formats::fourDigits(int number) {
    std::string digits = std::to_string(number);
    return std::string(4 - std::min<size_t>(4, digits.size()), '0') + digits;
}

// Say the count is 41. A won "LVLKey_3-1" becomes "0042>LVLKey_3-1". An unfinished "LVLKey_3-2",
// sent for the first time, becomes "0043>LVLKey_3-2". An unfinished "LVLKey_3-3" that was once
// named "0040>LVLKey_3-3" keeps that name, so two are new. A level that is won gets a new field
// even if it had one while unfinished.
std::pair<TelemetryRecords, int> Formats::numbered(const TelemetryRecords& stored, int count) {
    TelemetryRecords fields;
    int added = 0;
    for (auto& [key, text] : stored) {
        std::string field = fourDigits(++count) + ">" + key;
        bool won = Preferences::has(key + _Complete);
        auto earlier = won ? std::nullopt : Preferences::get(key + _Failed);
        // The name is stored before anything is sent, so a retry after a failed write uses the
        // same field.
        if (!won && !earlier) Preferences::set(key + _Failed, field);
        added += !earlier;
        fields.emplace_back(earlier.value_or(field), jsonText(text));  // in quotation marks once more
    }
    return {fields, added};
}

// Needs the records under their own keys, not the numbered fields. A text that has changed since
// it was listed stays, and so does an unfinished level, whose counts go on over further attempts.
void Formats::DeleteAllOfflineSavedData(const TelemetryRecords& sent) {
    for (auto& [key, text] : sent)
        if (Preferences::has(key + _Complete) && Preferences::get(key) == text) deleteRecord(key);
}

void Formats::DeleteAllOfflineOldVersionSavedData() {
    if (Preferences::has(DeleteFirstTimeAllLevelsKeys)) return;
    for (const std::string& key : levelKeys()) deleteRecord(key);
    // Set last, so that a run that was broken off starts again.
    Preferences::set(DeleteFirstTimeAllLevelsKeys, "1");
}

// ------------------------------------------------------------------ What the level reports

void Entry::AddEntryForGemsUsed(int gems) { count(record.USDGems, gems); }
void Entry::AddEntryForCoinsGetFromLevelCompleted(int coins) { count(record.T_Coin, coins); }
void Entry::AddEntryForLevelLifeCount(int lives) { count(record.LifeCount, lives); }
void Entry::AddEntryForLevelFailCount(int times) { count(record.FC, times); }
void Entry::AddEntryForLevelQuitCount(int times) { count(record.QC, times); }
void Entry::AddEntryForTwoXAdsCoins(int coins) { count(record.AdsDC, coins); }
void Entry::AddEntryForUsedAdsCounterInSecondChance(int ads) { count(record.AdsSc, ads); }
void Entry::AddEntryForInAppClickInGameplay(const std::string& text) { append(record.IAP_click, text); }
void Entry::AddEntryForInAppBuyInGameplay(const std::string& text) { append(record.IAP_Buy, text); }
// Unlike the texts of orders, this replaces the earlier value.
void Entry::AddEntryForInfLifeTime(const std::string& left) { record.Inf_LifeTime = left; }
void Entry::AddEntryForPendingTarget(const Formats::TargetClass& shortfall) { record.PTarget = shortfall; }
void Entry::AddEntryForExtraTarget(const Formats::TargetClass& surplus) { record.ETarget = surplus; }

void Entry::AddEntryForUsedSecondChance(int customer, int time, int constraint) {
    record.Usc.Customer += customer;
    record.Usc.Time += time;
    record.Usc.ExtraChance += constraint;
}
void Entry::AddEntryForInfPreGameBoosters(const std::string& noBurn, const std::string& twoX,
                                          const std::string& instaCook, const std::string& autoServe) {
    record.Inf_UPB = {noBurn, twoX, instaCook, autoServe};
}
// These are marks, not counts: each is 0 or 1, and once set it stays set for the rest of the play,
// even if a later call passes false.
void Entry::AddEntryForPreGameBoosters(bool noBurn, bool twoX, bool instaCook, bool autoServe) {
    UsedBefore& used = record.UPB;
    used = {used.Burn || noBurn, used.Twox || twoX, used.Cook || instaCook, used.Auto || autoServe};
}
void Entry::AddEntryForInGameBoosters(int candy, int magic, int instaServe) {
    record.UIB.Candy += candy;
    record.UIB.Magic += magic;
    record.UIB.InstaServe += instaServe;
}

// Gems gained are left out, and coins are reported separately when the level is completed.
void Entry::OnBalanceChange(const BalanceChange& change) {
    if (!change.increased && change.key == DBKeys::GameTotalDiamonds) AddEntryForGemsUsed(change.amount);
}

// What follows the last dot: "a.b.gems5" gives "gems5". Without a dot, rfind returns npos, and
// adding 1 wraps to 0, so the whole id is kept.
static std::string shortName(const std::string& productId) { return productId.substr(productId.rfind('.') + 1); }

// The comma separates names within the level's one text. The restaurant keeps a list, so it gets
// the bare name, along with the highest level. An extra shift holds back the level's entry but not
// the restaurant's.
void CollectInAppsForTestDoc::InAppClickedForLevelDoc(const std::string& productId) {
    Entry::AddEntryForInAppClickInGameplay(shortName(productId) + ",");
    TestDocEntryTruckDoc::AddEntryForIAPClick(highestLevel(), shortName(productId));
}
void CollectInAppsForTestDoc::BuySuccessIAPForLevelDoc(const std::string& productId) {
    Entry::AddEntryForInAppBuyInGameplay(shortName(productId) + ",");
    TestDocEntryTruckDoc::AddEntryForIAPBuy(highestLevel(), shortName(productId));
}
