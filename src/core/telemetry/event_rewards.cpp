/*
 * Sums up what features have granted in a stored list of open records, and moves that list as one
 * entry into a backlog for the cloud. No sums are held in memory: AddEventRewardData reads the
 * list from SPrefs, changes it and writes it back. SaveDataToDictionary closes all open records
 * under the current level's key. The writer then takes the backlog from GetDataToWriteOnFirebase
 * and, once the write has succeeded, hands the same fields to DeleteAllData.
 */
#include "core/telemetry/event_rewards.h"

#include "core/services/tester_mode.h"
#include "core/state/play_state.h"
#include "core/state/progress.h"
#include "core/telemetry/records.h"

using namespace collecting;

namespace {

constexpr const char *All_EventDataKey = "All_EventDataKey", *AllDataSaveKey = "TestDocEventsDataKey",
                     *LastSavedVersion_EventData = "LastSavedVersion_EventData";

struct FreeMinutes {
    int NoBurn_Infinite = 0, InstaCook_Infinite = 0, TwoXCoin_Infinite = 0, AutoServe_Infinite = 0;
};
struct EventStructure {
    std::string EventName, Version, Date;
    bool IsTester = false;
    int HighestLevelUnlocked = 0, Coins = 0, Gems = 0, InfiniteHeartTime = 0, Cards = 0, Tokens = 0;
    collecting::Boosters Boosters{};
    FreeMinutes InfiniteBoosters{};
    std::string RewardGrantedString{};

    // Null means that the reward isn't summed. AutoServeBooster is caught before the default,
    // although Boosters has a counter for it, so its amount is left out here.
    int* countOf(RewardType type) {
        switch (type) {
            case RewardType::Coin: return &Coins;
            case RewardType::Diamond: return &Gems;
            case RewardType::InfiniteHeartTime: return &InfiniteHeartTime;
            case RewardType::CollectionCards: return &Cards;
            case RewardType::WildCardTokens: return &Tokens;
            case RewardType::NoBurnInfinite: return &InfiniteBoosters.NoBurn_Infinite;
            case RewardType::InstaCookInfinite: return &InfiniteBoosters.InstaCook_Infinite;
            case RewardType::TwoXCoinInfinite: return &InfiniteBoosters.TwoXCoin_Infinite;
            case RewardType::AutoServeInfinite: return &InfiniteBoosters.AutoServe_Infinite;
            case RewardType::AutoServeBooster: return nullptr;
            default: return Boosters.countOf(type);
        }
    }
};
JSON_FIELDS(FreeMinutes, NoBurn_Infinite, InstaCook_Infinite, TwoXCoin_Infinite, AutoServe_Infinite)
JSON_FIELDS(EventStructure, EventName, Version, Date, HighestLevelUnlocked, Coins, Gems, InfiniteHeartTime, Boosters,
            InfiniteBoosters, Cards, Tokens, RewardGrantedString, IsTester)

using OpenRecords = std::vector<EventStructure>;
using Backlog = std::vector<std::map<std::string, std::string>>;  // each entry has one field

void store(const Backlog& backlog) {
    backlog.empty() ? SPrefs::DeleteKey(AllDataSaveKey) : SPrefs::SetString(AllDataSaveKey, jsonText(backlog));
}

}  // namespace

void GameEventsDataCollect::AddEventRewardData(const std::string& feature, const std::vector<RewardDataType>& rewards,
                                               const std::string& appVersion, const std::string& date,
                                               const std::string& grantedText) {
    auto open = stored<OpenRecords>(All_EventDataKey);
    // The limit is checked before the search: with 100 records open, a reward is dropped even if
    // its feature already has a record.
    if (feature.empty() || open.size() >= MaxDocCount) return;
    auto record = std::ranges::find_if(
        open, [&](auto& it) { return it.EventName == feature && it.Date == date && it.Version == appVersion; });
    // The values follow the order of the fields: name, version, date, tester. Insertion may move
    // the whole vector, so the iterator it returns has to replace the old one.
    if (record == open.end()) record = open.insert(record, {feature, appVersion, date, CheckQOR_STORE::IsTester()});
    for (const RewardDataType& reward : rewards)
        if (int* count = record->countOf(reward.rewardType)) *count += reward.Amount;
    record->RewardGrantedString += "," + grantedText;
    guarded("AddEventRewardData-" + feature, [&] { SPrefs::SetString(All_EventDataKey, jsonText(open)); });
}

void GameEventsDataCollect::InitOfflineSavedData() {
    // isNewVersion also stores the new version, so the lists are dropped once after an update and
    // not at the next start.
    if (isNewVersion(LastSavedVersion_EventData)) ClearOnDeleteData();
}

void GameEventsDataCollect::ClearOnDeleteData() {
    SPrefs::DeleteKey(All_EventDataKey);
    SPrefs::DeleteKey(AllDataSaveKey);
}

std::string GameEventsDataCollect::GetKeyForWriteOnServer(int level, int subLevel) {
    return "ERC_" + std::to_string(level) + "-" + std::to_string(subLevel);
}

bool GameEventsDataCollect::SaveDataToDictionary() {
    auto open = stored<OpenRecords>(All_EventDataKey);
    // On false the writer sends nothing, so a backlog from an earlier failed write waits until
    // there are new rewards.
    if (open.empty()) return false;
    // The level is that of the closing, not of the moment when the reward was given.
    for (EventStructure& record : open) record.HighestLevelUnlocked = highestLevel();
    auto play = AlwaysAliveScript::instance->GetCurrentLevel();
    auto backlog = stored<Backlog>(AllDataSaveKey);
    if (backlog.size() < MaxDocCount)
        backlog.push_back({{GetKeyForWriteOnServer(play.level, play.subLevel), jsonText(open)}});
    store(backlog);
    // Without this the same sums would go into the next level's entry as well.
    SPrefs::DeleteKey(All_EventDataKey);
    return true;
}

TelemetryRecords GameEventsDataCollect::GetDataToWriteOnFirebase() {
    TelemetryRecords all;
    for (auto& entry : stored<Backlog>(AllDataSaveKey)) all.insert(all.end(), entry.begin(), entry.end());
    return all;
}

void GameEventsDataCollect::DeleteAllData(const TelemetryRecords& sent) {
    auto backlog = stored<Backlog>(AllDataSaveKey);
    // An entry goes if both its key and its text equal what was sent. One that was added with
    // other contents during the write stays.
    for (auto& field : sent) std::erase(backlog, Backlog::value_type{field});
    store(backlog);
}
