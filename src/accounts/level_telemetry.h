// The record of each level that the makers read to balance the game. Not written yet.
#pragma once
#include <string>
#include <vector>

#include "level/level_config.h"

enum class WatchAdTypes;
struct RewardDataType;

struct FirebaseTestDocFormats {
    struct TargetClass {
        int Coin = 0, Dish = 0, Like = 0;
        static TargetClass of(LevelTarget target, int amount) {
            return {target == LevelTarget::COINS ? amount : 0, target == LevelTarget::DISHES ? amount : 0,
                    target == LevelTarget::LIKES ? amount : 0};
        }
    };
    static inline bool IsCurrentLevelExtraShift = false;
    static void SaveCurrentLevelStructure() {}
    static void InitLevelStructureOf(int /*level*/, int /*subLevel*/) {}
    static void SetLevelCompleteKey(int /*level*/, int /*subLevel*/) {}
};

struct TestDocEntryLevelDoc {
    static void AddEntryForCoinsGetFromLevelCompleted(int) {}
    static void AddEntryForLevelLifeCount(int) {}
    static void AddEntryForInfLifeTime(const std::string&) {}
    static void AddEntryForLevelFailCount(int) {}
    static void AddEntryForLevelQuitCount(int) {}
    static void AddEntryForTwoXAdsCoins(int) {}
    static void AddEntryForUsedSecondChance(int /*customer*/, int /*time*/, int /*constraint*/) {}
    static void AddEntryForUsedAdsCounterInSecondChance(int) {}
    // What is left of their free use: "12 min", or nothing.
    static void AddEntryForInfPreGameBoosters(const std::string& /*noBurn*/, const std::string& /*twoX*/,
                                              const std::string& /*instaCook*/, const std::string& /*autoServe*/) {}
    static void AddEntryForPreGameBoosters(bool /*noBurn*/, bool /*twoX*/, bool /*instaCook*/, bool /*autoServe*/) {}
    static void AddEntryForInGameBoosters(int /*candy*/, int /*magic*/, int /*instaServe*/) {}
    static void AddEntryForPendingTarget(const FirebaseTestDocFormats::TargetClass&) {}
    static void AddEntryForExtraTarget(const FirebaseTestDocFormats::TargetClass&) {}
};

struct FirebaseTestEventController {
    static void WriteLevelData() {}
    static void WriteGameWatchAdsData() {}
    static void WriteEventRewardData() {}
};

struct TestDocEntryAdsDoc {
    static void AddRegistryOfWatchAdSucess(WatchAdTypes, const char* /*grantedRewards*/) {}
    static void AddRegistryOfWatchAdSucess(WatchAdTypes, const std::vector<RewardDataType>&) {}
};

// What features have given.
struct GameEventsDataCollect {
    static void AddEventRewardData(const std::string& /*feature*/, const std::vector<RewardDataType>&,
                                   const std::string& /*appVersion*/, const std::string& /*date*/,
                                   const std::string& /*grantedText*/) {}
};

struct TestDocEntryUpgradeDoc {
    static void AddEntryForNewUpgrade(int /*restaurant*/) {}
    static void AddEntryForTo_UP_Items(int /*level*/, int /*itemLevel*/, const std::string& /*item*/,
                                       int /*diamondsSpent*/, int /*coinsSpent*/, int /*diamonds*/, int /*coins*/) {}
    static void SaveData(int /*restaurant*/) {}
};

struct TruckDataCollect {
    static void SaveTruckData() {}
};
