// How far the player has come in the build-up event: the next of its forty levels, the moons that wins have brought,
// and the gifts for spending them. Also what its kitchen has at each level, for nothing is bought there.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "core/save/progress_records.h"
#include "core/state/reward.h"

struct BuildupEventStaticVariables {
    static constexpr const char* totalLevelKey = "BuildUpEventLevel";
    static constexpr const char* totalMoonKey = "BuildUpEventStar";
    static constexpr const char* totalGiftCollected = "BuildUpEventGiftCollection";
    static constexpr const char* finishedKey = "BuildUpEventFinishedAt";
    // Known before their pictures have been downloaded: another device may have built them.
    static constexpr std::array pieces{"gate",     "flowers", "lamps",  "tables",   "tree",
                                       "fountain", "boat",    "bridge", "pavilion", "house"};
    static std::string keyOf(const std::string& piece) { return "BEvent_" + piece; }
    static constexpr const char* ResourcePathTruckUnlockData = "BuildEventTruckUnlockData";
    static constexpr const char* ResourcePathArea = "BuildEventArea";
    static constexpr int restingDays = 30;                    // before a finished event begins again
    static inline bool MoonCollectedOnLevelComplete = false;  // and is still to be seen arriving

    static int GetCurrentLevel();  // one beyond the last when all are won
    static void SetCurrentLevel(int level);
    static bool hasLevelLeft();
    static int GetTotalMoons();
    static void SetTotalMoons(int moons);
    static int UserLastCollectdGift();
    static void SetLastGiftCollectedScore(int gift);
    static void countWin();
    static void restoreLostMoons(int spent);

    static bool isRunning();
    static bool isResting();
    static void SetEventStatus(bool running);
    static void ResetData();
};

// Gifts count from 1.
struct BuildupGifts {
    static constexpr std::array GiftTarget{10, 20, 30, 40};  // moons spent
    static constexpr int last = int(GiftTarget.size());

    static int reachedWith(int moonsSpent);  // the highest one; 0 for none
    static float barShare(int moonsSpent);
    static std::vector<RewardDataType> GetRewardDatas(int gift);
};

// An item appears at the level that the restaurant's table of items names.
struct BuildupEventTruckDataScriptable {
    struct ItemUpgrades {
        std::string ItemID;
        int UnlockSecond = 0, UnlockThird = 0;  // the event's levels from which it is at its first and second upgrade
    };
    std::vector<ItemUpgrades> Upgrades;

    static BuildupEventTruckDataScriptable load();  // from the bundle; throws without it
    UpgradeData GetBuildEventTruckUpgradeData(int eventLevel) const;
};
