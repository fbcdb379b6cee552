// The team quest's content, from assets/events/team_quest/quests.json, and one member's record of it. Quests and chests
// are known by their positions in the lists, so that reordering those changes what stored records mean.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/state/event_goals.h"
#include "core/state/reward.h"

struct TaskSingleQuestGoalData {
    EventGoalTarget taskTarget{};
    int requiredAmount = 0;
};

struct TeamSingleQuestData {
    std::string id;               // "TeamQuest_1"
    std::string questInfoString;  // a text key; {0} and {1} are the goals' amounts
    int starRewardOfQuest = 1;
    int questReward = 0;  // coins
    std::vector<TaskSingleQuestGoalData> taskSingleQuestGoalDatas;
    int totalNumberOfTasks = 5;  // members who may hold it or have completed it

    std::string InfoString() const;  // in the player's language
    int totalTarget() const;
    int asksFor(EventGoalTarget deed) const;  // how often, or 0
};

struct TeamQuestCheckPointRewardData {
    std::string id;  // "TeamQuest_Chest_1"
    int goalToReach = 0;
    float targetFillAmount = 0;  // where it stands on the bar
    std::vector<RewardDataType> rewardsOfChest;

    static constexpr int shares = 50;
    std::vector<RewardDataType> DividedRewardsOfChest() const;  // what one member gets
};

struct TeamQuestData {
    std::vector<TeamQuestCheckPointRewardData> teamQuestCheckPointRewardDatas;
    std::vector<RewardDataType> firstRankRewards;  // with the last chest, from the first place on
    std::vector<TeamSingleQuestData> teamSingleQuestDatas;

    static TeamQuestData read();  // throws when it is damaged
    const TeamSingleQuestData* GetQuestOf(const std::string& id) const;
    float fillAt(int stars) const;  // evenly from one chest to the next
};

// It lies as text in the member's own document, from where the whole team reads it.
struct TeamQuestPlayerPrefs {
    int64_t EventStartDate = 0, EventFinishedDate = 0;
    std::string currentTeamID;
    std::vector<std::string> myDoneTasks{};
    std::string myActiveTask{};
    std::vector<int> myActiveTaskProgress{};  // for each goal
    std::vector<std::string> countedDeeds{};  // in it, see deeds.h
    std::vector<std::string> myRewardCollectedIds{}, myRewardsToCollectIds{};

    static std::optional<TeamQuestPlayerPrefs> ConvertPrefs(const std::string& text);  // none: empty or unreadable
    std::string text() const;

    bool hasDone(const std::string& quest) const;
    void AddRewardToClaim(const std::string& id);  // unless it has been received
    void OnRewardCollected(const std::string& id);
    void complete(const std::string& quest);  // done, received, and no longer held
    void letGo();                             // of the held quest
};

std::string goalSprite(EventGoalTarget goal);
