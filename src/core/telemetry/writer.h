// Sends the waiting records to the cloud, one document for each kind, player and version of the game. Nothing is sent
// without a user id or a network, and only what was sent is deleted afterwards. The game never reads them back.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "core/engine.h"

enum class TestDocDataWriteType {
    LevelDataWrite,
    RewardDataWrite,
    AdsDataWrite = 3,
    TruckDataWrite,
    TruckUpgradesDataWrite
};

using TelemetryRecords = std::vector<std::pair<std::string, std::string>>;  // key and text

struct FirebaseTestEventsDocRoots {
    static std::string Version();  // "2_1_4"
    static std::string CustomVersion(int versionNo, std::string version);
};

struct FirebaseEventsDocWrite {
    static Task<bool> WriteOtherStringsDBToFirebaseDB(std::string userId, TelemetryRecords data,
                                                      TestDocDataWriteType type);
    // Raises the count of the player's level records and tells it; none when that failed.
    static Task<std::optional<int>> GetLevelAutoIncrement_Level(std::string userId, int increment);
};

class FirebaseTestEventController : public Component {
  public:
    static inline Ref<FirebaseTestEventController> Instance;

    static bool IsServerWriteAvailable();
    static Task<bool> WriteOnFirebaseServer(TelemetryRecords data, TestDocDataWriteType type);
    static Task<> WriteLevelData();
    static Task<> WriteGameWatchAdsData();
    static Task<> WriteGameTrucksData();
    static Task<> WriteTruckUpgradesData(int truckId);
    static Task<> WriteEventRewardData();
    static void ClearOnDeleteData();

    void onWake() override;

  private:
    Subscriptions listening_;
};
