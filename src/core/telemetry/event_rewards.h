// What features have given, summed up by feature, day and version. At each won level the sums move into a backlog,
// under that level's name.
#pragma once
#include "core/telemetry/writer.h"

struct RewardDataType;

struct GameEventsDataCollect {
    static void AddEventRewardData(const std::string& feature, const std::vector<RewardDataType>& rewards,
                                   const std::string& appVersion, const std::string& date,
                                   const std::string& grantedText);

    static void InitOfflineSavedData();
    static void ClearOnDeleteData();
    static std::string GetKeyForWriteOnServer(int level, int subLevel);  // "ERC_12-2"
    static bool SaveDataToDictionary();                                  // into the backlog; false: there was nothing
    static TelemetryRecords GetDataToWriteOnFirebase();                  // the backlog, oldest first
    static void DeleteAllData(const TelemetryRecords& sent);
};
