// The tiers of each achievement, from assets/rewards/achievements.json, and the record of those that the player has
// claimed. A claim takes the tier's target off the counter, so the way to the next tier begins anew.
#pragma once
#include <string>
#include <vector>

#include "core/state/reward.h"
#include "rewards/achievements.h"

struct AchievementTargetData {
    int AchievedTargetAmount = 0;
    RewardDataType rewardData;
};

struct AchievemtCellData {
    Achievements type{};
    std::string header, description;  // text keys; the description has a place for the target
    std::string picture;
    std::vector<AchievementTargetData> achievementTargetDatas;
};

struct AchievementData {
    std::vector<AchievemtCellData> achievemtCellDatas;
    static const AchievementData& get();
    const AchievemtCellData* find(Achievements type) const;
};

enum class AchivementState { Go, Claim, Claimed };

struct AchivementProgressData {
    Achievements type{};
    // The counter. What a row had reached when it began anew stays here until it is claimed.
    int CurrentProgress = 0;
    std::vector<bool> Claimed;   // one for each tier
    int counter = 0, taken = 0;  // the running row, and what claims take off it

    const AchievemtCellData& data() const { return *AchievementData::get().find(type); }
    int trophies() const;  // the leading run of claimed tiers, and so the index of the next one
    bool HasAllClaimed() const { return trophies() == int(Claimed.size()); }
    const AchievementTargetData& nextTier() const;  // the last one when all are claimed
    AchivementState state() const;
    std::string description() const;  // of the next tier, in the player's language
    void read();                      // the counter
    void takeTier();                  // in this entry alone
};

struct AchievementProgressClass {
    std::string StartDate;
    std::vector<AchivementProgressData> achivementProgressDatas;  // one for each achievement of the table

    // A record that is damaged, or in which everything is claimed, begins anew, and so do the counters.
    static AchievementProgressClass load();
    void save() const;  // with the counters
    void readCounters();
    void claimTier(Achievements type);  // takes it, and saves
    bool CheckIsAllClaimed() const;
    std::vector<Achievements> sorted() const;  // what can be claimed first, then by trophies, then by progress
    AchivementProgressData& of(Achievements type);
};
