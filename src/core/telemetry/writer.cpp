/*
 * Sends what the collectors have gathered to the cloud, one document path for each kind of data. A
 * pass has the collector store its open data, merges what is stored into the document, and deletes
 * the local copy only when the write has succeeded, so a failure leaves it for a later pass.
 * Levels take an extra step through a counter in the cloud, which numbers their fields. The
 * controller also loads the collectors at the start and passes balance changes on to them.
 */
#include "core/save/save_store.h"
#include "core/save/secure_store.h"
#include "core/services/network.h"
#include "core/state/game_events.h"
#include "core/telemetry.h"
#include "platform/doors/cloud.h"
#include "platform/doors/preferences.h"
#include "platform/json.h"

using Controller = FirebaseTestEventController;
using enum TestDocDataWriteType;

// ------------------------------------------------------------------ The documents

std::string FirebaseTestEventsDocRoots::Version() { return CustomVersion(0, Device::appVersion()); }

// (0, "1.4.2") gives "1_4_2", and (7, "1.4.2") gives "0007_1_4_2".
std::string FirebaseTestEventsDocRoots::CustomVersion(int versionNo, std::string version) {
    std::ranges::replace(version, '.', '_');
    return versionNo == 0 ? version : FirebaseTestDocFormats::fourDigits(versionNo) + "_" + version;
}

static std::string pathOf(const std::string& userId, const std::string& document) {
    return "TestingData/" + FirebaseTestEventsDocRoots::Version() + "/Users/" + userId + "/" + document;
}

static const char* documentOf(TestDocDataWriteType type) {
    switch (type) {
        case LevelDataWrite: return "LevelDocRoot/Levels";
        case RewardDataWrite: return "RewardDocRoot/Rewards";
        case AdsDataWrite: return "AdsDocRoot/Ads";
        case TruckDataWrite: return "TrucksDocRoot/Trucks";
        case TruckUpgradesDataWrite: return "TrucksUpgradesDocRoot/TrucksUpgrades";
    }
    return nullptr;
}

// A cloud document holds a megabyte, and two months of play fill that: the records then go on in "Levels_2", and so on.
// They can't be read back, so the device counts what it has offered. Refused writes count too, which gets it past a
// document that another device has filled.
static std::string withRoomFor(const Json& fields, const std::string& document) {
    // The new fields are counted before the document is chosen, so the write that crosses the
    // limit already goes to the next one: 899,000 bytes offered and 2,000 more make 901,000, which
    // selects "_2". From 1,800,000 on it is "_3".
    constexpr size_t bytesADocument = 900'000;
    const std::string key = "OfferedBytes_" + FirebaseTestEventsDocRoots::Version() + "_" + document;
    const size_t offered = size_t(std::atoll(Preferences::get(key).value_or("0").c_str())) + jsonText(fields).size();
    Preferences::set(key, std::to_string(offered));
    const size_t filled = offered / bytesADocument;
    return filled == 0 ? document : document + "_" + std::to_string(filled + 1);
}

// The arguments are taken by value because the coroutine may outlive its caller's variables.
Task<bool> FirebaseEventsDocWrite::WriteOtherStringsDBToFirebaseDB(std::string userId, TelemetryRecords data,
                                                                   TestDocDataWriteType type) {
    // True tells the caller that nothing is left to send, so it goes on to its clean-up.
    if (data.empty() || !documentOf(type)) co_return true;
    Json fields = Json::object();
    for (auto& [key, text] : data) fields.emplace(key, text);  // of two with one key the first counts
    // The other two kinds have one field for each restaurant, so their documents don't grow with
    // every play and need no follow-up.
    const bool growsForEver = type == LevelDataWrite || type == RewardDataWrite || type == AdsDataWrite;
    const std::string document = growsForEver ? withRoomFor(fields, documentOf(type)) : documentOf(type);
    co_return co_await Cloud::merge(pathOf(userId, document), fields);
}

// An increment of 0 asks for the count without changing it. The outcome of the increment itself
// isn't looked at: the read alone decides between a number and nothing.
Task<std::optional<int>> FirebaseEventsDocWrite::GetLevelAutoIncrement_Level(std::string userId, int increment) {
    std::string counter = pathOf(userId, "AutoIncrementLevelRoot/AutoIncrement_Key");
    Cloud::merge(counter, {{"TotalPlayedLevel", Cloud::increment(increment)}});
    CloudRead read = co_await Cloud::get(counter);
    if (read.outcome == CloudRead::failed) co_return std::nullopt;
    co_return int(read.document.number("TotalPlayedLevel"));
}

// ------------------------------------------------------------------ When they are written

static std::string userId() { return SPrefs::GetString(DBKeys::UserUniqueIDForDataSave); }

// The user's id is part of every document's path, so without one there is nowhere to write.
bool Controller::IsServerWriteAvailable() { return !userId().empty() && !isOffline(); }

Task<bool> Controller::WriteOnFirebaseServer(TelemetryRecords data, TestDocDataWriteType type) {
    return FirebaseEventsDocWrite::WriteOtherStringsDBToFirebaseDB(userId(), std::move(data), type);
}

// A record may be stored again while its write is under way. Its text then differs from what was
// sent, and it stays for the next pass.
static void deleteIfUnchanged(const TelemetryRecords& stored) {
    for (auto& [key, text] : stored)
        if (SPrefs::GetString(key) == text) SPrefs::DeleteKey(key);
}

// The counter is raised before the fields are written, so that a later pass doesn't give out the
// same numbers. With a count of 41 and two new records, the fields are 0042 and 0043 and the
// counter goes to 43. If the write then fails, won levels get new numbers next time, while
// unfinished ones keep theirs.
static Task<> sendLevels(TelemetryRecords stored) {
    std::optional<int> count = co_await FirebaseEventsDocWrite::GetLevelAutoIncrement_Level(userId(), 0);
    if (!count) co_return;
    auto [fields, added] = FirebaseTestDocFormats::numbered(stored, *count);
    if (co_await FirebaseEventsDocWrite::GetLevelAutoIncrement_Level(userId(), added) &&
        co_await Controller::WriteOnFirebaseServer(fields, LevelDataWrite))
        FirebaseTestDocFormats::DeleteAllOfflineSavedData(stored);
}

// Offline this returns before the open record is closed. Online the record is stored and closed
// even if an earlier sending is still running, and then waits for a later call. The static holds
// the task, since this call doesn't wait for it.
Task<> Controller::WriteLevelData() {
    static std::optional<Task<>> last;
    if (!IsServerWriteAvailable()) co_return;
    TelemetryRecords stored = FirebaseTestDocFormats::GetDocDataToWriteOnFirebase();
    if (!stored.empty() && (!last || last->done())) last = sendLevels(stored);  // two at once would share numbers
}

Task<> Controller::WriteGameWatchAdsData() {
    if (!WatchAdsDataCollect::IsWriteAvailable()) co_return;
    // Called before the network is checked, and the same pass is handed back after success.
    WatchAdsDataCollect::Pass pass = WatchAdsDataCollect::SaveAdsDataToOffline();
    if (IsServerWriteAvailable() && co_await WriteOnFirebaseServer(pass.filed, AdsDataWrite))
        WatchAdsDataCollect::RegisterAndClearOfflineLastSavedInfo(pass);
}

Task<> Controller::WriteGameTrucksData() {
    // Both steps come before the network check, so the next restaurant starts from zero offline as
    // well. The list below is read after saving and therefore includes this record.
    TruckDataCollect::SaveTruckData();
    TruckDataCollect::ClearCollectedAndInit();
    if (!IsServerWriteAvailable()) co_return;
    TelemetryRecords stored = TruckDataCollect::storedRecords();
    // The cloud's names may differ from the local keys, so the deletion uses `stored` and not the
    // renamed copy.
    if (co_await WriteOnFirebaseServer(TruckDataCollect::GetTruckDataToWriteOnServer(stored), TruckDataWrite))
        deleteIfUnchanged(stored);
}

Task<> Controller::WriteTruckUpgradesData(int truckId) {
    // Saves this restaurant's record if it is the open one, but sends those of all restaurants,
    // including any left from failed writes.
    UpgradeDataCollect::SaveNewData(truckId);
    UpgradeDataCollect::InitDictionaryNewInstance();
    if (!IsServerWriteAvailable()) co_return;
    TelemetryRecords stored = UpgradeDataCollect::GetTruck_UpgradeDataToWriteOnServer();
    if (co_await WriteOnFirebaseServer(stored, TruckUpgradesDataWrite)) deleteIfUnchanged(stored);
}

Task<> Controller::WriteEventRewardData() {
    // The order of the two tests matters: the open rewards move into the backlog even when there
    // is no connection.
    if (!GameEventsDataCollect::SaveDataToDictionary() || !IsServerWriteAvailable()) co_return;
    TelemetryRecords backlog = GameEventsDataCollect::GetDataToWriteOnFirebase();
    if (co_await WriteOnFirebaseServer(backlog, RewardDataWrite)) GameEventsDataCollect::DeleteAllData(backlog);
}

// ------------------------------------------------------------------ The service

void Controller::ClearOnDeleteData() {
    WatchAdsDataCollect::ClearOnDeleteData();
    TruckDataCollect::ClearCollectedAndInit();
    UpgradeDataCollect::ClearOnDeleteData();
    GameEventsDataCollect::ClearOnDeleteData();
}

void Controller::onWake() {
    // A second instance leaves before it adds listeners. With two sets of them each balance change
    // would be counted twice.
    if (Instance) return node().destroy();
    Instance = this;
    WatchAdsDataCollect::InitOfflineSavedData();
    // Must run before listening begins, because loading replaces the record in memory and would
    // wipe out changes already counted.
    TruckDataCollect::InitOfflineSavedData();
    GameEventsDataCollect::InitOfflineSavedData();
    FirebaseTestDocFormats::DeleteAllOfflineOldVersionSavedData();
    // Gems spent count in both records, the restaurant's and the level's.
    listening_.add(MyDB::OnGameBalanceChanceEvent, [](const BalanceChange& change) {
        TestDocEntryTruckDoc::OnBalanceChange(change);
        TestDocEntryLevelDoc::OnBalanceChange(change);
    });
    listening_.add(GameDelegates::deleteUserDataInvoke, ClearOnDeleteData);
}

static const TemplateDefinition telemetry{"Services/Telemetry", [](Node& node) { node.attach<Controller>(); }};
