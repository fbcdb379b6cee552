// One record for each sub-level: how it was played, over all attempts, until it is won and the record sent. The level
// reports into the record that its start panel has opened.
#pragma once
#include "core/state/level_config.h"
#include "core/telemetry/writer.h"

struct BalanceChange;

struct FirebaseTestDocFormats {
    struct TargetClass {
        int Coin = 0, Dish = 0, Like = 0;
        static TargetClass of(LevelTarget target, int amount) {
            return {target == LevelTarget::COINS ? amount : 0, target == LevelTarget::DISHES ? amount : 0,
                    target == LevelTarget::LIKES ? amount : 0};
        }
    };
    static inline bool IsCurrentLevelExtraShift = false;  // then nothing is counted

    static std::string GetLevelSaveStructure(int level, int subLevel);  // "LVLKey_12-2"
    static void InitLevelStructureOf(int level, int subLevel);          // opens it for a new play
    static void SaveCurrentLevelStructure();
    static void SetLevelCompleteKey(int level, int subLevel);

    // --- For the writer
    static TelemetryRecords GetDocDataToWriteOnFirebase();  // closes the open record, and lists all
    // The cloud's fields, numbered on from `count`, and how many of them are new. An unfinished level keeps its field.
    static std::pair<TelemetryRecords, int> numbered(const TelemetryRecords& stored, int count);
    static void DeleteAllOfflineSavedData(const TelemetryRecords& sent);  // those of won levels
    static void DeleteAllOfflineOldVersionSavedData();                    // once for each installation
    static std::string fourDigits(int number);
};

struct TestDocEntryLevelDoc {
    static void AddEntryForGemsUsed(int gems);
    static void AddEntryForCoinsGetFromLevelCompleted(int coins);
    static void AddEntryForLevelLifeCount(int lives);
    static void AddEntryForLevelFailCount(int times);
    static void AddEntryForLevelQuitCount(int times);
    static void AddEntryForTwoXAdsCoins(int coins);
    static void AddEntryForUsedAdsCounterInSecondChance(int ads);
    static void AddEntryForInAppClickInGameplay(const std::string& text);
    static void AddEntryForInAppBuyInGameplay(const std::string& text);

    // --- These count in an extra shift too.
    static void AddEntryForInfLifeTime(const std::string& left);
    static void AddEntryForUsedSecondChance(int customer, int time, int constraint);
    // What is left of their free use: "12 min", or nothing.
    static void AddEntryForInfPreGameBoosters(const std::string& noBurn, const std::string& twoX,
                                              const std::string& instaCook, const std::string& autoServe);
    static void AddEntryForPreGameBoosters(bool noBurn, bool twoX, bool instaCook, bool autoServe);
    static void AddEntryForInGameBoosters(int candy, int magic, int instaServe);
    static void AddEntryForPendingTarget(const FirebaseTestDocFormats::TargetClass& shortfall);
    static void AddEntryForExtraTarget(const FirebaseTestDocFormats::TargetClass& surplus);

    static void OnBalanceChange(const BalanceChange& change);
};

// The paying road tells of every order here, for the level's record and the restaurant's.
struct CollectInAppsForTestDoc {
    static void InAppClickedForLevelDoc(const std::string& productId);  // and not paid
    static void BuySuccessIAPForLevelDoc(const std::string& productId);
};
