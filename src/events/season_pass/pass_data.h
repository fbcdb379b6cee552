// What a season pass is: a ladder of stages, filled by one key for each won level, with a free and a bought reward on
// each stage and a chest of coins at its end. The passes stand in assets/events/season_pass.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/state/reward.h"
#include "core/time/date_time.h"
#include "platform/geometry.h"

// Of a pass: off, running, bought. Of a reward: in the free row or in the bought one.
enum class SeasonPassState { NONE, NORMAL, PURCHASED };
enum class SeasonPassRewardType { SINGLE, DOUBLE, GIFTBOX };

struct SeasonPassRewardData {
    std::vector<RewardDataType> reward;
    SeasonPassRewardType seasonPassRewardType() const;  // how it is shown
};

struct SeasonPassRewardTargetData {
    int passRewardId = 0;      // its number on the ladder; 0 is the stage that needs no keys
    int passRewardTarget = 0;  // keys on top of the earlier stages'
    SeasonPassRewardData free, bought;
    const SeasonPassRewardData& GetRewardData(SeasonPassState row) const {
        return row == SeasonPassState::PURCHASED ? bought : free;
    }
};

struct SeasonPassSpriteDataSO {
    std::string infoPopPassTargetName;  // what its keys are called
    RewardType passRewardType{};        // and what pictures them
    engine::Color passBGColor, passGlowColor;
    std::string passTokanSprite;  // its ticket
    std::string colour;           // of its button
};

struct SeasonPassData {
    std::string seasonPassID;    // begins all its keys in the save
    std::string seasonPassName;  // a text key
    int allowNumberOfDaysToCollectReward = 0;
    int totalEquivalentKeysForGoldenChest = 0, totalEquivalentCoinsForGoldenChest = 0;  // a step of the chest
    int passPurchaseMaxLifeCount = 0;                                                   // 0: it holds no more lives
    std::vector<RewardDataType> passPurchaseSelfRewardsData, seasonPassChestRewardData;
    SeasonPassRewardTargetData initialSeasonPassRewardTargetData;
    std::vector<SeasonPassRewardTargetData> seasonPassRewardTargetDatas;
    SeasonPassSpriteDataSO look;

    int stageCount() const { return int(seasonPassRewardTargetDatas.size()); }
    const SeasonPassRewardTargetData& stage(int number) const;  // from 0
    int GetTotalRequiredRewardKeys() const;
    std::string GetSeasonPassRewardIdOf(int stage, SeasonPassState row) const;  // the same in every season
    std::string product() const;
    std::vector<RewardDataType> purchaseGoods() const;  // what its buyer gets at once
    bool hasFreeRow() const;                            // else even that row pays only once the pass is bought
    int rewardsForBuyers() const { return stageCount() * (hasFreeRow() ? 1 : 2); }  // along the ladder
};

// All passes. Of the series one runs at a time: the next with each season, and the last for good.
struct SeasonPassDataContainerSO {
    static constexpr std::string_view products = "brisolo.pass.";
    SeasonPassData defaultPass;
    std::vector<SeasonPassData> named, series;

    static std::optional<SeasonPassDataContainerSO> load();  // none when a file is missing or damaged
    int CurrentChangableSeasonPassIndex() const;
    void SetCurrentChangableSeasonPassIndex(int index) const;
    const SeasonPassData& GetCurrentSeasonPassData() const { return series[size_t(CurrentChangableSeasonPassIndex())]; }
};

// Where so many keys have brought the player.
struct SeasonPassStateData {
    SeasonPassStateData() = default;
    SeasonPassStateData(const SeasonPassData& pass, int keys);
    int totalKeysCollected = 0;
    int currentSeasonPassRewardIndex = 0;  // full stages
    // Within the next stage or, beyond the last, within the chest's next step.
    int currentSeasonPassProgress = 0, nextSeasonPassTarget = 0;
    bool chestIsActive = false;  // all stages are full
    int keysUsedInChest = 0, currentCoinsCount = 0, nextCoinsRewardTarget = 0;

    int nextSeasonPassRewardIndex() const { return currentSeasonPassRewardIndex + 1; }
    float share() const;
};

// Each kind once.
struct SeasonPassRewardCollection {
    std::vector<RewardDataType> rewards;
    std::string pass;  // the name of the one that pays them: the next season may have another
    void AddRewards(const std::vector<RewardDataType>& more);
};
